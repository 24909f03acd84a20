#include "players/HazardSense.h"

#include <algorithm>

#include "abilities/effects/BeamSupportFX.h"
#include "abilities/effects/WarnedGround.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/level/hazards/Lazer.h"
#include "battle/level/hazards/Mine.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/hazards/Saw.h"
#include "battle/level/map/SectionData.h"
#include "engine/Engine.h"
#include "engine/physics/Physics.h"
#include "engine/world/Layers.h"

/// How far the hero must stay away from a hazard: half the hero's width, and a margin for slow reactions.
static constexpr float safeDistance = 0.65f;

HazardSense::HazardSense(const SectionData& section) {
    for (auto* touch : section.sectionRoot->FindAllInChildren<ObstacleCollisionDamage>()) touches.emplace_back(touch);
    for (auto* laser : section.sectionRoot->FindAllInChildren<Lazer>()) lasers.emplace_back(laser);
}

/// The danger of a hazard that hurts by touch. Spikes are also a danger while they are down, but a smaller one.
static float ThreatOf(const ObstacleCollisionDamage& touch, glm::vec3 place, float seconds) {
    auto& object = touch.Owner();
    if (auto* mine = object.Find<Mine>(); mine && !mine->CanDamage())
        return mine->IsExecuting() ? std::max(0.f, 2.6f - glm::length(Flat(place - object.Position()))) : 0;
    auto* saw = object.Find<Saw>();
    glm::vec3 centre = saw ? saw->PositionIn(seconds) : object.Position();
    glm::vec3 outside = glm::max(glm::abs(place - centre) - object.Find<Collider>()->Bounds().extents, 0.f);
    return std::max(0.f, 1 - glm::length(Flat(outside)) / safeDistance) * (touch.IsArmed() ? 1.5f : 0.5f);
}

/// The danger of a beam that goes from there in the direction `way`. Obstacles stop it.
static float ThreatOfBeam(glm::vec3 from, glm::vec3 way, glm::vec3 place) {
    const glm::vec3 apart = Flat(place - from);
    const float along = std::max(glm::dot(apart, way), 0.f),
                near = 1 - glm::distance(apart, way * along) / (safeDistance + 0.2f);
    if (near <= 0 || Engine::Physics().Ray(Flat(from) + glm::vec3(0, 0.5f, 0), way, along, Layers::Mask({"LevelWall"})))
        return 0;
    return near;
}

static float ThreatOf(const Lazer& laser, glm::vec3 place, float seconds) {
    float threat = 0;
    for (int beam = 0; laser.IsThreatening() && beam < laser.count; ++beam)
        threat += ThreatOfBeam(laser.Owner().Position(), laser.Direction(beam, seconds), place);
    return threat;
}

/// The danger of the beams that enemies hold. Those of lasers are among them.
static float ThreatOfBeams(glm::vec3 place) {
    float threat = 0;
    for (auto* beam : BeamSupportFX::Shown())
        if (beam->CollisionMask & BattleSide::Enemy().CollisionLayerMaskTarget)
            threat +=
                ThreatOfBeam(beam->StartPosition, Normalized(Flat(beam->EndPosition - beam->StartPosition)), place);
    return threat;
}

float HazardSense::At(glm::vec3 place, float seconds) const {
    float threat = WarnedGround::DepthAt(place, safeDistance);
    for (auto& touch : touches)
        if (touch && glm::distance(Flat(touch->Owner().Position()), Flat(place)) < 6)
            threat += ThreatOf(*touch, place, seconds);
    float ofLasers = 0;
    for (auto& laser : lasers)
        if (laser) ofLasers += ThreatOf(*laser, place, seconds);
    return threat + std::max(ofLasers, ThreatOfBeams(place));
}
