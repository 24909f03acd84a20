#pragma once

#include "minigame/road/GameSettings.h"

namespace RozizuzuZizizod {

struct ViewDataSequence {
    std::vector<SoliderViewData> Sequence;
    FIELDS(ViewDataSequence, Sequence)
};

/// How one road looks, and how the player's squad grows on it.
class LevelSettings : public Component {
public:
    static inline Ref<LevelSettings> Instance;

    std::string PresetName;
    std::vector<ViewDataSequence> PlayUpgradeSequence;  ///< at the start, after one win, and so on
    RozizuzuZizizod::LevelPreset LevelPreset;

    void Init();
    /// The one of that name, in whatever case, else the first.
    void LoadLevelPreset();

    FIELDS(LevelSettings, PresetName, PlayUpgradeSequence)
};

}  // namespace RozizuzuZizizod
