#pragma once

#include <glm/vec3.hpp>

#include "engine/world/Component.h"

/// Lets the IconView of an enemy's shot nearly vanish while it flies away from the hero. So among many shots, the
/// player sees at once which of them can still hit him.
class FadesBehindHero : public Component {
public:
    void OnEnable() override;
    void OnFrame() override;

private:
    bool HasPassedHero(glm::vec3 way) const;

    glm::vec3 last{0};  // the shot's position one frame ago

public:
    FIELDS(FadesBehindHero)
};
