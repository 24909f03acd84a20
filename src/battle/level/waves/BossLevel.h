#pragma once

#include "battle/actors/enemies/Enemy.h"
#include "ui/hud/StatsBarIndicator.h"

struct SectionData;

/// One health bar for all bosses of a section, which includes those that will come out of them. When the last boss
/// dies, all other enemies die too.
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
