/*
 * Steers two enemies from the task of one. OnStart() picks the partner, gives each an edge of the
 * section and sends them off; OnTick() keeps them face to face and starts the walk once `gather`
 * is over. The partner's own behaviour tree is stopped while it is led. Each Flank remembers what
 * was changed on its enemy, and OnEnd() gives it back.
 */
#include "battle/actors/tasks/BTFlankTargetAction.h"

#include <algorithm>
#include <limits>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/base/Time.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/navigation/NavAgent.h"

void BTFlankTargetAction::Flank::SetPace(float speed) {
    // The enemy's speed without what this task added, so that slowing from elsewhere still shows.
    // If the usual speed is 4 and it is slowed to 2, a wanted 9 becomes 4.5, and 2.5 is added. For
    // a later pace only the difference to that is added.
    const float own = enemy->movementSpeed.Value() - addedSpeed, usual = enemy->movementSpeed.InitialValue;
    const float added = speed * (usual > 0 ? std::clamp(own / usual, 0.f, 1.f) : 1) - own;
    enemy->movementSpeed.Add(added - addedSpeed);
    addedSpeed = added;
}

void BTFlankTargetAction::Flank::Release() {
    if (enemy) {
        // Takes back only this task's own share, so changes that others made meanwhile stay.
        enemy->movementSpeed.Add(-addedSpeed);
        enemy->Owner().Find<NavAgent>()->angularSpeed = angularSpeed;
    }
    *this = {};
}

Enemy* BTFlankTargetAction::FindPartner() const {
    Enemy* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (auto* fighter : CurrentMap().GetEnemies(Self().BattleSide())) {
        auto* other = dynamic_cast<Enemy*>(fighter);
        if (!other || other == &Self() || other->isDie || !other->Enabled() || !other->Equals(&Self())) continue;
        auto* mind = other->Owner().Find<BehaviourTree>();
        // This gives up the whole search instead of trying the next one.
        if (!mind || !mind->IsRunning()) return nullptr;  // he is stunned or led already
        const float apart = glm::distance(other->Owner().Position(), Position());
        if (apart < least) least = apart, nearest = other;
    }
    return nearest;
}

void BTFlankTargetAction::OnStart() {
    advances = false;
    startedAt = Engine::Time().Game();
    auto* other = *target ? FindPartner() : nullptr;
    if (!other) return;
    self.enemy = &Self();
    partner.enemy = other;
    const Bounds& floor = CurrentMap().GetCurrentSectionData()->bounds;
    // Each takes the edge on its own side, so their ways don't cross.
    const bool isLeft = Position().x < other->Owner().Position().x;
    const float left = floor.Min().x + margin, right = floor.Max().x - margin;
    self.x = isLeft ? left : right;
    partner.x = isLeft ? right : left;
    // With an angular speed of 0 the agents don't turn them along their path, which would work
    // against the turning in OnTick().
    for (auto* one : {&self, &partner})
        one->angularSpeed = std::exchange(one->enemy->Owner().Find<NavAgent>()->angularSpeed, 0);

    const float z = (*target)->Position().z, side = z < floor.centre.z ? 1.f : -1.f;
    auto within = [&](float wanted) { return std::clamp(wanted, floor.Min().z + margin, floor.Max().z - margin); };
    // By default they walk for 4.4 seconds, which is 9.68 units. The end is that far behind the
    // target, but they start 2.5 before it, so they are still walking when time is up, unless the
    // section's edge cuts the way short.
    end = within(z - side * walkSpeed * (duration - gather));
    Go(within(z + side * ahead), runSpeed);
}

void BTFlankTargetAction::Go(float z, float speed) {
    self.SetPace(speed);
    partner.SetPace(speed);
    Agent().SetStopped(false);
    Agent().SetDestination({self.x, 0, z});
    partner.enemy->Lead(glm::vec3(partner.x, 0, z));
    partner.enemy->Owner().Find<BehaviourTree>()->Stop();  // at once, so that he can't begin the same in this frame
}

TaskStatus BTFlankTargetAction::OnTick() {
    if (!partner.enemy) return TaskStatus::Failure;
    if (partner.enemy->isDie || partner.enemy->BattleSide() != Self().BattleSide()) return TaskStatus::Success;
    const double passed = Engine::Time().Game() - startedAt;
    // The exchange lets this happen once, in the first tick after `gather`.
    if (passed >= gather && !std::exchange(advances, true)) Go(end, walkSpeed);
    Object& other = partner.enemy->Owner();
    Turn(Owner(), other.Position() - Position(), 10);
    Turn(other, Position() - other.Position(), 10);
    Attack().lookOn = other.Position();
    return DoneWhen(passed >= duration);
}

void BTFlankTargetAction::OnEnd() {
    // Must come before Release(), which forgets who the partner is.
    if (partner.enemy) partner.enemy->Lead({});
    self.Release();
    partner.Release();
    Stop();
}
