#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

/// A visible piece of an exit wall. It sinks into the ground when the exit opens.
class SectionWall : public Component {
public:
    void Show();
    void Hide();
    void OnCreate() override;

protected:
    virtual void DoShow() { MoveTo(0.5f); }
    virtual void DoHide() { MoveTo(-1); }

private:
    void MoveTo(float height);
    Ref<ParticleView> dust;

public:
    FIELDS(SectionWall, dust)
};

/// A piece with an Animator, whose triggers "Show" and "Hide" animate how the piece appears and disappears.
class AnimatedSectionWall : public SectionWall {
public:
    FIELDS_WITH_BASE(AnimatedSectionWall, SectionWall)

protected:
    void DoShow() override { Trigger("Show"); }
    void DoHide() override { Trigger("Hide"); }

private:
    void Trigger(const std::string&);
};

/// A piece with ivy, which is rotated at random so that the pieces look different.
class IvySectionWall : public AnimatedSectionWall {
public:
    void OnCreate() override;

private:
    Ref<Object> ivy;

public:
    FIELDS_WITH_BASE(IvySectionWall, AnimatedSectionWall, ivy)
};

/// A piece made of stakes that rise out of the ground.
class KolSectionWall : public SectionWall {
protected:
    void DoShow() override { Lift(openY); }
    void DoHide() override { Lift(closeY); }

private:
    void Lift(float height);

    float closeY = -2, openY = 0;  // height of the stakes when the piece is hidden, and when it is shown
    Ref<Object> move;

public:
    FIELDS_WITH_BASE(KolSectionWall, SectionWall, closeY, openY, move)
};
