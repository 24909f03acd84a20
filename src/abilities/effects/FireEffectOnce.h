#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <optional>

class IAbilityEnvironment;
class Template;

/// Shows an effect from its pool for the duration of its particles, or for two seconds when it has none. `rotation` is
/// added to the template's own. Does nothing without a template.
void FireEffectOnce(IAbilityEnvironment&, const std::shared_ptr<Template>&, glm::vec3 position,
                    glm::quat rotation = {1, 0, 0, 0});

struct EffectPlace {
    glm::vec3 position;
    std::optional<glm::quat> rotation = {};  ///< none: the template's own
};
/// Shows an effect that moves with `place`, which is called in each frame. It ends after `duration` seconds, or when
/// `place` returns nothing.
void FollowWithEffect(IAbilityEnvironment&, const std::shared_ptr<Template>&, float duration,
                      std::function<std::optional<EffectPlace>()> place);

/// The duration of the particles on the template's root, in seconds; `otherwise` when it has none.
float DurationOf(const std::shared_ptr<Template>&, float otherwise);
