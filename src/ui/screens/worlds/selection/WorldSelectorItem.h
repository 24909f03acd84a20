#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class WorldItemView;

/// The colour and saturation of a planet on its card.
struct PlanetLight {
    Colour colour;
    float saturation = 1;
    FIELDS(PlanetLight, colour, saturation)
};

/// One world in the carousel of the WorldsSelectionPopup.
class WorldSelectorItem : public Component {
public:
    std::shared_ptr<WorldItemView> item;

    /// The world's number, from 1; 0 if no level plays there.
    int GetWorldIndex() const;
    void SetOpened(bool isOpened);

    void OnStart() override;

private:
    Ref<Image> image;  // the planet's picture, whose object also has an EffectGroup
    PlanetLight lockedMaterial, openedMaterial;
    Ref<Text> title;
    Ref<Object> lock;

public:
    FIELDS(WorldSelectorItem, image, lockedMaterial, openedMaterial, title, lock)
};
