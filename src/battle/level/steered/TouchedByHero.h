#pragma once

#include <algorithm>

#include "battle/level/steered/SteeredByHero.h"
#include "engine/draw/arena/RingView.h"
#include "engine/world/Object.h"

/// Something that goes off when the hero touches it, and then has to rest. While no enemy is near, it doesn't, so that
/// he can't waste it, and he is told to lure them there. If fewer are near than the `crowd` that it is meant for, or
/// only the last two of a wave are left and the next one is about to come, he has to insist, by touching it for a
/// moment.
class TouchedByHero : public SteeredByHero {
public:
    void OnCreate() override;
    /// Where the hero should touch it now. None if that would be of no use.
    virtual std::optional<glm::vec3> PlaceToTouch() const;
    void EndRest();  ///< the hero can touch it again at once, and also those that rest with it

protected:
    virtual void GoOff(glm::vec3 hero) = 0;
    /// Called in each frame, also while it rests. `since` tells how long ago it was touched.
    virtual void Play(float seconds) = 0;
    /// Called while it has rested.
    virtual void AimAwayFrom(glm::vec3 /*hero*/) {}
    std::vector<Object*> Signs() const final;
    /// Another sign of the thing's own, such as the mark on the ground where it would strike.
    virtual Object* OwnSign() const { return nullptr; }

    virtual bool WouldHit() const;
    virtual glm::vec3 Handle() const { return Flat(Owner().Position()); }  ///< where he touches it
    virtual bool IsTouchedBy(glm::vec3 hero) const { return IsTouching(hero, Handle()); }

    /// Whether the hero at this place touches what lies there: with his feet, or with his body, which covers the floor
    /// behind them on the screen.
    bool IsTouching(glm::vec3 hero, glm::vec3 thing) const;
    /// The number of the first child of `parts` that the hero touches.
    std::optional<std::size_t> TouchedChild(const Object& parts, glm::vec3 hero) const;

    bool IsRested() const { return Rested() >= 1; }
    bool IsReady() const { return IsRested() && WouldHit() && (Insists() || !IsWaveDue()); }
    int Crowd() const { return Insists() ? 1 : crowd; }  ///< how many have to be near now, unless fewer are left
    /// Whether so many seconds have passed since it was touched, for the first time in this frame.
    bool IsMoment(float at, float seconds) const { return since >= at && since - seconds < at; }

    Ref<Object> shine;        // shown while the hero can set it off
    float reach = 2;          // from where he touches it to his middle
    float range = 1000;       // how near an enemy has to be
    float secondsToRest = 3;  // from one touch to the next
    float since = 1000;       // seconds since the touch

private:
    void Steer(glm::vec3 hero, float seconds) final;
    void Beckon(bool isReady) const;
    void AskForEnemies();  ///< once, if the hero touches it while nobody comes near, before he has ever set it off
    float Rested() const { return std::min(since, sinceOther) / secondsToRest; }  ///< the part of its rest that is over
    /// Those beside it that rest when it is touched.
    std::vector<TouchedByHero*> RestingWithIt() const;
    void PassOnTurn();
    static bool IsWaveDue();
    bool Insists() const { return secondsTouched > 0.4f; }

    int crowd = 1;
    float secondsTouched = 0;      // for how long the hero has been touching it since it has rested
    Ref<Object> invitation;        // hops when it is time to touch it, until he has done so once
    Ref<RingView> restRing;        // fills while it rests
    bool restsWithOthers = false;  // when one of those beside it is touched, all of them have to rest
    float sinceOther = 1000;       // seconds since such another one was touched
    bool waits = false;  // looks spent until the one beside it has been touched; from then on, they take turns
    bool wasTouched = false, hasAsked = false;

public:
    FIELDS_WITH_BASE(TouchedByHero, SteeredByHero, shine, reach, range, crowd, secondsToRest, invitation, restRing,
                     restsWithOthers, waits)
};
