#pragma once

#include <string>

#include "engine/world/Component.h"

/// Makes the image beside it the hero whom the player has chosen, with his feet on its place.
class ChosenHeroPicture : public Component {
public:
    void OnStart() override;

private:
    std::string pose;  // "Cheer" takes FinnCheer.svg; a hero who has no such picture stands as always
    float unit = 3;

public:
    FIELDS(ChosenHeroPicture, pose, unit)
};
