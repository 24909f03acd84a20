#include "abilities/effects/BeamSupportFX.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/LineView.h"
#include "engine/physics/Physics.h"

void BeamSupportFX::Cast() {
    if (!beamLineRendererPrefab) return Log::Error(Owner().name + " needs a template for its line");
    auto make = [this](const std::shared_ptr<Template>& part, glm::vec3 place) {
        return part ? &part->Root().CopyAt(place, Owner().Rotation(), &Owner()) : nullptr;
    };
    beamStart = make(beamStartPrefab, StartPosition);
    beamEnd = make(beamEndPrefab, DrawnEnd());
    beam = make(beamLineRendererPrefab, StartPosition);
    OnLateFrame();
}

void BeamSupportFX::StopCast() {
    for (auto& part : {beam, beamStart, beamEnd})
        if (part) part->Destroy();
}

glm::vec3 BeamSupportFX::DrawnEnd() const {
    if (!beamCollides) return EndPosition;
    glm::vec3 way = Normalized(Flat(EndPosition - StartPosition));
    auto hit = Engine::Physics().Ray({StartPosition.x, 0.5f, StartPosition.z}, way, Physics::unlimited, CollisionMask);
    return hit ? hit->point - way * beamEndOffset : EndPosition;
}

void BeamSupportFX::OnLateFrame() {
    if (!beam) return;
    const glm::vec3 end = DrawnEnd();
    for (auto* line : beam->FindAllInChildren<LineView>()) {
        line->points = {StartPosition, end};
        if (line->patternLength > 0) line->patternLength = textureLengthScale;
        line->patternOffset -= Engine::Time().Delta() * textureScrollSpeed;
    }
    if (beamStart) beamStart->SetWorld({StartPosition, LookAlong(end - StartPosition), beamStart->World().scale});
    if (beamEnd) beamEnd->SetWorld({end, LookAlong(StartPosition - end), beamEnd->World().scale});
}
