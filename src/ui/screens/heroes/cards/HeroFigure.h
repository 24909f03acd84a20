#pragma once

#include "engine/ui/graphics/Image.h"

/// Scales a picture by `unit` canvas units for each unit of its file, and puts its pivot at the figure's feet. So
/// figures of all shapes stand at the same place, each in its own height.
void StandOnFeet(Image&, float unit = 3.2f);

/// A hero in a menu. The picture turns like a paper figure together with its parent, and is seen from the front when
/// the parent is turned by 180 degrees.
class HeroFigure : public Component {
public:
    void OnLateFrame() override;

private:
    std::shared_ptr<Icon> front, back;
    Ref<Image> picture;

public:
    FIELDS(HeroFigure, front, back, picture)
};
