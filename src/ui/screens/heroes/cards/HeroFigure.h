#pragma once

#include "engine/ui/graphics/Image.h"

/// Gives a picture so many units for each of its file's, and its pivot to its feet: figures of all shapes then stand on
/// one spot, each as tall as he is.
void StandOnFeet(Image&, float unit);

/// A hero in a menu. He turns like a paper cut-out with what he stands on, and faces the player when that is turned by
/// 180 degrees.
class HeroFigure : public Component {
public:
    void OnLateFrame() override;

private:
    std::shared_ptr<Icon> front, back;
    Ref<Image> picture;
    float unit = 3.2f;

public:
    FIELDS(HeroFigure, front, back, picture, unit)
};
