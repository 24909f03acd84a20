#pragma once

#include "battle/actors/enemies/Enemy.h"
#include "ui/hud/StatsBarIndicator.h"

struct SectionData;

/// Shows one health bar for all bosses of a section. It includes the bosses that will appear when others die. When the
/// last boss dies, this kills all other enemies.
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
