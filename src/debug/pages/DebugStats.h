/*
 * Keeps a table of shared variables up to date while its page is open. `variables` is the input;
 * `views` pairs each one that got a row with the two texts to rewrite.
 */
#pragma once

#include <vector>

#include "core/variables/FloatVariable.h"
#include "debug/panel/DebugView.h"
#include "engine/ui/graphics/Text.h"

/// Shows some shared variables, a row for each: name, value and initial value.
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
    // Without this gate, variables that change while the panel is closed would rewrite hidden
    // texts.
    bool isEnabled = false;

public:
    FIELDS(DebugStats, variables, group, container)
};
