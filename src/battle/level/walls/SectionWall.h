#pragma once

#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

/// A piece of an exit wall, as the player sees it. This one sinks into the ground while the way is open.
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

/// A piece whose Animator shows how it comes and goes, by the triggers "Show" and "Hide".
class AnimatedSectionWall : public SectionWall {
public:
    FIELDS_WITH_BASE(AnimatedSectionWall, SectionWall)

protected:
    void DoShow() override { Trigger("Show"); }
    void DoHide() override { Trigger("Hide"); }

private:
    void Trigger(const std::string&);
};

/// A piece with ivy, which is turned at random so that no two look alike.
class IvySectionWall : public AnimatedSectionWall {
public:
    void OnCreate() override;

private:
    Ref<Object> ivy;

public:
    FIELDS_WITH_BASE(IvySectionWall, AnimatedSectionWall, ivy)
};

/// Stakes that rise out of the ground.
class KolSectionWall : public SectionWall {
protected:
    void DoShow() override { Lift(openY); }
    void DoHide() override { Lift(closeY); }

private:
    void Lift(float height);

    float closeY = -2, openY = 0;  // height when hidden, and when shown
    Ref<Object> move;

public:
    FIELDS_WITH_BASE(KolSectionWall, SectionWall, closeY, openY, move)
};
