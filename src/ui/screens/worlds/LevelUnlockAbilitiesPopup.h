#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/effects/Gradient.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"
#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"

class Ability;
struct LevelUnlockAbilitiesSettings;

/// Shows a new world with the abilities that can be found there. It is an inactive part of the menu's scene, and is
/// used again for each world.
class LevelUnlockAbilitiesPopup : public Component {
public:
    Signal<> OnClose;  ///< raised when the popup closes; each subscriber is called only once

    /// Takes the colours and the planet from the world map.
    void Build(const LevelUnlockAbilitiesSettings& config, const Gradient& bgMaterial, const Image& planetImage,
               const Gradient& circleImage);
    void AnimateOpen();
    void HandleClose();

private:
    void AddIcon(const Ability&, bool startsRow, bool isLast);
    Sequence FadeIcons(float opacity, float scale, Ease);
    void Finish();

    Ref<FadeGroup> globalCG, backgroundCG, MainTitleCG, DescriptionCG;
    Ref<Gradient> background, circle;
    Ref<Image> planet;
    Ref<Text> worldName, nameOnMap;
    Ref<Object> MainTitle, Description, container;
    std::shared_ptr<Template> prefIcon;
    Ref<FlexibleGridLayoutGroup> grid;
    std::vector<Ref<FadeGroup>> views;
    Sequence activeSequence;
    bool isClosing = false;

public:
    FIELDS(LevelUnlockAbilitiesPopup, globalCG, backgroundCG, MainTitleCG, DescriptionCG, background, planet, circle,
           MainTitle, Description, container, prefIcon, grid, worldName, nameOnMap)
    CALLS(HandleClose)
};
