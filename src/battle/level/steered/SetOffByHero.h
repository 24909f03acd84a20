#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Something that the hero sets off by running over its fuse. From there, a spark burns the fuse away up to this
/// object, where its ability starts. Then the fuse grows again. The first time, it burns by itself, to show that. The
/// fuse may also be a single thing, such as a nut that the hero takes.
class SetOffByHero : public SteeredByHero {
public:
    void OnStart() override;
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    /// From 0, when its ability has just started, to 1, when it can start again.
    float Rested() const { return std::min(rested / secondsToRest, 1.f); }

private:
    bool IsReady() const;
    std::optional<std::size_t> PieceAt(glm::vec3 hero) const;
    void Light(std::size_t piece);
    void Burn(float seconds);
    void ShowFuse() const;
    void ShowLoad() const;
    void MoveArm() const;

    Ref<Object> fuse;   // its children are the pieces of the fuse; the last one touches this object
    Ref<Object> spark;  // shown where the fuse burns
    Ref<Object> shine;  // shown while the hero can set it off
    Ref<Object> load;   // swells while the fuse burns, is gone once the ability starts, and later grows again
    Ref<Object> aim;    // marks the ground that the ability hits: shown from when the fuse burns until the load grows
    Ref<Object> arm;    // of a catapult; it throws when the ability starts, and sinks again until it is ready
    Ref<Object> before, after;  // its two looks; the second is shown for a while when its ability has started
    float secondsAfter = 1;
    float reach = 1.1f;
    float range = 5;  // of its ability: the hero can't set it off while no enemy is within
    float piecesPerSecond = 8;
    float secondsToRest = 3;

    std::size_t lit = 0;  // the piece that the hero has lit
    float burnt = 0;      // number of pieces that are burnt, with those before `lit`
    bool isBurning = false;
    float rested = 0;  // seconds since its ability started

public:
    FIELDS_WITH_BASE(SetOffByHero, SteeredByHero, fuse, spark, shine, load, aim, arm, before, after, secondsAfter,
                     reach, range, piecesPerSecond, secondsToRest)
};
