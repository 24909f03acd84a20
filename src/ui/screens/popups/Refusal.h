#pragma once

#include <string_view>

/// Says why not: a sound, and a line that goes by itself. The English words in which the shop refuses are terms, and
/// are shown in the player's language. Without words there is only the sound.
void ShowRefusal(std::string_view termOrWords);
