#pragma once

#include "engine/system/Device.h"
#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

/// Gives the Image of its object a finer picture on all but the weakest devices. No scene of the game uses it.
class ImageDynamicSourceByQuality : public Component {
public:
    void OnCreate() override {
        auto* image = Owner().Find<Image>();
        if (image && textureX2 && Engine::Device().quality >= 1) image->icon = textureX2;
    }

private:
    std::shared_ptr<Icon> textureX2;

public:
    FIELDS(ImageDynamicSourceByQuality, textureX2)
};
