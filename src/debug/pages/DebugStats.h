#pragma once

#include <string>
#include <vector>

#include "core/variables/FloatVariable.h"
#include "debug/panel/DebugView.h"
#include "engine/ui/Text.h"

/// A row for each of some shared variables: its name, its value, and what it began with.
class DebugStats : public Component, public IDebugPanelEvents {
public:
    void UpdateUI();

    void OnCreate() override;
    void OnPanelEnable() override;
    void OnPanelDisable() override { isEnabled = false; }

private:
    struct VariableTextDisplay {
        Ref<Text> valueText, initialValueText;
    };

    void AddView(const std::shared_ptr<FloatVariable>&);

    std::vector<std::shared_ptr<FloatVariable>> variables;
    Ref<Object> group, container;
    std::vector<std::pair<std::shared_ptr<FloatVariable>, VariableTextDisplay>> views;
    bool isEnabled = false;

public:
    FIELDS(DebugStats, variables, group, container)
};

/// How many items of each pool are at rest, two pools on a line; red while some are out.
std::string PoolReport();

/// That report on the panel.
class DebugPoolStatus : public Component, public IDebugPanelEvents {
public:
    void OnFrame() override;
    void OnPanelEnable() override { panelEnabled = true; }
    void OnPanelDisable() override { panelEnabled = false; }

private:
    Ref<Text> text;
    bool panelEnabled = false;

public:
    FIELDS(DebugPoolStatus, text)
};

/// That report in a scene, in the text of its object.
class PoolSizeDebugInfo : public RemoveOnProduction {
public:
    void OnFrame() override;

    FIELDS(PoolSizeDebugInfo)
};
