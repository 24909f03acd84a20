#pragma once

#include <string>

#include "engine/world/Component.h"

/// Shows the selected hero in the Image of its object. The hero's feet are at the object's position.
class ChosenHeroPicture : public Component {
public:
    void OnStart() override;

private:
    std::string pose;  // "Cheer" shows FinnCheer.svg for Finn, or the usual picture if a hero has none for the pose
    float unit = 3;

public:
    FIELDS(ChosenHeroPicture, pose, unit)
};
