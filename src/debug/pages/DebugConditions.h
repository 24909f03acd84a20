#pragma once

#include <vector>

#include "debug/panel/DebugView.h"

/// Has a switch for each condition of the balance: it shows whether the condition holds, and forces it when used. A
/// button fires each trigger. Opening the page again ends all forcing.
class DebugConditions : public Component, public IDebugPanelEvents {
public:
    void Refresh();
    void Dispose();

    void OnPanelEnable() override { Refresh(); }

private:
    void SpawnTriggerButtons();
    void SpawnConditionsButtons();

    Ref<Object> m_triggerButtonOriginal, m_conditionButtonOriginal;
    std::vector<Ref<Object>> m_disposable;  // the page's switches
    bool m_triggerSpawned = false;

public:
    FIELDS(DebugConditions, m_triggerButtonOriginal, m_conditionButtonOriginal)
};
