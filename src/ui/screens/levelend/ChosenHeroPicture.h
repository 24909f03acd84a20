#pragma once

#include <string>

#include "engine/world/Component.h"

/// Shows the selected hero in the image of the same object, with his feet at the object's position.
class ChosenHeroPicture : public Component {
public:
    void OnStart() override;

private:
    std::string pose;  // "Cheer" shows FinnCheer.svg; a hero without such a picture has his usual one
    float unit = 3;

public:
    FIELDS(ChosenHeroPicture, pose, unit)
};
