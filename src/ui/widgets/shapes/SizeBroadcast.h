#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/effects/Gradient.h"

/// Hands the size of its rectangle to a gradient, once: that is then laid out as if it were so large.
class SizeBroadcast : public Component {
public:
    void Broadcast();
    void OnStart() override;

private:
    void Hand(const std::string& key, float length);

    std::string widthKey = "_Width", heightKey = "_Height";  // the gradient's fields: "_Width" is `width`
    Ref<Gradient> material;
    Ref<Rectangle> container;

public:
    FIELDS(SizeBroadcast, widthKey, heightKey, material)
    CALLS(Broadcast)
};
