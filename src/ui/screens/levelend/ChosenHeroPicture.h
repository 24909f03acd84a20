#pragma once

#include <string>

#include "engine/world/Component.h"

/// Shows the selected hero, or one of the player's other heroes, in the Image of its object. The hero's feet are at the
/// object's position.
class ChosenHeroPicture : public Component {
public:
    void OnStart() override;

private:
    std::string HeroName() const;  // empty if the player hasn't so many heroes
    std::string pose;  // "Cheer" shows FinnCheer.svg for Finn, or the usual picture if a hero has none for the pose
    float unit = 3;
    int friendNumber = 0;  // 0: the selected hero; 1: the first of the others that the player has

public:
    FIELDS(ChosenHeroPicture, pose, unit, friendNumber)
};
