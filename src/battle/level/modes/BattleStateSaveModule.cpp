/*
 * Turns the stored battle back into a running one. StartGame picks the saved mode and opens the
 * world; once the map and the hero exist, Load clears the finished sections, moves the hero,
 * restores his health, revives and abilities, and plays his landing. The static steps pass no data
 * to each other: they read the same record in PlayerState, so it must not be reset while Load
 * runs.
 */
#include "battle/level/modes/BattleStateSaveModule.h"

#include <algorithm>
#include <set>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerSpawnFX.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/flow/Moves.h"
#include "engine/world/Template.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "state/records/PlayerState.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

static const BattleStateData& SavedBattle() {
    return Runtime::PlayerState().gameData.battleStateData;
}

// The save belongs to an ordinary battle, so an event battle that starts while one exists must not
// pick it up.
bool BattleStateSaveModule::IsResuming() {
    return !Runtime::LevelSettingsProvider().IsEventBattle() && BattleStateModel().CanLoadSave();
}

std::vector<PaidDropData> BattleStateSaveModule::PaidDrops() {
    if (Runtime::LevelSettingsProvider().IsEventBattle()) return {};
    return BattleStateModel().PaidDrops();
}

void BattleStateSaveModule::NotePaid(PaidDropData drop) {
    if (!Runtime::LevelSettingsProvider().IsEventBattle()) BattleStateModel().NotePaid(std::move(drop));
}

void BattleStateSaveModule::ShowPopup() {
    // The callback holds its own copy of the model, so it doesn't depend on this module when the
    // player answers.
    GameSceneManager::OpenLoadSavePopup(
        [model = model](bool resume) mutable { resume ? StartGame() : model.ResetSave(); });
}

void BattleStateSaveModule::StartGame() {
    auto& modes = Runtime::LevelSettingsProvider();
    // A save without hardMode leaves the selected mode as it is. The mode has to be set before
    // PlayWorld starts the battle.
    if (auto isHard = SavedBattle().hardMode) modes.SetGameMode(*isHard ? GameMode::Hard : GameMode::Default);
    modes.Current().PlayWorld();
}

int BattleStateSaveModule::Load(LevelController& map, std::function<void()> onComplete) {
    // CheckSections comes last because it already clears sections. On this early return
    // `onComplete` isn't called. The result 0 also stands for a battle saved after section 0, so
    // it doesn't tell whether anything was restored.
    if (!IsResuming() || !CheckSections(map)) return 0;
    // Stays outside the try block, since the handler below relies on the hero being in place.
    SpawnAtSection(map);
    try {
        RestoreElse(map);
        RestoreAbilities();
        auto& health = map.Player()->hp;
        // Follows RestoreAbilities, so the cap is InitialValue as it stands once the abilities are
        // given. With 150 saved and an InitialValue of 100, he gets 100.
        health.SetValue(std::min(health.Value(), health.InitialValue));  // a save may hold any number
        ShowLoadVisual(map, std::move(onComplete));
    } catch (...) {
        // The hero stands in his place already, so the battle goes on with what was restored.
        Log::Caught("The saved battle");
    }
    return SavedBattle().sectionIndex;
}

bool BattleStateSaveModule::CheckSections(LevelController& map) {
    // Refuses a save that points beyond this map before touching anything, so the battle then
    // starts from the beginning. Otherwise the last cleared section is included: index 2 clears
    // sections 0, 1 and 2.
    if (SavedBattle().sectionIndex > map.LastSectionIndex()) return false;
    for (int i = 0; i <= SavedBattle().sectionIndex; ++i) ClearSection(map.GetAllSectionData()[std::size_t(i)]);
    return true;
}

void BattleStateSaveModule::ClearSection(SectionData& section) {
    RemoveEnemiesFromSection(section);
    RemoveDropFromSection(section);
}

