#include "battle/level/modes/BattleStateDataCollector.h"

#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "settings/catalogue/Ability.h"

static LevelLifecycle& Lifecycle() {
    return *GameServices::Instance().levelLifecycle;
}

BattleStateDataCollector::BattleStateDataCollector() {
    auto& battle = Runtime::EventService().Battle;
    disposables += battle.PlayerDie.Subscribe([this](Player&) { model.ResetSave(); });
    disposables += battle.LevelSuccess.Subscribe([this](auto&) { model.ResetSave(); });
    disposables += battle.LevelFailed.Subscribe([this](auto&) { model.ResetSave(); });
    disposables +=
        battle.SectionChanged.Subscribe([this](const SectionData& section) { OnSectionChanged(section.idx); });
    disposables += Lifecycle().RevivesLeft().OnRevive.Subscribe(
        [this] { model.UpdateRevivesLeftData(Lifecycle().RevivesLeft().Serialize()); });
}

void BattleStateDataCollector::OnSectionChanged(int index) {
    if (!model.CanSaveAtTheSection(index)) return;
    BattleStateData battle;
    battle.levelIndex = Lifecycle().CurrentStatLevelIndex();
    battle.sectionIndex = index - 1;
    for (auto& ability : GameServices::Instance().sessionAbilityManager->Abilities())
        battle.abilities.push_back(ability->id);
    battle.hpCount = std::max(ToInt(Runtime::OnBattle().LevelController->Player()->hp.Value()), 1);  // he lives
    battle.revivesLeftData = Lifecycle().RevivesLeft().Serialize();
    battle.battleStatisticData.attemptKey = Lifecycle().AttemptKey;
    model.Save(battle);
}
