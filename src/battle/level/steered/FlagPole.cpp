#include "battle/level/steered/FlagPole.h"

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
    }
    const glm::vec3 place = flag->Local().position;
    flag->SetLocalPosition({place.x, glm::mix(low, high, raised), place.z});
    if (fill) fill->SetLocalScale(glm::vec3(raised));
}
