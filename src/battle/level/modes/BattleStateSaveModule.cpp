#include "battle/level/modes/BattleStateSaveModule.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "state/records/PlayerState.h"

static LevelLifecycle& Lifecycle() {
    return *GameServices::Instance().levelLifecycle;
}

BattleStateSaveModule::BattleStateSaveModule() {
    auto& battle = Runtime::EventService().Battle;
    disposables += battle.PlayerDie.Subscribe([this](Player&) { model.ResetSave(); });
    disposables += battle.LevelSuccess.Subscribe([this](auto&) { model.ResetSave(); });
    disposables += battle.LevelFailed.Subscribe([this](auto&) { model.ResetSave(); });
    disposables +=
        battle.SectionChanged.Subscribe([this](const SectionData& section) { OnSectionChanged(section.idx); });
    disposables += Lifecycle().RevivesLeft().OnRevive.Subscribe(
        [this] { model.UpdateRevivesLeftData(Lifecycle().RevivesLeft().Serialize()); });
}

void BattleStateSaveModule::OnSectionChanged(int index) {
    if (!model.CanSaveAtTheSection(index)) return;
    BattleStateData battle;
    battle.levelIndex = Lifecycle().CurrentStatLevelIndex();
    battle.sectionIndex = index - 1;
    battle.hpCount = ToInt(Runtime::OnBattle().LevelController->Player()->hp.Value());
    battle.revivesLeftData = Lifecycle().RevivesLeft().Serialize();
    battle.battleStatisticData.attemptKey = Lifecycle().AttemptKey;
    model.Save(battle);
}

static void ClearSection(const SectionData& section) {
    for (auto& enemy : section.enemies) enemy->SilenceInstantKill();
    for (auto& drop : section.drop) drop->GetTransform()->Destroy();
}

int BattleStateSaveModule::Load(const LevelController& map) {
    auto& saved = Runtime::PlayerState().gameData.battleStateData;
    auto& sections = map.GetAllSectionData();
    if (!model.CanLoadSave() || saved.sectionIndex >= int(sections.size())) return 0;
    for (int i = 0; i <= saved.sectionIndex; ++i) ClearSection(sections[std::size_t(i)]);
    auto& hero = *map.Player();
    glm::vec3 place = sections[std::size_t(saved.sectionIndex)].EndPosition();
    hero.Owner().SetPosition(place + glm::vec3(0, 2, 0));  // he drops in
    hero.hp.SetValue(float(saved.hpCount));
    if (saved.revivesLeftData) Lifecycle().RevivesLeft().Deserialize(*saved.revivesLeftData);
    Lifecycle().AttemptKey = saved.battleStatisticData.attemptKey;
    Lifecycle().CurrentSectionStatIndex = saved.sectionIndex + 1;
    return saved.sectionIndex;
}
