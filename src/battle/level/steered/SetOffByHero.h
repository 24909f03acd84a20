#pragma once

#include "battle/level/steered/TouchedByHero.h"

class SetOffLook;

/// Something that the hero sets off by running over its fuse. From there, a spark burns the fuse away up to this
/// object, where its ability starts. Then the fuse grows again. The fuse may also be a single thing, such as a nut that
/// the hero takes. Each SetOffLook among its children changes with it.
class SetOffByHero : public TouchedByHero {
public:
    void OnStart() override;

protected:
    glm::vec3 Handle() const override;
    bool IsTouchedBy(glm::vec3 hero) const override { return TouchedChild(*fuse, hero).has_value(); }
    void GoOff(glm::vec3 hero) override;
    void Play(float seconds) override;

private:
    void Burn(float seconds);
    void ShowFuse() const;

    Ref<Object> fuse;   // its children are the pieces of the fuse; the last one touches this object
    Ref<Object> spark;  // shown where the fuse burns
    float piecesPerSecond = 8;

    std::vector<Ref<SetOffLook>> looks;
    std::size_t lit = 0;  // the piece that the hero has lit
    float burnt = 0;      // number of pieces that are burnt, with those before `lit`
    bool isBurning = false;

public:
    FIELDS_WITH_BASE(SetOffByHero, TouchedByHero, fuse, spark, piecesPerSecond)
};
