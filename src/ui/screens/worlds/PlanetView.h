#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

/// One planet of the world map. Tweens change its fields: it rolls in from the right, rolls away to the left, and
/// changes its colour in hard mode.
class PlanetView : public Component {
public:
    static constexpr float normalProgress = 3, hardProgress = -3;

    glm::vec2 Step{1};   ///< x is 0.4 while the planet is in the middle, and 1 while it is out of sight
    float angle = 0;     ///< grows by 180 degrees each time the planet rolls in or away
    float Rotation = 0;  ///< follows `angle` at another pace; the picture is tilted by half the difference
    float Twirl = 0;     ///< the opacity of the wind around the planet
    float TransitionProgress = normalProgress;
    Colour SaturationColor;  ///< the planet's colour in hard mode
    bool isComing = false;

    const Image& Picture() const { return *picture; }
    void SetPicture(std::shared_ptr<Icon> icon) { picture->icon = std::move(icon); }

    void OnLateFrame() override;

private:
    Ref<Rectangle> body;
    Ref<Image> picture, wind;

public:
    FIELDS(PlanetView, body, picture, wind)
};
