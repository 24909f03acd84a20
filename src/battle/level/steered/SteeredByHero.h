#pragma once

#include <glm/gtc/quaternion.hpp>
#include <optional>

#include "battle/level/hazards/InteractiveObstacle.h"
#include "settings/catalogue/Ability.h"

class Combat;
class RingView;

/// Something in a section that the hero steers by where he walks, and that hits his enemies for him. It works only
/// while he is in its section.
class SteeredByHero : public InteractiveObstacle {
public:
    void OnFrame() override;
    /// Where the hero can set it off now. None if he can't, or if it isn't set off at one place.
    virtual std::optional<glm::vec3> PlaceToTouch() const { return {}; }

protected:
    /// Whether it should now do by itself what the hero can make it do. That happens only once, and not if he has done
    /// it himself meanwhile: the first joke is his.
    bool ShowsItselfNow() const { return !isShown && waited >= patience; }
    /// Shows how much of its rest it has had, from 0 to 1.
    void ShowRest(float part);
    /// Called in each frame, with the hero's place on the ground.
    virtual void Steer(glm::vec3 hero, float seconds) = 0;
    /// Starts `ability` there, in the hero's name, with that factor for its radius. If it shoots, it does so in that
    /// direction.
    void Strike(glm::vec3 place, float size = 1, std::optional<glm::quat> direction = {});
    void Sound();  ///< plays `sound`, which answers what the hero has done with it
    /// Whether the hero at this place touches what lies within `reach` of `thing`: with his feet, or with his body,
    /// which covers the floor behind them on the screen.
    static bool IsTouching(glm::vec3 hero, glm::vec3 thing, float reach);
    Combat* NearestEnemy(glm::vec3 place, float reach) const;  ///< null if none is within reach
    bool IsEnemyNear(glm::vec3 place, float reach) const { return NearestEnemy(place, reach); }

    /// How far from its parent's place it can move. The larger it has grown, the sooner it touches the edge of its
    /// room.
    glm::vec3 EdgeOfRoom(glm::vec2 room, float reach) const;

    void InternalOnActivate() override {}
    void InternalOnDeactivate() override {}

    std::shared_ptr<Ability> ability;  // if it has an icon, a banner explains it when the thing begins
    std::string sound;
    float delay = 0;  // seconds until it begins, so that the hero looks on; it begins at once when he comes near
    bool isAnnounced = false;
    bool isShown = false;  // whether it has done once what the hero can make it do

private:
    void Beckon(float seconds);

    float patience = 0;      // how many seconds it invites the hero before it shows by itself what it does
    Ref<Object> invitation;  // hops until then
    Ref<RingView> restRing;  // fills while it rests
    float waited = 0;        // seconds since it began

public:
    FIELDS(SteeredByHero, ability, sound, delay, patience, invitation, restRing)
};
