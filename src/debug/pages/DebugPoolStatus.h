#pragma once

#include <string>

#include "debug/panel/DebugView.h"
#include "engine/ui/graphics/Text.h"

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
