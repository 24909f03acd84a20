/*
 * Ties a hazard's ability owner to the life of its object and answers whom it fights. The
 * constructor adds a small component to the object, and that component ends the owner when the
 * object is destroyed. Masks and the target's layer are read from the current side at each call,
 * and the hero is looked up anew each time, so no answer here is cached.
 */
#include "abilities/owners/ObstacleAbilityEnemy.h"

#include "abilities/modules/AtEnd.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"

/// Empties all Refs to the ObstacleAbilityEnemy as soon as its object is destroyed. This is needed because the
/// component that owns the ObstacleAbilityEnemy may exist for another frame.
class ObstacleAbilityEnemy::Watch : public Component {
public:
    Ref<ObstacleAbilityEnemy> obstacle;
    void OnDestroy() override {
        if (obstacle) obstacle->Die();
    }
};

ObstacleAbilityEnemy::ObstacleAbilityEnemy(Object& object, std::function<glm::vec3()> lookOnCalculate)
    : self(&object),
      markerAttackSpawn(object.FindDeep("marker-attack-spawn")),
      lookOnCalculate(std::move(lookOnCalculate)),
      side(&::BattleSide::Enemy()) {
    object.Add<Watch>().obstacle = this;
}

unsigned ObstacleAbilityEnemy::CollisionMask() const {
    return side->CollisionLayerMask;
}
unsigned ObstacleAbilityEnemy::CollisionMaskTarget() const {
    return side->CollisionLayerMaskTarget;
}
bool ObstacleAbilityEnemy::IsTarget(const Object& object) const {
    return object.layer == side->CollisionLayerTarget;
}

IAbilityEnemy* ObstacleAbilityEnemy::Target() const {
    auto* level = Runtime::OnBattle().LevelController.Get();
    // Null while there is no level or no hero, so callers must check it; Targets() turns that into
    // an empty list.
    return level && level->Player() ? level->Player()->Owner().Find<IAbilityEnemy>() : nullptr;
}
std::vector<IAbilityEnemy*> ObstacleAbilityEnemy::Targets() const {
    auto* hero = Target();
    return hero ? std::vector{hero} : std::vector<IAbilityEnemy*>();
}

Handle ObstacleAbilityEnemy::Tint(Colour colour) {
    Ref<IAdditionColorSupport> body = self->Find<IAdditionColorSupport>();
    if (!body) return {};
    // std::exchange() sets the new colour and hands the former one to the handle, which puts it
    // back.
    return std::make_shared<AtEnd>([body, before = std::exchange(body->AdditionColor(), colour)] {
        if (body) body->AdditionColor() = before;
    });
}
