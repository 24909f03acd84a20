#pragma once

#include <functional>

#include "engine/ui/Visual.h"
#include "engine/world/Object.h"
#include "ui/widgets/counters/AnimationPack.h"

/// Animations of the squad road, all linear. Fading and counting go on under a popup; moving and scaling pause.
namespace Minigames::Tools {

using Callback = std::function<void()>;

Routine Fade(Ref<FadeGroup> group, float targetVal, float duration);
inline constexpr auto& CountTo = AnimationPack::CountTo;

/// Moves an object. The callback comes a frame after the arrival. If `context` is destroyed or switched off, the object
/// stops where it is, and the callback doesn't come.
struct Move {
    static void To(Component& context, Object& move, glm::vec3 targetPosition, float duration, Callback = {});
    static void ToLocal(Component& context, Object& move, glm::vec3 targetPosition, float duration, Callback = {});
};

struct Scale {
    static Routine ScaleTo(Ref<Object> target, glm::vec3 to, float duration, Callback = {});
    /// Enlarges the object by `punchScale` and shrinks it again.
    static Routine Punch(Ref<Object> target, glm::vec3 punchScale, float duration, Callback = {});
};

/// Vibration, if the player has switched it on; the surrounding game implements it.
struct Haptic {
    static void HapLight();
    static void HapSuccess();
    static void HapHard();
};

}  // namespace Minigames::Tools
