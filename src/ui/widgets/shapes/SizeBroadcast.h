#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/effects/Gradient.h"

/// Sets the size of a gradient once, to that of this rectangle: the gradient is then computed as if it were that large.
/// No scene of the game uses it.
class SizeBroadcast : public Component {
public:
    void Broadcast();
    void OnStart() override;

private:
    void Hand(const std::string& key, float length);

    std::string widthKey = "_Width", heightKey = "_Height";  // names of the gradient's fields: "_Width" means `width`
    Ref<Gradient> material;
    Ref<Rectangle> container;

public:
    FIELDS(SizeBroadcast, widthKey, heightKey, material)
    CALLS(Broadcast)
};
