#pragma once

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "ui/hud/StatsBarIndicator.h"

struct SectionData;

/// Shows one health bar for all bosses of a section. It includes the bosses that will appear when others die. When the
/// last boss dies, this kills all other enemies.
class BossLevel : public Component {
public:
    /// Name of the first boss that the hero met in this section; empty if it has none.
    const std::string& Boss() const { return boss; }
    /// The health of all bosses that is left, as the bar shows it: 0 to 1.
    float HealthLeft() const { return hpVariable.Value() / std::max(hpVariable.InitialValue, 1.f); }

    void OnCreate() override;

private:
    void OnSectionChanged(const SectionData&);
    void OnHPDelta(const HPDeltaEventData&);
    void OnEnemyDie(Enemy& dead);

    Ref<Object> linkUI;
    Ref<StatsBarIndicator> linkStatsBar;
    RuntimeFloatVariable hpVariable{IFloatVariable::RoundModeType::None};
    std::string boss;

public:
    FIELDS(BossLevel, linkUI, linkStatsBar)
};
