#pragma once

#include "engine/ui/effects/Gradient.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

/// Dresses the curtain before a battle as the world that lies behind it, each time it falls.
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
