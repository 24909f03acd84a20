#pragma once

#include <vector>

#include "debug/panel/DebugView.h"

/// A switch for each condition of the balance, which shows whether it holds and forces it when it is thrown, and a
/// button that fires each trigger. Nothing is forced any more once the page opens again.
class DebugConditions : public Component, public IDebugPanelEvents {
public:
    void Refresh();
    void Dispose();

    void OnPanelEnable() override { Refresh(); }

private:
    void SpawnTriggerButtons();
    void SpawnConditionsButtons();

    Ref<Object> m_triggerButtonOriginal, m_conditionButtonOriginal;
    std::vector<Ref<Object>> m_disposable;  // the switches
    bool m_triggerSpawned = false;

public:
    FIELDS(DebugConditions, m_triggerButtonOriginal, m_conditionButtonOriginal)
};
