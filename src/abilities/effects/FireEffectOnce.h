#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <optional>

class IAbilityEnvironment;
class Template;

/// Shows an effect from its pool for as long as its particles play, or for two seconds when it has none. `rotation`
/// comes on top of the template's own. Does nothing without a template.
void FireEffectOnce(IAbilityEnvironment&, const std::shared_ptr<Template>&, glm::vec3 position,
                    glm::quat rotation = {1, 0, 0, 0});

struct EffectPlace {
    glm::vec3 position;
    std::optional<glm::quat> rotation = {};  ///< none: as its template stands
};
/// Shows it for so many seconds wherever `place` says, asked each frame, or until that says no more.
void FollowWithEffect(IAbilityEnvironment&, const std::shared_ptr<Template>&, float duration,
                      std::function<std::optional<EffectPlace>()> place);

/// Of the particles on its object, in seconds.
float DurationOf(const std::shared_ptr<Template>&, float otherwise);
