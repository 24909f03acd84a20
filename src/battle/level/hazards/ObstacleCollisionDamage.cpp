/*
 * Turns contact with a hazard into damage. Entering and staying, as trigger or as solid collision,
 * all lead to Touch(), which filters out those who can't be hurt and then checks when the fighter
 * was last damaged. That time is kept either in this hazard or in one component shared by the
 * hazards of the scene, so that overlapping hazards don't add up.
 */
#include "battle/level/hazards/ObstacleCollisionDamage.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/level/hazards/InteractiveObstacle.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Scenes.h"

/// When each fighter was last damaged by any hazard. The component belongs to the battle's
/// scene, and is destroyed with it.
class ObstacleDamageTimes : public Component {
public:
    ObstacleCollisionDamage::Times times;
};

int ObstacleCollisionDamage::DefaultDamage(DefaultDamageType type) {
    auto& meta = Runtime::LevelSettingsProvider().Current().LevelDataToLoad().meta;
    // The order must match that of DefaultDamageType, whose value is the index.
    return std::array{meta.trapDamage, meta.sawDamage, meta.staticSpikeDamage, meta.dynamicSpikeDamage}.at(
        std::size_t(type));
}

void ObstacleCollisionDamage::OnCreate() {
    // The default is filled in only here, so a damage set to 0 later stays 0. A mine relies on
    // this to make its touch harmless.
    if (damage <= 0) damage = DefaultDamage(defaultDamageType);
}

bool ObstacleCollisionDamage::IsArmed() const {
    auto* supportCheck = Owner().Find<ObstaclesDamageSupport>();
    return !supportCheck || supportCheck->CanDamage();
}

ObstacleCollisionDamage::Times& ObstacleCollisionDamage::GlobalDamageTimes() {
    // Looks for the component made by another hazard before making one, and remembers it for later
    // touches.
    if (!shared) shared = Engine::Scenes().FindFirst<ObstacleDamageTimes>();
    if (!shared) shared = &Object::Make("Hazards").Add<ObstacleDamageTimes>();
    return shared->times;
}

void ObstacleCollisionDamage::Touch(Object& other) {
    auto* fighter = other.Find<Combat>();
    if (!fighter || fighter->cantDamageByObstacles || !IsArmed()) return;
    // Enemies fighting on another side than the enemies' own are damaged like the hero.
    if (auto* enemy = dynamic_cast<Enemy*>(fighter); enemy && enemy->BattleSide() == BattleSide::Enemy()) return;
    double now = Engine::Time().Game();
    double& last = (localDamageTimeTracker ? localDamageTimes : GlobalDamageTimes())[other.Id()];
    // After a hit at 10.0, a touch at 10.6 is ignored and one at 11.0 counts. Ignored touches
    // don't move the time, so standing in a hazard hurts about once per second.
    if (now - last < 1) return;
    last = now;
    fighter->TakeDamage(Owner().name, nullptr, {damage, false, false}, AttackType::Default);
    OnCollisionPass.Raise(*fighter);
}
