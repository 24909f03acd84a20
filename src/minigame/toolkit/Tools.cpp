/*
 * Builds the mini-game's animations from linear tweens and passes its vibrations on to the host.
 * Move starts its routine on the given component, whereas Fade() and the Scale functions return
 * theirs for the caller to run.
 */
#include "minigame/toolkit/Tools.h"

#include "engine/flow/Moves.h"
#include "minigame/road/GameService.h"

namespace Minigames::Tools {

/// Runs a tween without easing. Stopping this routine also stops the tween.
static Routine RunLinear(Tween tween, Callback callback = {}) {
    Disposables running;
    running += tween.Ease(Ease::Linear);
    co_await tween;
    if (callback) callback();
}

Routine Fade(Ref<FadeGroup> group, float targetVal, float duration) {
    if (group) co_await RunLinear(TweenTo(*group, group->opacity, targetVal, duration));
}

static Routine Travel(Tween move, Callback callback) {
    co_await RunLinear(move.InGameTime());
    // The callback is kept back from RunLinear(), which would call it in the frame of the arrival.
    co_await NextFrame();
    if (callback) callback();
}

void Move::To(Component& context, Object& move, glm::vec3 targetPosition, float duration, Callback callback) {
    // On an inactive object nothing is started, so a step that waits for the callback won't
    // follow.
    if (context.Owner().IsActive()) context.Run(Travel(MoveTo(move, targetPosition, duration), std::move(callback)));
}

void Move::ToLocal(Component& context, Object& move, glm::vec3 targetPosition, float duration, Callback callback) {
    if (context.Owner().IsActive())
        context.Run(Travel(MoveLocalTo(move, targetPosition, duration), std::move(callback)));
}

Routine Scale::ScaleTo(Ref<Object> target, glm::vec3 to, float duration, Callback callback) {
    // Without a target the routine ends at once and the callback is dropped.
    if (target) co_await RunLinear(::ScaleTo(*target, to, duration).InGameTime(), std::move(callback));
}

Routine Scale::Punch(Ref<Object> target, glm::vec3 punchScale, float duration, Callback callback) {
    if (!target) co_return;
    // Read once, so that the way back ends at exactly this scale. From 1, a punch of 0.3 over 0.4
    // seconds goes to 1.3 in 0.2 seconds and back in 0.2.
    glm::vec3 start = target->Local().scale;
    co_await ScaleTo(target, start + punchScale, duration / 2);
    co_await ScaleTo(target, start, duration / 2, std::move(callback));
}

// A reference, so that later changes to the run data are seen here.
static const RozizuzuZizizodRunData& hosts = RozizuzuZizizod::GameService::RunData;

static void Vibrate(const Callback& vibrate) {
    // The host may leave a function unset, and calling an empty one would throw.
    if (hosts.MediaSettings.IsHapticOn && vibrate) vibrate();
}

void Haptic::HapLight() {
    Vibrate(hosts.HapticImplementation.HapticLight);
}
void Haptic::HapSuccess() {
    Vibrate(hosts.HapticImplementation.HapticSuccess);
}
void Haptic::HapHard() {
    Vibrate(hosts.HapticImplementation.HapticHard);
}

}  // namespace Minigames::Tools
