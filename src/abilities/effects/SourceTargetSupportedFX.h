#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"
#include "engine/world/Object.h"

/// Base class for effects that flow from one place to another.
class SourceTargetSupportedFX : public Component {
public:
    bool fadeStop = false;  ///< true: the effect needs another `duration` at the end to fade out
    float duration = 1;
    glm::vec3 source{0}, target{0};

    virtual void Activate() = 0;
    virtual void Deactivate() = 0;  ///< stops all movement
    virtual void Release() = 0;     ///< hides the effect

    FIELDS(SourceTargetSupportedFX, fadeStop)
};

/// Particles that fly to the target in an arc, again and again.
class SourceTargetMoveParabolaFX : public SourceTargetSupportedFX {
public:
    struct MoveItem {
        Ref<ParticleView> t;
        float delay = 0;  ///< when the item starts to fly, as a part of the duration
        float processTime = 0;
        FIELDS(MoveItem, t, delay)
    };

    void Activate() override;
    void Deactivate() override { isActivated = false; }
    void Release() override;
    void OnDisable() override { Release(); }
    void OnFrame() override;

private:
    void Move(MoveItem&);
    static void Hide(MoveItem&);

    Curve heightDelta;  // height, by the part of the distance
    std::vector<MoveItem> items;
    bool isActivated = false;

public:
    FIELDS_WITH_BASE(SourceTargetMoveParabolaFX, SourceTargetSupportedFX, heightDelta, items)
};
