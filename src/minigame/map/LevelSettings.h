#pragma once

#include "minigame/road/GameSettings.h"

namespace RozizuzuZizizod {

struct ViewDataSequence {
    std::vector<SoliderViewData> Sequence;
    FIELDS(ViewDataSequence, Sequence)
};

/// How a level of the squad road looks, and how the player's squad changes its look.
class LevelSettings : public Component {
public:
    static inline Ref<LevelSettings> Instance;

    std::string PresetName;
    /// The looks of the player's squad: at first, after one win, and so on.
    std::vector<ViewDataSequence> PlayUpgradeSequence;
    RozizuzuZizizod::LevelPreset LevelPreset;

    void Init();
    /// Finds the preset by `PresetName`, ignoring upper and lower case; else takes the first.
    void LoadLevelPreset();

    FIELDS(LevelSettings, PresetName, PlayUpgradeSequence)
};

}  // namespace RozizuzuZizizod
