#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class WorldItemView;

/// The light in which a card shows its planet.
struct PlanetLight {
    Colour colour;
    float saturation = 1;
    FIELDS(PlanetLight, colour, saturation)
};

/// One world of the carousel.
class WorldSelectorItem : public Component {
public:
    std::shared_ptr<WorldItemView> item;

    /// From 1; 0 when no level plays in its world.
    int GetWorldIndex() const;
    void SetOpened(bool isOpened);

    void OnStart() override;

private:
    Ref<Image> image;  // with an EffectGroup
    PlanetLight lockedMaterial, openedMaterial;
    Ref<Text> title;
    Ref<Object> lock;

public:
    FIELDS(WorldSelectorItem, image, lockedMaterial, openedMaterial, title, lock)
};
