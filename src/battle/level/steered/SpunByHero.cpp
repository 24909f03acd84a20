#include "battle/level/steered/SpunByHero.h"

#include "engine/base/Error.h"
#include "engine/physics/Collider.h"
#include "engine/world/Object.h"

void SpunByHero::Steer(glm::vec3 hero, float seconds) {
    if (!ring || !middle || !shine || !wind) throw Error("what the hero spins needs all its parts");
    const bool isReady = IsReady();
    sinceFast += seconds;
    if (ShowsItselfNow() || (isReady && IsTouching(hero, Flat(Owner().Position()), reach))) {
        isShown = true;
        sinceFast = 0;
        SetSolid(false);
        Sound();
        Strike(Owner().Position());
    }
    const float spin = std::max(1 - sinceFast / secondsFast, 0.f);
    if (spin == 0) SetSolid(true);
    angle = std::fmod(angle + glm::mix(slow, fast, spin) * seconds, 360.f);
    ring->SetLocalRotation(FromAngles({0, angle, 0}));
    ring->SetLocalPosition({0, height * std::sin(spin * glm::pi<float>()), 0});
    middle->SetLocalScale(glm::vec3(1 - 0.25f * spin));  // it is pressed like a button, and comes up again
    shine->SetActive(isReady);
    ShowRest(sinceFast / secondsToRest);
    wind->SetActive(spin > 0);
}

bool SpunByHero::IsReady() const {
    return sinceFast >= secondsToRest && IsEnemyNear(Owner().Position(), width);
}

std::optional<glm::vec3> SpunByHero::PlaceToTouch() const {
    if (!IsReady()) return {};
    return Flat(Owner().Position());
}

/// While the ring turns fast, nobody bumps into it: it would carry the hero along.
void SpunByHero::SetSolid(bool isSolid) {
    for (auto* collider : ring->FindAllInChildren<Collider>()) collider->SetEnabled(isSolid);
}
