#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

/// One planet of the world map. It shows what its fields say, which tweens move: it rolls in from the right, rolls away
/// to the left, and lies in the light of hard mode.
class PlanetView : public Component {
public:
    static constexpr float normalProgress = 3, hardProgress = -3;

    glm::vec2 Step{1};   ///< at 0.4 across it stands in the middle, at 1 it is gone
    float angle = 0;     ///< degrees by which it is turned,
    float Rotation = 0;  ///< and by which its picture is turned back: it rocks by what is left
    float Twirl = 0;     ///< how much of the wind around it shows
    float TransitionProgress = normalProgress;
    Colour SaturationColor;  ///< its light in hard mode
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
