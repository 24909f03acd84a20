#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>

class IAbilityEnvironment;
class Template;

/// Shows an effect from its pool for as long as its particles play, or for two seconds when it has none. Does nothing
/// without a template.
void FireEffectOnce(IAbilityEnvironment&, const std::shared_ptr<Template>&, glm::vec3 position,
                    glm::quat rotation = {1, 0, 0, 0});

/// Shows it wherever `place` says, asked each frame, until that says no more or it is over.
struct EffectPlace {
    glm::vec3 position;
    glm::quat rotation{1, 0, 0, 0};
};
void FollowWithEffect(IAbilityEnvironment&, const std::shared_ptr<Template>&,
                      std::function<std::optional<EffectPlace>()> place);

/// Of the particles on its object, in seconds.
float DurationOf(const std::shared_ptr<Template>&, float otherwise);
