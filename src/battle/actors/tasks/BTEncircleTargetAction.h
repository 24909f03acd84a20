#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "engine/world/Template.h"

class Ability;
class SpikeLine;

/// Skates once round the place where the target stands, and draws a SpikeLine behind. The target must leave the ring
/// through the gap that is left: when the line has come round, `closes` strikes all ground inside, and
/// `closesOnFriends` the enemy's friends who followed the target into the ring.
///
/// The lap has three arcs with a pirouette between them, in which the enemy is easy to hit. If it dies on the way,
/// its line shatters. Over water and obstacles it leaps, and leaves a gap there. Fails if most of the ring would be
/// gaps.
class BTEncircleTargetAction : public EnemyTask {
public:
    void Check() const override;
    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    static constexpr int places = 30, arcs = 3;  // spikes of a whole ring; parts of the lap

    glm::vec3 PlaceAt(float part) const;
    void FindRoom();
    bool HasGround(float part) const;
    float PartOfLap(float seconds) const;  // 0 to 1
    void Glide(float part, bool spins, float seconds);
    void Close();
    void Strike(const std::shared_ptr<Ability>&, Object& striker, float reach) const;

    SharedObject target;
    float radius = 3;
    float announcement = 0.8f;          // seconds in which the ring is shown, and the enemy glides to it
    float arc = 1, pirouette = 0.5f;    // seconds
    std::shared_ptr<Template> mark;     // the ring that is shown first; its size is that of a `radius` of 1
    std::shared_ptr<Template> warning;  // the ground inside, which is shown after the first arc; likewise
    std::shared_ptr<Template> line;     // has a SpikeLine
    std::shared_ptr<Ability> closes, closesOnFriends;

    glm::vec3 centre{0}, from{0};
    float firstAngle = 0;  // in radians
    float age = 0;
    std::vector<bool> ground;  // whether a spike can stand there, for each place of the ring
    int drawn = 0;             // number of places that the enemy has passed
    Ref<Object> shownMark, shownWarning;
    Ref<SpikeLine> spikes;

public:
    FIELDS(BTEncircleTargetAction, target, radius, announcement, arc, pirouette, mark, warning, line, closes,
           closesOnFriends)
};
