/*
 * Goes round through rest, aim and run: `waited` measures the first two, and `isRunning` marks the
 * third. Aim fixes `way` and lays the track, Run follows it, and Stop resets all for the next
 * round.
 */
#include "battle/level/steered/RunsAtHero.h"

#include "engine/world/Object.h"

void RunsAtHero::OnStart() {
    Needs(track && front && side && dust, "a track, its looks from the front and the side, and dust");
    waited = secondsToRest;
}

void RunsAtHero::Steer(glm::vec3 hero, float seconds) {
    constexpr float secondsToStepAside = 0.5f;  // for which it no longer turns before it runs
    if (isRunning) return Run(seconds);
    waited += seconds;
    const float aimed = waited - secondsToRest;
    // By default it turns from 0.9 to 1.7 seconds of waiting, then holds its direction until it
    // starts at 2.2.
    if (aimed >= 0 && aimed < secondsToAim - secondsToStepAside) Aim(hero);
    if (aimed >= secondsToAim) Start();
}

void RunsAtHero::Aim(glm::vec3 hero) {
    const glm::vec3 place = Flat(Owner().Position());
    if (hero != place) way = Normalized(hero - place);
    const bool isAcross = std::abs(way.x) > std::abs(way.z);
    front->SetActive(!isAcross);
    side->SetActive(isAcross);
    track->SetActive(true);
    track->SetRotation(LookAlong(way));
    // Pieces of the track beyond the room are hidden, so it ends where the run will end.
    for (auto* piece : track->Children()) {
        const glm::vec3 there = Flat(piece->Position());
        piece->SetActive(KeptInRoom(there) == there);
    }
}

void RunsAtHero::Start() {
    isRunning = true;
    dust->SetActive(true);
    Sound();
}

void RunsAtHero::Run(float seconds) {
    const glm::vec3 wanted = Flat(Owner().Position()) + way * speed * seconds, place = KeptInRoom(wanted);
    const glm::vec3 lane = track->Position();
    Owner().SetPosition(place);
    track->SetPosition(lane);  // it stays on the ground until the run is over
    StrikeWhoIsNear(place, reach, 0.15f);
    // If the room has changed the wanted place, the edge is reached.
    if (place != wanted) Stop();
}

void RunsAtHero::Stop() {
    isRunning = false;
    waited = 0;
    for (auto& each : {dust, track})
        if (each) each->SetActive(false);
    if (track) track->SetLocalPosition({});
}

glm::vec3 RunsAtHero::PositionIn(float seconds) const {
    // After 1.7 seconds of waiting, 0.5 are left until the run; so in 1 second it will be 0.5 * 13
    // = 6.5 units on, unless the edge comes first.
    const float untilRun = isRunning ? 0 : secondsToRest + secondsToAim - waited;
    return KeptInRoom(Flat(Owner().Position()) + way * speed * std::max(seconds - untilRun, 0.f));
}
