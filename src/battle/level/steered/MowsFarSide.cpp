#include "battle/level/steered/MowsFarSide.h"

#include "battle/actors/combat/Combat.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void MowsFarSide::Steer(glm::vec3 hero, float seconds) {
    if (!scythe || !arc || !wind) throw Error("who mows needs a scythe, an arc and the wind behind it");
    const glm::vec3 place = Flat(Owner().Position());
    const bool isResting = since < secondsToSweep + secondsToRest;
    if (!isResting && hero != place) ahead = Normalized(place - hero);
    if (auto* nearest = isShown ? nullptr : NearestEnemy(place, 2 * range)) {
        isShown = true;
        ahead = Normalized(Flat(nearest->Owner().Position()) - place);
        Mow();
    } else if (IsReady() && IsTouching(hero, place, reach)) {
        Mow();
    }
    since += seconds;

    constexpr int strokesInSweep = 5;
    const float swept = std::min(since / secondsToSweep, 1.f);
    auto at = [this](float part) { return FromAngles({0, 180 * part - 90, 0}) * LookAlong(ahead); };
    while (strokes < strokesInSweep && swept * strokesInSweep > float(strokes)) {
        Strike(place + at((float(strokes) + 0.5f) / strokesInSweep) * glm::vec3(0, 0, stroke));
        ++strokes;
    }
    const float back = glm::smoothstep(0.f, secondsToRest, since - secondsToSweep);
    scythe->SetRotation(at(swept - back));
    arc->SetRotation(LookAlong(ahead));
    arc->SetLocalScale(glm::vec3(swept < 1 ? 1 : glm::mix(0.7f, 1.f, back)));  // it is full when he can mow again
    wind->SetActive(swept < 1);
}

void MowsFarSide::Mow() {
    since = 0;
    strokes = 0;
    Sound();
    BattleEvents().CameraShake.Publish(CamShakeType::Default);
}

bool MowsFarSide::IsReady() const {
    return since >= secondsToSweep + secondsToRest && IsEnemyNear(Owner().Position(), range);
}

std::optional<glm::vec3> MowsFarSide::PlaceToTouch() const {
    if (!IsReady()) return {};
    return Flat(Owner().Position());
}
