#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <optional>

class IAbilityEnvironment;
class Template;

/// Shows an effect for as long as its particles last, or for two seconds if it has none. `rotation` is added to that of
/// the template. Does nothing if the template is nullptr.
void FireEffectOnce(IAbilityEnvironment&, const std::shared_ptr<Template>&, glm::vec3 position,
                    glm::quat rotation = {1, 0, 0, 0});

/// Like FireEffectOnce, but an effect without particles lasts one second. Returns for how many seconds it is shown.
float FireEffectOnce_Coroutine(IAbilityEnvironment&, const std::shared_ptr<Template>&, glm::vec3 position,
                               glm::quat rotation = {1, 0, 0, 0});

struct EffectPlace {
    glm::vec3 position;
    std::optional<glm::quat> rotation = {};  ///< if empty, the rotation of the template
};
/// Shows an effect for `duration` seconds. In each frame, `place` is called and the effect moved there. The effect ends
/// early when `place` returns nothing.
void FollowWithEffect(IAbilityEnvironment&, const std::shared_ptr<Template>&, float duration,
                      std::function<std::optional<EffectPlace>()> place);

/// How long the particles on the template's root last, in seconds, or `otherwise` if it has none.
float DurationOf(const std::shared_ptr<Template>&, float otherwise);
