#include "battle/level/steered/RunsAtHero.h"

#include "engine/world/Object.h"

static constexpr float secondsToStepAside = 0.5f;  // for which it no longer turns before it runs

void RunsAtHero::Steer(glm::vec3 hero, float seconds) {
    if (CanDamage()) return Run(seconds);
    waited += seconds;
    if (waited < secondsToRest) return;
    if (waited < secondsToRest + secondsToAim - secondsToStepAside) Aim(hero);
    if (waited < secondsToRest + secondsToAim) return;
    Stop();
    velocity = way * speed;
    if (dust) dust->SetActive(true);
    Sound();
}

void RunsAtHero::Aim(glm::vec3 hero) {
    const glm::vec3 place = Flat(Owner().Position());
    if (hero != place) way = Normalized(hero - place);
    Face(way);
    if (!track) return;
    track->SetActive(true);
    track->SetRotation(LookAlong(way));
    for (auto* piece : track->Children()) {
        const glm::vec3 there = Flat(piece->Position());
        piece->SetActive(KeptInRoom(there) == there);
    }
}

void RunsAtHero::Run(float seconds) {
    const glm::vec3 wanted = Flat(Owner().Position()) + velocity * seconds, place = KeptInRoom(wanted);
    Owner().SetPosition(place);
    rest -= seconds;
    if (rest <= 0 && IsEnemyNear(place, reach)) {
        rest = 0.15f;
        Strike(place);
    }
    if (place != wanted) Stop();
}

void RunsAtHero::Stop() {
    velocity = {};
    waited = 0;
    if (dust) dust->SetActive(false);
    if (track) track->SetActive(false);
}

void RunsAtHero::Face(glm::vec3 ahead) {
    const bool isAcross = std::abs(ahead.x) > std::abs(ahead.z);
    if (front) front->SetActive(!isAcross);
    if (side) side->SetActive(isAcross);
}

glm::vec3 RunsAtHero::KeptInRoom(glm::vec3 place) const {
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), edge{room.x, 0, room.y};
    return glm::clamp(place, middle - edge, middle + edge);
}

glm::vec3 RunsAtHero::PositionIn(float seconds) const {
    const float untilRun = CanDamage() ? 0 : secondsToRest + secondsToAim - waited;
    return KeptInRoom(Flat(Owner().Position()) + way * speed * std::max(seconds - untilRun, 0.f));
}
