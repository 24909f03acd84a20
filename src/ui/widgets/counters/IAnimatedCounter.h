#pragma once

#include <glm/glm.hpp>

class FloatVariable;
class Image;

/// A counter to which newly won coins, gems and so on fly. Meanwhile it shows only what has arrived, not what the
/// player already has.
class IAnimatedCounter {
public:
    virtual ~IAnimatedCounter() = default;

    virtual FloatVariable* GetSource() = 0;
    /// Creates a copy of the counter's icon that can fly to the counter. It isn't on a canvas yet.
    virtual Image& InstantiateIcon() = 0;
    virtual glm::vec3 GetIconPosition() = 0;

    virtual void BeginAnimationUpdate(float value) = 0;  ///< shows `value` until the first icon arrives
    virtual void AnimateUpdate(float value) = 0;
    virtual void EndAnimationUpdate() = 0;
};
