#include "minigame/toolkit/Tools.h"

#include "engine/flow/Moves.h"
#include "minigame/road/GameService.h"

namespace Minigames::Tools {

/// The tween is stopped when this routine is.
static Routine Evenly(Tween tween, Callback callback = {}) {
    Disposables running;
    running += tween.Ease(Ease::Linear);
    co_await tween;
    if (callback) callback();
}

Routine Fade(Ref<FadeGroup> group, float targetVal, float duration) {
    if (group) co_await Evenly(TweenTo(*group, group->opacity, targetVal, duration));
}

static Routine Travel(Tween move, Callback callback) {
    co_await Evenly(move.InGameTime());
    co_await NextFrame();
    if (callback) callback();
}

void Move::To(Component& context, Object& move, glm::vec3 targetPosition, float duration, Callback callback) {
    if (context.Owner().IsActive()) context.Run(Travel(MoveTo(move, targetPosition, duration), std::move(callback)));
}

void Move::ToLocal(Component& context, Object& move, glm::vec3 targetPosition, float duration, Callback callback) {
    if (context.Owner().IsActive())
        context.Run(Travel(MoveLocalTo(move, targetPosition, duration), std::move(callback)));
}

Routine Scale::ScaleTo(Ref<Object> target, glm::vec3 to, float duration, Callback callback) {
    if (target) co_await Evenly(::ScaleTo(*target, to, duration).InGameTime(), std::move(callback));
}

Routine Scale::Punch(Ref<Object> target, glm::vec3 punchScale, float duration, Callback callback) {
    if (!target) co_return;
    glm::vec3 start = target->Local().scale;
    co_await ScaleTo(target, start + punchScale, duration / 2);
    co_await ScaleTo(target, start, duration / 2, std::move(callback));
}

static const RozizuzuZizizodRunData& hosts = RozizuzuZizizod::GameService::RunData;

static void Knock(const Callback& knock) {
    if (hosts.MediaSettings.IsHapticOn && knock) knock();
}

void Haptic::HapLight() {
    Knock(hosts.HapticImplementation.HapticLight);
}
void Haptic::HapSuccess() {
    Knock(hosts.HapticImplementation.HapticSuccess);
}
void Haptic::HapHard() {
    Knock(hosts.HapticImplementation.HapticHard);
}

}  // namespace Minigames::Tools
