#pragma once

#include "engine/base/Letters.h"
#include "engine/draw/Colour.h"
#include "engine/sound/SoundEvent.h"
#include "engine/world/Template.h"
#include "minigame/road/StickmanPartyData.h"

namespace RozizuzuZizizod {

struct Palette {
    Colour BossHPColor;
    FIELDS(Palette, BossHPColor)
};

struct PivotData {
    std::vector<PivotSchema> Schemas;  ///< the positions in a squad of one figure, of two figures, and so on
    FIELDS(PivotData, Schemas)
};

/// The look of a level.
struct LevelPreset {
    std::string PresetName;
    Colour RoadColor, EnemyCircle, PlayerCircle;
    std::shared_ptr<Template> Background;
    Colour ShadowsMaterial;  ///< the colour of the shadow line under each road
    FIELDS(LevelPreset, PresetName, RoadColor, EnemyCircle, PlayerCircle, Background, ShadowsMaterial)
};

enum class SFXType { GetDamage, LevelUp, Win };
NAMES(SFXType, GetDamage, LevelUp, Win)

struct SoundSetting {
    RozizuzuZizizod::SFXType SFXType = SFXType::GetDamage;
    std::vector<SoundEvent> AudioClipPool;
    FIELDS(SoundSetting, SFXType, AudioClipPool)
};

/// Settings that all levels of the squad road share.
class GameSettings : public Asset {
public:
    std::shared_ptr<Template> DefaultSoliderView;
    std::vector<std::shared_ptr<Template>> SoliderViews;
    std::shared_ptr<Template> BasePartyView;
    RozizuzuZizizod::Palette Palette;
    RozizuzuZizizod::PivotData PivotData;
    std::vector<LevelPreset> LevelPresets;
    /// The figures' positions in a fight, for the squad on the right and for the one on the left.
    PivotSchema RightSchema, LeftSchema;
    std::vector<SoundSetting> SoundSettings;
    SoundEvent BackgroundMusic;
    std::shared_ptr<Template> DebugUI;
    std::string StandAloneIdentifier;  ///< if the running game has this name, the squad road is played alone

    /// The template of a figure; nullptr if there is none of that name.
    const Template* SoliderView(const std::string& viewName) const {
        if (viewName.empty()) return DefaultSoliderView.get();
        for (auto& view : SoliderViews)
            if (view && EqualsIgnoringCase(view->Name(), viewName)) return view.get();
        return nullptr;
    }

    using RoadSettings = GameSettings;  // content calls it RoadSettings, since the balance has its own GameSettings
    FIELDS(RoadSettings, DefaultSoliderView, SoliderViews, BasePartyView, Palette, PivotData, LevelPresets, RightSchema,
           LeftSchema, SoundSettings, BackgroundMusic, DebugUI, StandAloneIdentifier)
};

}  // namespace RozizuzuZizizod