void BattleStateSaveModule::RemoveEnemiesFromSection(SectionData& section) {
    // Loops over a copy, so that the loop stays valid if a death changes the section's own list.
    for (auto enemy : std::vector(section.enemies))
        if (enemy) enemy->SilenceInstantKill();
}

void BattleStateSaveModule::RemoveDropFromSection(SectionData& section) {
    // The section's list is emptied first, so it keeps no references to the destroyed objects.
    for (auto& drop : std::exchange(section.drop, {}))
        if (auto* object = drop ? drop->GetTransform() : nullptr) object->Destroy();
}

glm::vec3 BattleStateSaveModule::LevelEndPosition(const SectionData& section) {
    return section.EndPosition();
}

void BattleStateSaveModule::SpawnAtSection(const LevelController& map) {
    auto& hero = map.Player()->Owner();
    float z = LevelEndPosition(map.GetAllSectionData()[std::size_t(SavedBattle().sectionIndex)]).z;
    // Only z comes from the section's end; x and the height stay as they were when he was spawned.
    hero.SetPosition({hero.Position().x, hero.Position().y, z});
}

void BattleStateSaveModule::RestoreElse(LevelController& map) {
    auto& saved = SavedBattle();
    auto& attempt = *GameServices::Instance().levelLifecycle;
    map.Player()->hp.SetValue(float(saved.hpCount));
    // Adds to what the map already holds instead of replacing it.
    map.OnMapData.insert(saved.onMapData.begin(), saved.onMapData.end());
    if (saved.revivesLeftData) attempt.RevivesLeft().Deserialize(*saved.revivesLeftData);
    attempt.AttemptKey = saved.battleStatisticData.attemptKey;
    // The saved section is finished, so counting goes on with the next one: after 3 comes 4.
    attempt.CurrentSectionStatIndex = saved.sectionIndex + 1;
}

/// Gives the hero each saved ability only once, even if he had it several times.
void BattleStateSaveModule::RestoreAbilities() {
    std::set<std::string> held;
    // Abilities that he has from the start count as held. If he has A, and A, B, B were saved,
    // only one B is given.
    for (auto& ability : GameServices::Instance().sessionAbilityManager->Abilities()) held.insert(ability->id);
    for (auto& id : SavedBattle().abilities)
        if (held.insert(id).second) GiveAbility(id);
}

void BattleStateSaveModule::GiveAbility(const std::string& id) {
    auto& battle = Runtime::OnBattle();
    // Caught for each ability, so that one unknown id doesn't cost him the rest of the list.
    try {
        auto ability = battle.GameObjectsFactory->AbilityInstantiate(id);
        if (battle.ActiveAbilityExecutor->CanPickup(*ability)) battle.ActiveAbilityExecutor->Pickup(ability);
    } catch (const Error& error) {
        Log::Warning(std::string("PlayerState: battleStateData.abilities: ") +
                     error.what());  // happens when the ability was removed from the game
    }
}

void BattleStateSaveModule::ShowLoadVisual(const LevelController& map, std::function<void()> onComplete) {
    auto& hero = map.Player()->Owner();
    glm::vec3 place = hero.Position();
    // He drops from two units above his place within half a second. `onComplete` is captured by
    // value because it runs long after this method has returned.
    MoveTo(hero, place, 0.5f).From(place + glm::vec3(0, 2, 0)).OnComplete([&hero, onComplete] {
        ShowDust(hero, onComplete);
    });
}

void BattleStateSaveModule::ShowDust(const Object& hero, std::function<void()> onComplete) {
    auto& effect = Runtime::ConstantGameSettings().resourcesProvider->PlayerSpawnFXOriginal;
    auto& dust = effect->Root().CopyAt(Flat(hero.Position()));
    dust.Find<PlayerSpawnFX>()->Play([&dust, onComplete] {
        dust.SetActive(false);
        // Load's default argument is an empty function, and calling that would throw.
        if (onComplete) onComplete();
    });
}
