#include "abilities/VantorEnvironment.h"

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/AbilityContextController.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/LevelController.h"
#include "core/Constants.h"
#include "core/Runtime.h"
#include "core/pools/SOContext.h"
#include "ui/hud/CircleOnTerrainController.h"

Object& VantorEnvironment::TakeFromPool(const std::shared_ptr<Template>& thing, glm::vec3 position,
                                        glm::quat rotation) {
    auto place = [&](Object& object) { object.SetWorld({position, rotation, object.Local().scale}); };
    return Runtime::Context().GetPool(thing).Take(nullptr, place).Owner();
}

void VantorEnvironment::ReleaseToPool(Object& object) {
    if (auto* item = object.Find<PoolItem>())
        item->Release();
    else
        object.Destroy();
}

RoutineHandle VantorEnvironment::StartCoroutine(Routine routine) {
    return Runtime::OnBattle().AbilityContextController->Run(std::move(routine));
}

bool VantorEnvironment::IsObstacle(const Object& object) const {
    auto layers = Constants::IN_LAYER_OBSTACLES();
    return std::ranges::count(layers, object.layer);
}

void VantorEnvironment::Register(const AbilityContext& context, std::shared_ptr<const AbilityNextGen> ability,
                                 std::function<void()> cancel) {
    Runtime::OnBattle().AbilityContextController->RegisterAbility(context.Id(), std::move(ability), std::move(cancel));
}

void VantorEnvironment::RegisterComplete(const AbilityContext& context) {
    Runtime::OnBattle().AbilityContextController->RegisterAbilityComplete(context.Id());
}

std::vector<IAbilityEnemy*> VantorEnvironment::GetEnemies(const BattleSide& side) const {
    std::vector<IAbilityEnemy*> fighters;
    if (auto* level = Runtime::OnBattle().LevelController.Get())
        for (auto* enemy : level->GetEnemies(side))
            if (auto* fighter = enemy->Owner().Find<IAbilityEnemy>()) fighters.push_back(fighter);
    return fighters;
}

/// Battles of tests have no circles.
static CircleOnTerrainController* Circles() {
    return Runtime::OnBattle().CircleOnTerrainController.Get();
}

int VantorEnvironment::CreateCircleOnGround(glm::vec3 position, float radius, bool inside) {
    return Circles() ? Circles()->AddCircle(position, radius, inside) : 0;
}

void VantorEnvironment::UpdateCircleOnGround(int id, glm::vec3 position, float fill) {
    if (!Circles()) return;
    Circles()->SetCenter(id, position);
    Circles()->SetFill(id, fill);
}

void VantorEnvironment::RemoveCircleOnGround(int id) {
    if (Circles()) Circles()->RemoveCircle(id);
}
