#pragma once

#include <string>

#include "debug/panel/DebugView.h"
#include "engine/ui/graphics/Text.h"

/// The number of unused copies in each pool, two pools on a line; red while some are in use.
std::string PoolReport();

/// Shows PoolReport() on the panel.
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

/// Shows PoolReport() in its object's text.
class PoolSizeDebugInfo : public RemoveOnProduction {
public:
    void OnFrame() override;

    FIELDS(PoolSizeDebugInfo)
};
