#pragma once

#include "engine/ui/effects/Gradient.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

/// Gives the loading screen of a battle the colours, the planet and the name of the battle's world, each time it
/// appears.
class LoadingWorld : public Component {
public:
    void OnEnable() override;

private:
    Ref<Gradient> sky;
    Ref<Image> planet;
    Ref<Text> title;

public:
    FIELDS(LoadingWorld, sky, planet, title)
};
