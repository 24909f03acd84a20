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
    /// From there to the nearest enemy, if a push in the direction `away` is aimed at him.
    std::optional<glm::vec3> WayToEnemy(glm::vec3 place, glm::vec3 away) const;
    void Push(glm::vec3 hero);
    void Point(glm::vec3 hero);
    void ComeBack(glm::vec3 hero, float seconds);
    /// Near its home, but not under the hero nor hidden by a boss, and where a push from the entrance is aimed at him.
    glm::vec3 RestingPlace(glm::vec3 hero) const;
    bool IsHiddenAt(glm::vec3 place) const;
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
    float comesBack = 0;     // how fast it glides back after each push, to where the player sees it; 0: it stays there
    glm::vec2 firstPush{0};  // its speed when it runs into the crowd once by itself, to show the hero what it does
    Ref<Object> arrow;       // turns round it, and shows where the hero would push it
    Ref<Object> call;        // calls the hero while it lies still
    Ref<Object> body;        // leans over while it swings on its chain
    Ref<Object> ball;        // turns while it moves; the picture on it `turns`
    float degreesPerUnit = 40;

    glm::vec3 home{0}, velocity{0};
    float rolled = 0;           // degrees
    bool runsByItself = false;  // if so, it strikes only once
    float sincePush = 1000;     // seconds
    glm::vec3 formerHero{0};    // where he was in the last frame

public:
    FIELDS_WITH_BASE(PushedByHero, MovesInRoom, width, speed, friction, aimsWithin, slope, pull, comesBack, firstPush,
                     arrow, call, body, ball, degreesPerUnit)
};
