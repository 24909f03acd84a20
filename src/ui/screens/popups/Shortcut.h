#pragma once

#include <string>
#include <vector>

#include "engine/world/Component.h"

/// Taps the button for a key, if a finger could. One key taps one button: not also the one that the first uncovers.
/// Whether it did.
bool TapByKey(Object& button);

/// On a button that comes and goes, or lies in no popup: keys tap it, as they do a popup's main button.
///
///     Shortcut: {keys: [Submit, Cancel]}
///
/// One that spends has a `rest`: so many seconds must have passed since a popup lay over it, and since a key that was
/// meant for something else. Who hammers a key through a row of popups doesn't press it, too.
class Shortcut : public Component {
public:
    void OnFrame() override;

private:
    std::vector<std::string> keys;
    float rest = 0, quiet = 0;

public:
    FIELDS(Shortcut, keys, rest)
};
