#pragma once

#include <optional>

#include "battle/level/steered/MovesInRoom.h"
#include "engine/world/Object.h"

/// Something large that the hero pushes before him, by touching it with his feet or his body. It slides on for a while,
/// rebounds from the edges of its room, and strikes whoever is in its way, also along its whole `width` if it is a tree
/// trunk. If its object is scaled, it reaches farther. If it hangs on a chain, it swings to and fro.
class PushedByHero : public MovesInRoom {
public:
    void OnStart() override { home = Owner().Local().position; }

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    std::vector<Object*> Signs() const override { return {arrow.Get(), call.Get()}; }
    bool StrikesByItself() const override { return runsByItself; }

private:
    void RunByItself();
    glm::vec3 AimedAtEnemy(glm::vec3 away) const;  ///< the direction of a push by a hero who pushes it `away`
    void Push(glm::vec3 hero);
    void GlideOut(float seconds);  ///< if a boss hides it for longer than a moment
    bool IsHiddenAt(glm::vec3 place) const;
    glm::vec3 FreePlace() const;  ///< not far from where it is, nor from where it belongs
    void Slide(float seconds);
    void Roll(float seconds);
    void StrikeWhoIsInTheWay();

    float Touch() const { return reach * Owner().Local().scale.x; }
    glm::vec3 End() const { return {width, 0, 0}; }  ///< from its middle

    float width = 0;  // of a trunk: from its middle to its ends
    float speed = 7;  // after a push, in units per second
    float friction = 1.1f;
    float aimsWithin = 0;    // degrees: it slides straight to an enemy if the hero pushes it roughly at him
    float slope = 0;         // how fast it rolls back towards the entrance, in units per second squared
    float pull = 0;          // how strongly its chain pulls it back to where it hangs; 0: it has no chain
    float glidesOut = 0;     // how fast it glides out from under a boss, so that the player always sees it; 0: it stays
    glm::vec2 firstPush{0};  // its speed when it runs into the crowd once by itself, to show the hero what it does
    Ref<Object> arrow;       // turns round it, and shows where the hero would push it
    Ref<Object> call;        // calls the hero while it lies still
    Ref<Object> body;        // leans over while it swings on its chain
    Ref<Object> ball;        // turns while it moves; the picture on it `turns`
    float degreesPerUnit = 40;

    glm::vec3 home{0}, velocity{0};
    float rolled = 0;                    // degrees
    bool runsByItself = false;           // if so, it strikes only once
    float hiddenFor = 0;                 // seconds
    std::optional<glm::vec3> freePlace;  // where it glides to now
    bool hasGlidedOut = false;           // by itself; it strikes nobody until he pushes it again

public:
    FIELDS_WITH_BASE(PushedByHero, MovesInRoom, width, speed, friction, aimsWithin, slope, pull, glidesOut, firstPush,
                     arrow, call, body, ball, degreesPerUnit)
};
