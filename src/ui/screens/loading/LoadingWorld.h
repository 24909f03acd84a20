#pragma once

#include "engine/ui/effects/Gradient.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

/// Gives the picture that is shown while a battle or the menu loads the colours, the planet and the name of the
/// battle's world, each time it appears. Before the first battle, only the sky is shown.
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
