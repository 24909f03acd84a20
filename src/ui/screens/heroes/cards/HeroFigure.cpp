/*
 * Shows a hero's front or back picture, depending on how its parent is turned, and keeps him
 * standing on the same point.
 */
#include "ui/screens/heroes/cards/HeroFigure.h"

#include "engine/ui/Rectangle.h"

void StandOnFeet(Image& picture, float unit) {
    const Rect& drawn = picture.icon->Box();
    auto& rectangle = Rectangle::On(picture.Owner());
    // A box from -30 to 70 across and -180 to 20 down gives the pivot (0.3, 0.1).
    rectangle.SetPivot({-drawn.at.x / drawn.size.x, drawn.End().y / drawn.size.y});
    rectangle.SetSize(drawn.size * unit);
}

void HeroFigure::OnLateFrame() {
    float facing = -Owner().Parent()->Forward().z;
    auto& side = facing >= 0 ? front : back;
    if (std::exchange(picture->icon, side) != side) StandOnFeet(*picture);
    Owner().SetRotation({1, 0, 0, 0});
    // Narrows the flat picture to imitate the turn: full width at 1, 0.675 at 0.5, and never below
    // 0.35.
    Owner().SetLocalScale({glm::mix(0.35f, 1.f, std::abs(facing)), 1, 1});
}
