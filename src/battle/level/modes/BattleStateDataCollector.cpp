#include "battle/level/modes/BattleStateDataCollector.h"

#include "battle/actors/drops/IAnyDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"

static LevelLifecycle& Lifecycle() {
    return *GameServices::Instance().levelLifecycle;
}

static LevelController& Map() {
    return *Runtime::OnBattle().LevelController;
}

static bool IsLuckySpin(const std::string& ability) {
    auto& all = Runtime::ConstantGameSettings().gameObjects->runtimeAbilities;
    return std::ranges::any_of(
        all, [&](auto& its) { return its->id == ability && its->type == AbilityType::CustomCommand; });
}

/// The prize of a lucky spin is the player's at once, so the resumed battle has no second spin for him.
static void NoteLuckySpin() {
    auto& section = *Map().GetCurrentSectionData();
    for (auto& drop : section.meta.drops)
        if (drop.type == LevelSectionDropType::Ability && IsLuckySpin(drop.name))
            BattleStateSaveModule::NotePaid({section.idx, drop.type, drop.name});
}

BattleStateDataCollector::BattleStateDataCollector() {
    auto& battle = Runtime::EventService().Battle;
    // The death of the hero doesn't delete the save. The player would lose the battle if he closed the game before its
    // result is kept, or after a revive. If the game is closed in between, the next start pays the result instead.
    disposables += battle.LevelSuccess.Subscribe([this](auto&) { ForgetBattle(); });
    disposables += battle.LevelFailed.Subscribe([this](auto&) { ForgetBattle(); });
    disposables +=
        battle.SectionChanged.Subscribe([this](const SectionData& section) { Run(OnSectionChanged(section.idx)); });
    disposables += battle.ChoiceAbilitySelected.Subscribe([this](auto&) { lastChoice = Engine::Time().Game(); });
    disposables += battle.LuckySpin.Subscribe([](auto&, bool) { NoteLuckySpin(); });
    disposables += Lifecycle().RevivesLeft().OnRevive.Subscribe(
        [this] { model.UpdateRevivesLeftData(Lifecycle().RevivesLeft().Serialize()); });
}

void BattleStateDataCollector::ForgetBattle() {
    EndRoutines();  // a save that still waits would bring the battle back
    model.ResetSave();
}

/// A fast hero enters the next section while the drops of the last one still fly after him. The save waits until he has
/// them, since they don't come again once it says that he has cleared that section. If he dies meanwhile, it waits
/// until he is revived.
Routine BattleStateDataCollector::OnSectionChanged(int index) {
    auto isOnItsWay = [](auto& drop) { return drop && !drop->IsExecuted() && drop->ShouldBePickedOnSectionClean(); };
    auto drops = index > 0 ? Map().GetAllSectionData()[std::size_t(index - 1)].drop : std::vector<Ref<IAnyDrop>>();
    bool hasJustChosen = Engine::Time().Game() - lastChoice < 1;
    if (hasJustChosen || std::ranges::any_of(drops, isOnItsWay)) {
        do {
            for (int i = 0; i < 40 && std::ranges::any_of(drops, isOnItsWay); ++i) co_await Seconds(0.1);
            co_await Seconds(1);  // until he has the ability that he has chosen
        } while (Map().Player()->isDie);
        if (Map().CurrentSectionIndex() != index) co_return;
    }
    if (model.CanSaveAtTheSection(index)) Save(index - 1);
}

void BattleStateDataCollector::Save(int clearedSection) {
    BattleStateData battle;
    battle.levelIndex = Lifecycle().CurrentStatLevelIndex();
    battle.hardMode = Lifecycle().IsHardMode();
    battle.sectionIndex = clearedSection;
    for (auto& ability : GameServices::Instance().sessionAbilityManager->Abilities()) {
        bool isWheel = ability->type == AbilityType::AbilityChoice || ability->type == AbilityType::CustomCommand;
        if (!isWheel) battle.abilities.push_back(ability->id);  // a wheel would open again
    }
    battle.hpCount = std::max(ToInt(Map().Player()->hp.Value()), 1);  // a hero must be alive when his battle is resumed
    battle.revivesLeftData = Lifecycle().RevivesLeft().Serialize();
    battle.battleStatisticData.attemptKey = Lifecycle().AttemptKey;
    battle.onMapData.assign(Map().OnMapData.begin(), Map().OnMapData.end());
    GrantStep step;  // writes the battle to the disk at once, so that a crash doesn't end it
    model.Save(battle);
}
