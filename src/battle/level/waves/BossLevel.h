#pragma once

#include "battle/actors/enemies/Enemy.h"
#include "ui/hud/StatsBarIndicator.h"

struct SectionData;

/// One bar for all bosses of a section, with the health of those that will come out of them. When the last one falls,
/// everybody else falls with him.
class BossLevel : public Component {
public:
    void OnCreate() override;

private:
    void OnSectionChanged(const SectionData&);
    void OnHPDelta(const HPDeltaEventData&);
    void OnEnemyDie(Enemy& dead);

    Ref<Object> linkUI;
    Ref<StatsBarIndicator> linkStatsBar;
    RuntimeFloatVariable hpVariable{IFloatVariable::RoundModeType::None};
    bool isBossActive = false;

public:
    FIELDS(BossLevel, linkUI, linkStatsBar)
};
