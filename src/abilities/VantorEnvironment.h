#pragma once

#include "abilities/IAbilityEnvironment.h"

/// Implements IAbilityEnvironment for the current battle. The same object is used for all battles.
class VantorEnvironment : public IAbilityEnvironment {
public:
    Object& TakeFromPool(const std::shared_ptr<Template>&, glm::vec3 position, glm::quat rotation) override;
    void ReleaseToPool(Object&) override;
    RoutineHandle StartCoroutine(Routine) override;
    Object& CreateGameObject(std::string_view name) override;
    const SectionData& CurrentSection() const override;
    glm::vec3 SectionCenter() const override;
    glm::vec3 LuckySpinPlace() const override;
    void EnemySpawn(Enemy&, bool withFX) override;
    bool IsObstacle(const Object&) const override;
    std::vector<IAbilityEnemy*> GetEnemies(const BattleSide&) const override;
    int CreateCircleOnGround(glm::vec3 position, float radius, bool inside, const BattleSide& attacker) override;
    void UpdateCircleOnGround(int id, glm::vec3 position, float fill) override;
    void RemoveCircleOnGround(int id) override;
    void Register(const AbilityContext&, std::shared_ptr<const AbilityNextGen>, std::function<void()> cancel) override;
    void RegisterComplete(const AbilityContext&) override;
};
