/*
 * Shows a beam between two positions that its user sets. Cast() creates the parts as children of
 * the owner, and OnLateFrame() then lays them between the start and the drawn end in each frame.
 * Enabled beams are also kept in a shared list.
 */
#include "abilities/effects/BeamSupportFX.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/LineView.h"
#include "engine/physics/Physics.h"

static std::vector<BeamSupportFX*>& AllBeams() {
    return EngineLocal<std::vector<BeamSupportFX*>>();
}

const std::vector<BeamSupportFX*>& BeamSupportFX::Shown() {
    return AllBeams();
}

void BeamSupportFX::OnEnable() {
    AllBeams().push_back(this);
}

void BeamSupportFX::OnDisable() {
    std::erase(AllBeams(), this);
}

void BeamSupportFX::Cast() {
    if (!beamLineRendererPrefab) return Log::Error(Owner().name + " needs a template for its line");
    auto make = [this](const std::shared_ptr<Template>& part, glm::vec3 place) {
        return part ? &part->Root().CopyAt(place, Owner().Rotation(), &Owner()) : nullptr;
    };
    beamStart = make(beamStartPrefab, StartPosition);
    beamEnd = make(beamEndPrefab, DrawnEnd());
    beam = make(beamLineRendererPrefab, StartPosition);
    // Places the new parts at once, so that they don't wait for the next late update.
    OnLateFrame();
}

void BeamSupportFX::Test() {
    StartPosition = Owner().Position();
    EndPosition = StartPosition + Owner().Rotation() * glm::vec3(0, 0, 10);
    Cast();
}

void BeamSupportFX::StopCast() {
    for (auto& part : {beam, beamStart, beamEnd})
        if (part) part->Destroy();
}

/// The point where the visible beam ends. Obstacles also stop it when they are lower than the beam, so the ray that
/// looks for them runs near the ground. The end of the beam isn't lowered to the height of that ray.
glm::vec3 BeamSupportFX::DrawnEnd() const {
    if (!beamCollides) return EndPosition;
    const glm::vec3 way = Flat(EndPosition - StartPosition), ahead = Normalized(way);
    // The ray has no length limit, so an obstacle beyond EndPosition also sets the end, and the
    // beam then reaches past that position.
    auto hit = Engine::Physics().Ray({StartPosition.x, 0.5f, StartPosition.z}, way, Physics::unlimited, CollisionMask);
    if (!hit) return EndPosition;
    glm::vec3 end = hit->point - ahead * beamEndOffset;
    // The share of the way at which the beam ends gives its height there. If it falls from height
    // 2 to 1 over 10 units and ends after 5, the height is 1.5. An end after 14 units is clamped
    // to height 1. The lower limit avoids a division by zero for a vertical beam.
    const float part = glm::dot(end - StartPosition, ahead) / std::max(glm::length(way), 0.01f);
    end.y = glm::mix(StartPosition.y, EndPosition.y, std::clamp(part, 0.f, 1.f));
    return end;
}

void BeamSupportFX::OnLateFrame() {
    if (!beam) return;
    const glm::vec3 end = DrawnEnd();
    for (auto* line : beam->FindAllInChildren<LineView>()) {
        line->points = {StartPosition, end};
        // A length of 0 marks a line without a pattern and must stay 0.
        if (line->patternLength > 0) line->patternLength = textureLengthScale;
        line->patternOffset -= Engine::Time().Delta() * textureScrollSpeed;
    }
    if (beamStart) beamStart->SetWorld({StartPosition, LookAlong(end - StartPosition), beamStart->World().scale});
    if (beamEnd) beamEnd->SetWorld({end, LookAlong(StartPosition - end), beamEnd->World().scale});
}
