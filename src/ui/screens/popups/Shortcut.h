#pragma once

#include <string>
#include <vector>

#include "engine/world/Component.h"

/// Taps a button because of a key press, if a finger could tap it now. Only one button is tapped in a frame, so a
/// button that the first tap uncovers isn't tapped, too. Returns whether it was tapped.
bool TapByKey(Object& button);

/// Lets keys tap the button of its object, as they tap a popup's main button. For buttons that appear and
/// disappear, or that aren't part of a popup.
///
///     Shortcut: {keys: [Submit, Cancel]}
///
/// A button that spends something needs a `rest`: it reacts only if so many seconds have passed since a popup covered
/// it, and since a key press that was meant for something else. So a player who closes a row of popups by pressing a
/// key quickly doesn't press this button, too.
class Shortcut : public Component {
public:
    void OnFrame() override;

private:
    std::vector<std::string> keys;
    float rest = 0, quiet = 0;

public:
    FIELDS(Shortcut, keys, rest)
};
