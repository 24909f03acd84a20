/*
 * Adds up a fraction while the hero is near and takes it away more slowly while he is gone. At 1
 * it strikes and starts again from 0, and the flag's height and the fill's scale both follow from
 * it.
 */
#include "battle/level/steered/FlagPole.h"

#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void FlagPole::Steer(glm::vec3 hero, float seconds) {
    if (!flag) throw Error("a pole needs a flag");
    const bool isHeld = !isShown || glm::distance(hero, Flat(Owner().Position())) < reach;
    raised = std::max(raised + (isHeld ? seconds / secondsUp : -seconds / secondsDown), 0.f);
    if (raised >= 1) {
        raised = 0;
        isShown = true;
        Strike(Owner().Position());
        BattleEvents().CameraShake.Publish(CamShakeType::Default);
    }
    constexpr float speedOfFall = 26;  // in units per second
    const glm::vec3 place = flag->Local().position;
    // The reset drops the target to `low` at once, but the flag may sink by only 26 units per
    // second: the 3 units from `high` take about 0.12 seconds.
    const float height = std::max(glm::mix(low, high, raised), place.y - speedOfFall * seconds);
    flag->SetLocalPosition({place.x, height, place.z});
    if (fill) fill->SetLocalScale(glm::vec3(raised));
}
