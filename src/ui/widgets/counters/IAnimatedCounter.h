#pragma once

#include <glm/glm.hpp>

class FloatVariable;
class Image;

/// Where gains fly to. While they are on their way it shows what has landed, not what the player already has.
class IAnimatedCounter {
public:
    virtual ~IAnimatedCounter() = default;

    virtual FloatVariable* GetSource() = 0;
    /// A new copy of its icon, on no canvas yet.
    virtual Image& InstantiateIcon() = 0;
    virtual glm::vec3 GetIconPosition() = 0;

    virtual void BeginAnimationUpdate(float value) = 0;  ///< with the value before the first one lands
    virtual void AnimateUpdate(float value) = 0;
    virtual void EndAnimationUpdate() = 0;
};
