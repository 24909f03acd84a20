#pragma once

#include <string_view>

/// Tells the player why something can't be done, with a sound and a short message. The English texts with which the
/// shop refuses are also terms, so that they are shown in the player's language. Without a text there is only the
/// sound.
void ShowRefusal(std::string_view termOrWords);
