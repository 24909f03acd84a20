#pragma once

#include <memory>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/draw/Colour.h"
#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

class ArenaDrawer;
class ModelView;

/// The changes that abilities make to a fighter's look. It is a member of a component on the fighter's object.
class FighterLook {
public:
    explicit FighterLook(Component& on) : on(on) {}

    void SetHidden(bool);
    /// Colours the body until the handle is disposed. Of several colours, the newest is shown.
    Handle Tint(Colour);

private:
    struct Tinting;
    void HideParts(bool);
    void ShowTint();

    Component& on;
    std::vector<Tween> fades;
    std::vector<Ref<ArenaDrawer>> hiddenParts;  // health bar and other things drawn beside the body
    std::vector<std::shared_ptr<Tinting>> tints;
    std::vector<std::pair<Ref<ModelView>, Colour>> untinted;  // the body's colours before the first tint
};
