#pragma once

#include <memory>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/draw/Colour.h"
#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

class ArenaDrawer;
class ModelView;

/// Changes how a fighter looks while abilities affect him. The class is a member of a
/// component of the fighter's object.
class FighterLook {
public:
    explicit FighterLook(Component& on) : on(on) {}

    void SetHidden(bool);
    /// Colours the body until the handle is disposed. When several abilities do that, the newest colour is shown.
    Handle Tint(Colour);

private:
    struct Tinting;
    void HideParts(bool);
    void ShowTint();

    Component& on;
    std::vector<Tween> fades;
    // Drawers beside the body, such as the health bar, that were disabled to hide the fighter.
    std::vector<Ref<ArenaDrawer>> hiddenParts;
    std::vector<std::shared_ptr<Tinting>> tints;
    std::vector<std::pair<Ref<ModelView>, Colour>> untinted;  // the colours that the body had before it was tinted
};
