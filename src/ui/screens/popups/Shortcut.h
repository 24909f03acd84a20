#pragma once

#include <string>
#include <vector>

#include "engine/world/Component.h"

/// Taps the button for a key, if a finger could. One key taps one button: not also the one that the first uncovers.
void TapByKey(Object& button);

/// On a button that comes and goes, or lies in no popup: keys tap it, as they do a popup's main button.
///
///     Shortcut: {keys: [Submit, Cancel]}
class Shortcut : public Component {
public:
    void OnFrame() override;

private:
    std::vector<std::string> keys;

public:
    FIELDS(Shortcut, keys)
};
