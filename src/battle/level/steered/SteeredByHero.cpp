#include "battle/level/steered/SteeredByHero.h"

#include <algorithm>

#include "abilities/AbilityNextGen.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/RingView.h"
#include "sound/SoundsManager.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

void SteeredByHero::OnFrame() {
    auto* hero = CurrentMap().Player();
    if (!IsActive() || !hero || hero->isDie) return;
    constexpr float near = 3;
    const glm::vec3 place = Flat(hero->Owner().Position());
    delay = glm::distance(place, Flat(Owner().Position())) < near ? 0 : delay - Engine::Time().Delta();
    if (delay > 0) return;
    if (auto banner = Runtime::OnBattle().ActiveAbilityExecutor; banner && ability && !std::exchange(isAnnounced, true))
        banner->Announce(*ability);
    Beckon(Engine::Time().Delta());
    Steer(place, Engine::Time().Delta());
}

void SteeredByHero::Beckon(float seconds) {
    constexpr float height = 0.5f, hopsPerSecond = 1.6f;
    waited += seconds;
    if (!invitation) return;
    constexpr float anywhere = 100;
    invitation->SetActive(!isShown && IsEnemyNear(Flat(Owner().Position()), anywhere));
    const float hop = std::sin(glm::fract(waited * hopsPerSecond) * glm::pi<float>());
    invitation->SetLocalPosition({0, height * hop, 0});
}

void SteeredByHero::ShowRest(float part) {
    if (!restRing) return;
    restRing->Owner().SetActive(part < 1);
    restRing->part = part;
}

void SteeredByHero::Strike(glm::vec3 place, float size, std::optional<glm::quat> direction) {
    if (!ability) return;
    auto context = AbilityContext().WithAttackSpawnOverride(place);
    if (direction) context = context.WithRotationOverride(*direction);
    if (auto* blast = dynamic_cast<AbilityNextGen*>(ability.get()); blast && size != 1)
        context = context.WithRadiusOverride(blast->explosion.radius * size);
    ability->Execute(context, Runtime::AbilityEnvironment(), *CurrentMap().Player()->Owner().Find<IAbilityEnemy>());
}

void SteeredByHero::Sound() {
    if (!sound.empty()) Runtime::SoundsManager().PlaySoundByName(sound, &Owner());
}

bool SteeredByHero::IsTouching(glm::vec3 hero, glm::vec3 thing, float reach) {
    constexpr float covered = 1.3f;        // how far his body covers the floor, as for a drop (FloorDrop.Template.yaml)
    constexpr float widestCovered = 2.4f;  // a thing with a larger reach is a place to walk into
    const glm::vec3 covering{hero.x, 0, std::clamp(thing.z, hero.z, hero.z + covered)};
    return glm::distance(hero, thing) < reach || glm::distance(covering, thing) < std::min(reach, widestCovered);
}

Combat* SteeredByHero::NearestEnemy(glm::vec3 place, float reach) const {
    Combat* nearest = nullptr;
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
        const float distance = glm::length(Flat(enemy->Owner().Position() - place));
        if (enemy->isDie || !enemy->Enabled() || distance >= reach) continue;
        nearest = enemy;
        reach = distance;
    }
    return nearest;
}

glm::vec3 SteeredByHero::EdgeOfRoom(glm::vec2 room, float reach) const {
    const float grown = reach * (Owner().Local().scale.x - 1);
    return {std::max(room.x - grown, 0.f), 0, std::max(room.y - grown, 0.f)};
}
