/*
 * Looks up the components on an enemy's object once and hands them on, with shared helpers for
 * walking, finding walls and turning. TakeParts has to run first, because the member functions
 * read the pointers it stores. A missing component isn't reported there but when a function that
 * needs it is called. Stop and IsAttacking accept a missing part: the one does nothing, the other
 * returns false.
 */
#include "battle/actors/enemies/EnemyParts.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "core/tools/AITools.h"
#include "core/tools/Common.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"
#include "engine/world/Layers.h"

void EnemyParts::TakeParts(Component& owner) {
    body = &owner.Owner();
    enemy = body->Find<Enemy>();
    agent = body->Find<NavAgent>();
    attack = body->Find<EnemyAttack>();
    animation = body->Find<EnemyAnimationController>();
}

template <class Part>
static Part& Needed(Part* part, const char* name) {
    if (!part) throw Error(std::string("its object has no ") + name);
    return *part;
}

Enemy& EnemyParts::Self() const {
    return Needed(enemy, "Enemy");
}

NavAgent& EnemyParts::Agent() const {
    return Needed(agent, "NavAgent");
}

EnemyAttack& EnemyParts::Attack() const {
    return Needed(attack, "EnemyAttack");
}

bool EnemyParts::IsAttacking() const {
    return animation && (animation->InAttack() || animation->InAdditionAttack);
}

float EnemyParts::AttackSpeedFactor() const {
    float usual = Self().attackSpeed.InitialValue, now = Self().attackSpeed.Value();
    // A difference of up to 0.1 counts as none: with 1.0 initially and 1.05 now, the factor is
    // exactly 1.
    return std::abs(usual - now) <= 0.1f ? 1 : 1 - Common::PercentChange(usual, now) / 100;
}

void EnemyParts::GoAfter(glm::vec3 point) const {
    // A pending path counts as walking, so a search under way isn't started again while the point
    // stays near the destination.
    bool walks = Agent().HasPath() || Agent().IsPathPending();
    if (!walks || glm::distance(Agent().Destination(), point) > 0.3f) Agent().SetDestination(point);
}

std::optional<Hit> EnemyParts::LookForWall(glm::vec3 direction, unsigned layers) const {
    return Engine::Physics().Ray(Flat(Position()) + glm::vec3(0, 0.5f, 0), Flat(direction), Physics::unlimited, layers);
}

std::optional<Hit> EnemyParts::GoToWall(glm::vec3 direction, unsigned layers, unsigned areas) const {
    auto hit = LookForWall(direction, layers);
    if (!hit) return {};
    glm::vec3 ground = Engine::Navigation().NearestPoint(hit->point, 2, areas);
    // An infinite x means that no point was found within reach. The old destination then stays,
    // but the hit is still returned, so a result doesn't prove that the enemy walks there.
    if (!std::isinf(ground.x)) Agent().SetDestination(Flat(ground));
    return hit;
}

void EnemyParts::Stop() const {
    if (agent) AITools::SilentStopAgent(*agent);
}

unsigned EnemyParts::Walls() {
    return Layers::Mask({"Wall", "LevelWall", "Water"});
}

unsigned EnemyParts::WallsAndEnemies() {
    return Walls() | Layers::Mask({"Enemy"});
}

glm::vec3 EnemyParts::Reflected(glm::vec3 way, glm::vec3 normal) {
    // glm::reflect needs a normal of length 1, and flattening can shorten it. A way of (1, 0, 1)
    // against the normal (-1, 0, 0) becomes (-1, 0, 1).
    return Flat(glm::reflect(way, Normalized(Flat(normal))));
}

void EnemyParts::Turn(Object& object, glm::vec3 towards, float speed) {
    if (Flat(towards) == glm::vec3(0)) return;
    // The cap keeps a long frame from turning past the goal: at speed 10, a frame of 0.05 s covers
    // half of the remaining angle, and one of 0.2 s all of it.
    float part = std::min(Engine::Time().Delta() * speed, 1.f);
    object.SetRotation(glm::slerp(object.Rotation(), LookAlong(Flat(towards)), part));
}
