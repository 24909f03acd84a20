#pragma once

#include "battle/level/modes/BattleStateDataCollector.h"
#include "battle/level/modes/IMapPipeline.h"
#include "battle/level/result/BattleStatsSender.h"

/// Sets up the battles of the campaign, with the selected hero and other sections at every try. Saves how far the
/// player has come.
class DefaultBattleMapPipeline : public IMapPipeline {
public:
    DefaultBattleMapPipeline();
    Routine BeforeParse(Ref<Object> root, Ref<MapInfo> map) override;
    Routine AfterParseSections() override { co_await NextFrame(); }
    Routine AfterPlayerSpawn(Ref<Player>) override { co_await NextFrame(); }
    std::string CharacterName() const override;
    int StartPlayerSectionIndex(LevelController&) override;
    bool IsFirstPlay() const override;
    std::size_t GetSectionFromVariants(int sectionIndex, std::vector<SectionData>& variants) override;
    std::vector<MapItemSection*> GetSectionSequence(const std::vector<MapItemSection*>& allSections) override;

private:
    void BeginOnboarding();
    Routine AskForVariant();
    Routine AskForSections(Ref<Object> root);

    std::optional<BattleStateDataCollector> collector;  // an event battle isn't saved
    std::optional<BattleStatsSender> statsSender;
    bool needTutorial = false;
    // The choices of a tester
    std::optional<int> forceSectionVariant;
    std::vector<Ref<MapItemSection>> preSelectedSequence;  // empty: no choice
    bool forceFirstRun = false;
    Disposables disposables;
};
