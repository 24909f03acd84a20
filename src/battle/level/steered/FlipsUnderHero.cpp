#include "battle/level/steered/FlipsUnderHero.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void FlipsUnderHero::Steer(glm::vec3 hero, float seconds) {
    if (!card || !face || !back) throw Error("a card needs both its sides");
    const glm::vec3 place = Flat(Owner().Position()), apart = glm::abs(hero - place);
    const bool isOnIt = apart.x < size.x && apart.z < size.y;
    if (IsReady() && (isOnIt || ShowsItselfNow())) {
        isShown = true;
        since = 0;
        struck = 0;
        Sound();
    }
    since += seconds;
    constexpr float secondsBetweenStrikes = 0.13f;
    if (struck < strikes && since >= secondsToTurn + float(struck) * secondsBetweenStrikes) {
        if (struck == 0) BattleEvents().CameraShake.Publish(CamShakeType::Default);
        Strike(place + glm::vec3(0, 0, (float(struck) - float(strikes - 1) / 2) * gap));
        ++struck;
    }
    ShowRest(since / secondsToRest);
    Turn();
}

std::optional<glm::vec3> FlipsUnderHero::PlaceToTouch() const {
    if (!IsReady()) return {};
    return Flat(Owner().Position());
}

/// It turns onto its face when it is used, and back again when it has rested.
void FlipsUnderHero::Turn() {
    const float down = std::min(since / secondsToTurn, 1.f);
    const float up = std::clamp((since - secondsToRest) / secondsToTurn + 1, 0.f, 1.f);
    const float turned = down - up, width = std::cos(turned * glm::pi<float>());
    const float height = std::sin(turned * glm::pi<float>());
    face->SetActive(width >= 0);
    back->SetActive(width < 0);
    card->SetLocalScale(glm::vec3(std::max(std::abs(width), 0.05f), 1, 1) * (1 + 0.35f * height));
    card->SetLocalPosition({0, height * 1.2f, 0});
}

bool FlipsUnderHero::IsEnemyOnItsSide() const {
    return std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), [this](auto* enemy) {
        return !enemy->isDie && enemy->Enabled() && std::abs(enemy->Owner().Position().x - Owner().Position().x) < side;
    });
}
