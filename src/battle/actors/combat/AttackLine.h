#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/draw/Colour.h"
#include "engine/world/Component.h"

class Ability;
class Enemy;

/// A warning on the ground that shows where an attack will go: a band of light with arrows
/// that run ever faster along it. A wide band also has edges, which are drawn over the fighters.
class AttackLine : public Component {
public:
    /// What will come along a line: the enemy's shots, or he himself.
    enum class Blow { Shots, Run };

    /// Makes a line as a child of `owner`, the object that aims. `width` is the width of the line's middle layer, in
    /// units. While the owner fights for the hero, the line is blue, as his bar is.
    static AttackLine& Create(Object& owner, Colour, float width);
    void Show(const std::vector<glm::vec3>& points);
    /// For a line that bounces off walls: its first stretch stands out from the rest.
    void FadeAfterBounce();

    /// From now on, the line stays where it is until the blow has passed it. What the blow has passed vanishes. The
    /// line ends at once if the enemy is stunned before he strikes.
    void StayFor(Blow, Enemy& striker);
    /// Whether any of the enemy's lines shows a blow that hasn't begun yet, or a run that isn't over.
    static bool AnyAnnounced(const Object& striker);
    /// Counts the others for whom such lines are shown that have at least so many straight stretches together. A line
    /// that bounces once has two.
    static int CountOthers(const Object& striker, int stretches);
    /// Whether a line leads past this place on the ground, within that distance.
    static bool AnyNear(glm::vec3 place, float distance);
    /// Removes all of the enemy's lines.
    static void EndAll(const Object& striker);

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

private:
    void ShowSide();
    void Begin(const Ability&);
    void FollowRun(float passed);
    bool IsOver() const;
    bool IsAnnounced() const { return !hasBegun || blow == Blow::Run; }

    Colour ofEnemy;         // its colour while the owner fights against the hero
    bool ofFriend = false;  // whether it is shown as the line of one who fights for him
    float age = 0;
    std::vector<glm::vec3> way;
    float passedWay = 0;  // the part of the way that isn't drawn any more, in units

    Ref<Enemy> striker;  // set once the line stays for his blow
    Blow blow = Blow::Shots;
    float waited = 0;  // for the blow to begin, in seconds
    bool hasBegun = false;
    float speed = 0, untilLastShot = 0;  // of his shots
    glm::vec3 ranFrom{0};
    float noFartherFor = 0;  // since he stands, or goes back, in seconds

public:
    FIELDS(AttackLine)
};
NAMES(AttackLine::Blow, Shots, Run)
