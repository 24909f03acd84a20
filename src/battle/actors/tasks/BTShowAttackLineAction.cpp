/*
 * Draws a fan of lines that is worked out anew in each tick, so it follows both the enemy and its
 * target. AimPoint() gives the direction of the middle line, OnTick() turns it for the others, and
 * Path() traces each one through its bounces.
 */
#include "battle/actors/tasks/BTShowAttackLineAction.h"

#include "battle/actors/combat/AttackLine.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "engine/world/Layers.h"

static glm::vec3 CentreOf(const Object& fighter) {
    auto* marker = fighter.FindDeep("marker-center");
    return marker ? marker->Position() : fighter.Position();
}

void BTShowAttackLineAction::OnStart() {
    if (!*target) return;
    if (count % 2 == 0) throw Error("Only odd supported");
    for (int i = 0; i < count; ++i) lines.push_back(&AttackLine::Create(Owner(), lineColor, lineWidth));
    StartTimer(duration);
}

void BTShowAttackLineAction::OnEnd() {
    // The list is emptied at once, so the next run begins without old lines.
    for (auto& line : std::exchange(lines, {}))
        if (line) line->Owner().Destroy();
}

glm::vec3 BTShowAttackLineAction::AimPoint() const {
    bool followsLook = targetType == TargetType::LootOn;
    return FromAngles(rotation) * (followsLook ? Attack().lookOn.value_or(Position()) : CentreOf(**target));
}

TaskStatus BTShowAttackLineAction::OnTick() {
    if (*target) {
        glm::vec3 from = CentreOf(Owner()), way = Flat(AimPoint() - from);
        // The division drops the remainder: 5 lines with an angle of 15 start at -30 and end at
        // 30, with the third at 0.
        float turn = -angle * float(count / 2);
        for (auto& line : lines) {
            if (line) line->Show(Path(from, FromAngles({0, turn, 0}) * way));
            turn += angle;
        }
    }
    return DoneWhen(durationComplete);
}

std::vector<glm::vec3> BTShowAttackLineAction::Path(glm::vec3 from, glm::vec3 way) const {
    constexpr float longest = 56.4f;
    const int obstacles = Layers::Named("LevelWall");
    const unsigned layers = ignoreObstacles ? Layers::Mask({"Wall"}) : Layers::Mask({"Wall", "LevelWall"});
    std::vector<glm::vec3> points{from};
    // A bounce count of 2 allows three stretches, so up to four points. `longest` limits each
    // stretch, not the whole line.
    for (int bounces = 0; bounces <= bounceCount; ++bounces) {
        auto hit = Engine::Physics().Ray(points.back(), way, longest, layers);
        points.push_back(hit ? hit->point : points.back() + Normalized(way) * longest);
        // Only a hit on an outer wall goes on to the reflection.
        if (!hit || hit->object->layer == obstacles) break;
        way = glm::reflect(way, hit->normal);
    }
    return points;
}
