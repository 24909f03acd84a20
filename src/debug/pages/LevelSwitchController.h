#pragma once

#include <string>
#include <vector>

#include "debug/panel/DebugView.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"

enum class GameMode;

/// Starts any level of the current mode, or any battle scene by its name, even if the player hasn't unlocked it.
class LevelSwitchController : public Component, public IDebugPanelEvents {
public:
    void PrevLevel();
    void NextLevel();
    void ChangeLevel(GameMode, int index);
    /// Plays the level of this mode that is called `mapName`, which must be in lower case. Returns whether there is
    /// one.
    bool TryFindMapInGameMode(GameMode, const std::string& mapName);
    void UpdateState();

    void OnStart() override;
    void OnPanelEnable() override { UpdateState(); }

private:
    void OpenMap(std::string scene);

    Ref<Button> prevBtn, nxtBtn;
    Ref<Dropdown> selectLevel, selectMap;  // the first option of each list is its heading
    std::vector<std::string> maps;

public:
    FIELDS(LevelSwitchController, prevBtn, nxtBtn, selectLevel, selectMap)
};
