#pragma once

#include <vector>

#include "debug/panel/DebugView.h"

/// Shows a switch for each condition of the balance. It tells whether the condition holds; the tester can use it to
/// force the condition to hold or not. A button for each trigger fires the trigger. Opening the page again ends all
/// forcing.
class DebugConditions : public Component, public IDebugPanelEvents {
public:
    void Refresh();
    void Dispose();

    void OnPanelEnable() override { Refresh(); }

private:
    void SpawnTriggerButtons();
    void SpawnConditionsButtons();

    Ref<Object> m_triggerButtonOriginal, m_conditionButtonOriginal;
    std::vector<Ref<Object>> m_disposable;  // the rows of the conditions; replaced each time the page is opened
    bool m_triggerSpawned = false;

public:
    FIELDS(DebugConditions, m_triggerButtonOriginal, m_conditionButtonOriginal)
};
