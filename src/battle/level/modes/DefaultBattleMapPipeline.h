#pragma once

#include "battle/level/modes/BattleStateDataCollector.h"
#include "battle/level/modes/IMapPipeline.h"
#include "battle/level/result/BattleStatsSender.h"

/// Sets up all battles except a tester's battle against one enemy. The hero is the one that the player has selected.
/// Most sections have alternatives, one of which is drawn for each battle. Saves how far the player has come.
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

    std::optional<BattleStateDataCollector> collector;  // empty in an event battle, which isn't saved
    std::optional<BattleStatsSender> statsSender;
    bool needTutorial = false;
    // Choices that a tester made before the battle
    std::optional<int> forceSectionVariant;
    std::vector<Ref<MapItemSection>> preSelectedSequence;  // if empty, the tester chose no sections
    bool forceFirstRun = false;
    Disposables disposables;
};
