#include "abilities/VantorEnvironment.h"

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/AbilityContextController.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/effects/CircleOnTerrainController.h"
#include "abilities/effects/FireEffectOnce.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/map/WorldStyle.h"
#include "core/Constants.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "core/pools/SOContext.h"
#include "engine/base/Error.h"

Object& NoopPoolFactory::TakeFromPool(const std::shared_ptr<Template>& thing, glm::vec3 position, glm::quat rotation) {
    return thing->Root().CopyAt(position, rotation);
}
void NoopPoolFactory::ReleaseToPool(Object& object) {
    object.Destroy();
}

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

Object& VantorEnvironment::CreateGameObject(std::string_view name) {
    return Object::Make("[TEMP] " + std::string(name), &Runtime::OnBattle().AbilityContextController->Owner());
}

const SectionData& VantorEnvironment::CurrentSection() const {
    auto* level = Runtime::OnBattle().LevelController.Get();
    auto* section = level ? level->GetCurrentSectionData() : nullptr;
    if (!section) throw Error("this battle has no current section");
    return *section;
}

glm::vec3 VantorEnvironment::SectionCenter() const {
    return CurrentSection().bounds.centre;
}

glm::vec3 VantorEnvironment::LuckySpinPlace() const {
    auto& bounds = CurrentSection().bounds;
    return {bounds.centre.x, bounds.centre.y, (bounds.centre.z + bounds.Max().z) / 2};
}

static Routine ShowSpawned(IAbilityEnvironment* env, Ref<Enemy> enemy, std::shared_ptr<Template> effect) {
    BattleEvents().Spawn.Publish(*enemy);
    if (effect) {
        enemy->Owner().SetActive(false);
        Ref<Object> cloud = &env->TakeFromPool(effect, Flat(enemy->Owner().Position()) + glm::vec3(0, 0.3f, 0));
        co_await Seconds(0.8f * DurationOf(effect, 0));
        if (cloud) env->ReleaseToPool(*cloud);
    }
    if (!enemy) co_return;
    enemy->Owner().SetActive(true);
    enemy->Enable(true);
}

void VantorEnvironment::EnemySpawn(Enemy& enemy, bool withFX) {
    auto* style = withFX ? CurrentSection().worldStyleData.get() : nullptr;
    StartCoroutine(ShowSpawned(this, &enemy, style ? style->PrefPlayerSideEnemySpawn() : nullptr));
}

bool VantorEnvironment::IsObstacle(const Object& object) const {
    auto layers = Constants::IN_LAYER_OBSTACLES();
    return std::ranges::count(layers, object.layer);
}

void VantorEnvironment::Register(const AbilityContext& context, std::shared_ptr<const AbilityNextGen> ability,
                                 std::function<void()> cancel) {
    if (!Runtime::InBattleNow()) return;
    Runtime::OnBattle().AbilityContextController->RegisterAbility(context, std::move(ability), std::move(cancel));
}

void VantorEnvironment::RegisterComplete(const AbilityContext& context) {
    if (Runtime::InBattleNow()) Runtime::OnBattle().AbilityContextController->RegisterAbilityComplete(context);
}

std::vector<IAbilityEnemy*> VantorEnvironment::GetEnemies(const BattleSide& side) const {
    std::vector<IAbilityEnemy*> fighters;
    if (auto* level = Runtime::OnBattle().LevelController.Get())
        for (auto* enemy : level->GetEnemies(side))
            if (auto* fighter = enemy->Owner().Find<IAbilityEnemy>()) fighters.push_back(fighter);
    return fighters;
}

/// Nullptr in tests, whose battles don't show circles.
static CircleOnTerrainController* Circles() {
    return Runtime::OnBattle().CircleOnTerrainController.Get();
}

int VantorEnvironment::CreateCircleOnGround(glm::vec3 position, float radius, bool inside, IAbilityEnemy* striker) {
    return Circles() ? Circles()->AddCircle(position, radius, inside, striker) : 0;
}

void VantorEnvironment::UpdateCircleOnGround(int id, glm::vec3 position, float fill) {
    if (!Circles()) return;
    Circles()->SetCenter(id, position);
    Circles()->SetFill(id, fill);
}

void VantorEnvironment::RemoveCircleOnGround(int id) {
    if (Circles()) Circles()->RemoveCircle(id);
}
