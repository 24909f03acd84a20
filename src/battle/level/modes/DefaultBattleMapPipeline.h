#pragma once

#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/modes/IMapPipeline.h"

/// The battles of the campaign: the selected hero, and other sections at every try. Remembers how far the player came.
class DefaultBattleMapPipeline : public IMapPipeline {
public:
    DefaultBattleMapPipeline();
    void BeforeParse() override;
    std::string CharacterName() const override;
    int StartPlayerSectionIndex(const LevelController&) override;
    std::size_t GetSectionFromVariants(const std::vector<SectionData>& variants) override;
    std::vector<MapItemSection*> GetSectionSequence(const std::vector<MapItemSection*>& allSections) override;

private:
    /// The player has never entered a second section.
    bool IsFirstPlay() const;

    BattleStateSaveModule savedBattle;
    bool needTutorial = false;
    Disposables disposables;
};
