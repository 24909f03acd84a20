#pragma once

#include <memory>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/draw/Colour.h"
#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

class ArenaDrawer;
class ModelView;

/// What abilities change about the looks of a fighter. A component on his object has it.
class FighterLook {
public:
    explicit FighterLook(Component& on) : on(on) {}

    void SetHidden(bool);
    /// As long as its handle isn't disposed of. Of several the last one is seen.
    Handle Tint(Colour);

private:
    struct Tinting;
    void HideParts(bool);
    void ShowTint();

    Component& on;
    std::vector<Tween> fades;
    std::vector<Ref<ArenaDrawer>> hiddenParts;  // his bar, and whatever else is drawn beside his body
    std::vector<std::shared_ptr<Tinting>> tints;
    std::vector<std::pair<Ref<ModelView>, Colour>> untinted;  // how his body was before the first tint
};
