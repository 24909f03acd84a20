#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Curve.h"
#include "engine/world/Object.h"

/// Something that streams from one place to another.
class SourceTargetSupportedFX : public Component {
public:
    bool fadeStop = false;  ///< at its end it is left to fade, for as long again
    float duration = 1;
    glm::vec3 source{0}, target{0};

    virtual void Activate() = 0;
    virtual void Deactivate() = 0;  ///< nothing moves any more
    virtual void Release() = 0;     ///< nothing is seen any more

    FIELDS(SourceTargetSupportedFX, fadeStop)
};

/// Particles that fly over in an arc, again and again.
class SourceTargetMoveParabolaFX : public SourceTargetSupportedFX {
public:
    struct MoveItem {
        Ref<ParticleView> t;
        float delay = 0;  ///< a part of the duration; it flies for the rest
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

    Curve heightDelta;  // by the part of the way
    std::vector<MoveItem> items;
    bool isActivated = false;

public:
    FIELDS_WITH_BASE(SourceTargetMoveParabolaFX, SourceTargetSupportedFX, heightDelta, items)
};
