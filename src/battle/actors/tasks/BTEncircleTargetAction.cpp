/*
 * Moves an enemy once round a circle by setting its position directly, while its NavAgent stands
 * stopped. OnStart() fixes the circle and samples which places on it have ground. OnTick() turns
 * the elapsed time into a part of the lap, from 0 to 1, and Glide() derives position, height and
 * new spikes from that. An empty `ground` marks a run that never began: OnTick() then fails, and
 * OnEnd() doesn't move the enemy.
 */
#include "battle/actors/tasks/BTEncircleTargetAction.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/hazards/SpikeLine.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "core/tools/AITools.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"
#include "settings/catalogue/Ability.h"

static Object& ShowRing(const Template& ring, glm::vec3 centre, float radius, Object* section) {
    Object& shown = ring.Copy(section);
    shown.SetPosition(centre);
    shown.SetLocalScale(glm::vec3(radius));
    return shown;
}

void BTEncircleTargetAction::Check() const {
    // Both are the upper edge of a smoothstep that starts at 0, and equal edges would leave its
    // result undefined.
    if (announcement <= 0 || arc <= 0) throw Error("announcement and arc must be above 0");
}

glm::vec3 BTEncircleTargetAction::PlaceAt(float part) const {
    // Measured from the z axis towards x, like the atan2(x, z) in FindRoom(), so part 0 lies in
    // the direction from which the enemy comes.
    const float angle = firstAngle + part * glm::two_pi<float>();
    return centre + glm::vec3(std::sin(angle), 0, std::cos(angle)) * radius;
}

/// Near a wall, the ring lies beside the target rather than round him: he is then at its edge.
void BTEncircleTargetAction::FindRoom() {
    constexpr float margin = 0.5f;
    const Bounds& floor = CurrentMap().GetCurrentSectionData()->bounds;
    // How far the ring's centre may be from the middle of the section. With extents of 10 and a
    // radius of 3 that is 6.5: for a target at 9, the centre is at 6.5 and the ring ends at 9.5.
    // If the section is too small, it is 0.
    const glm::vec3 room = glm::max(floor.extents - (radius + margin), 0.f);
    const glm::vec3 wanted = Flat((*target)->Position());
    centre = Flat(glm::clamp(wanted, floor.centre - room, floor.centre + room));
    const glm::vec3 way = Flat(Position()) - centre;
    firstAngle = std::atan2(way.x, way.z);
    ground.clear();
    for (int i = 0; i < places; ++i)
        ground.push_back(!std::isinf(Engine::Navigation().NearestPoint(PlaceAt((float(i) + 0.5f) / places), 0.3f).x));
}

bool BTEncircleTargetAction::HasGround(float part) const {
    // Part 1 would give index 30, so it is clamped to the last place.
    return ground[std::size_t(std::clamp(int(part * places), 0, places - 1))];
}

void BTEncircleTargetAction::OnStart() {
    age = 0;
    drawn = 0;
    ground.clear();
    if (!*target || Self().movementSpeed.Value() <= 0) return;
    FindRoom();
    // With fewer than 20 of the 30 places on ground, the list is cleared, which makes OnTick()
    // fail.
    if (std::ranges::count(ground, true) < places * 2 / 3) return ground.clear();
    from = Flat(Position());
    Agent().SetStopped(true);
    Object* section = CurrentMap().GetCurrentSectionData()->sectionRoot.Get();
    if (mark) shownMark = &ShowRing(*mark, centre, radius, section);
    if (line) spikes = line->Copy(section).Find<SpikeLine>();
}

float BTEncircleTargetAction::PartOfLap(float seconds) const {
    // With an arc of 1 and a pirouette of 0.5, 2 seconds are one whole cycle and half of the
    // second arc: (1 + 0.5) / 3 = 0.5. In a pirouette smoothstep stays at 1, so the enemy keeps
    // its place. The lap is over after 4 seconds, with no pirouette behind the third arc.
    const float cycle = arc + pirouette;
    const int done = int(seconds / cycle);
    return std::min((float(done) + glm::smoothstep(0.f, arc, seconds - float(done) * cycle)) / arcs, 1.f);
}

TaskStatus BTEncircleTargetAction::OnTick() {
    if (ground.empty()) return TaskStatus::Failure;
    // Slowing stretches the whole task: at half the usual speed, a frame of 0.02 seconds counts as
    // 0.01, and at speed 0 the lap stands still. Extra speed doesn't shorten it.
    const float usual = Self().movementSpeed.InitialValue, now = Self().movementSpeed.Value();
    const float seconds = Engine::Time().Delta() * std::clamp(usual > 0 ? now / usual : 1, 0.f, 1.f);
    age += seconds;
    if (age < announcement) {
        Owner().SetPosition(glm::mix(from, PlaceAt(0), glm::smoothstep(0.f, announcement, age)));
        Turn(Owner(), centre - Position(), 10);
        return TaskStatus::Running;
    }
    const float onLap = age - announcement, part = PartOfLap(onLap);
    Glide(part, std::fmod(onLap, arc + pirouette) > arc, seconds);
    if (part < 1) return TaskStatus::Running;
    // Only a complete lap strikes. If the task is ended earlier, OnEnd() merely clears up.
    Close();
    return TaskStatus::Success;
}

void BTEncircleTargetAction::Glide(float part, bool spins, float seconds) {
    constexpr float leap = 1.3f, rise = 7, turnsPerSecond = 2.5f;
    const float height = Position().y, wanted = HasGround(part) ? 0 : leap;
    const glm::vec3 place = PlaceAt(part);
    // The height changes by at most 7 units a second, so a full leap of 1.3 takes about 0.19
    // seconds to rise.
    Owner().SetPosition({place.x, height + std::clamp(wanted - height, -rise * seconds, rise * seconds), place.z});
    if (spins)
        Owner().SetRotation(FromAngles({0, 360 * turnsPerSecond * seconds, 0}) * Owner().Rotation());
    else
        Turn(Owner(), PlaceAt(part + 0.02f) - place, 12);
    // A long frame can pass several places, hence the loop. At part 0.12 the enemy is 3.6 places
    // along, so places 0 to 2 are done. Those without ground are counted too, but get no spike.
    for (; part * places > float(drawn) + 1; ++drawn)
        if (spikes && ground[std::size_t(drawn)]) spikes->Grow(PlaceAt((float(drawn) + 0.5f) / places));
    // In the first pirouette, part is exactly a third, so the warning appears when the second arc
    // sets off.
    if (warning && !shownWarning && part > 1.f / arcs)
        shownWarning = &ShowRing(*warning, centre, radius, CurrentMap().GetCurrentSectionData()->sectionRoot.Get());
}

// The striker must have an IAbilityEnemy. The blow is centred on the ring, wherever the striker
// stands.
void BTEncircleTargetAction::Strike(const std::shared_ptr<Ability>& ability, Object& striker, float reach) const {
    if (ability)
        ability->Execute(AbilityContext().WithAttackSpawnOverride(centre).WithRadiusOverride(reach),
                         Runtime::AbilityEnvironment(), *striker.Find<IAbilityEnemy>());
}

void BTEncircleTargetAction::Close() {
    constexpr float margin = 0.8f;  // so that it hits neither itself nor who stands just outside
    Strike(closes, Owner(), radius - margin);
    Strike(closesOnFriends, CurrentMap().Player()->Owner(), radius - margin);
    BattleEvents().CameraShake.Publish(CamShakeType::Default);
}

/// A stun may end the lap while the enemy leaps over water. It then lands on the nearest ground: it couldn't walk
/// elsewhere.
void BTEncircleTargetAction::OnEnd() {
    if (shownMark) shownMark->Destroy();
    if (shownWarning) shownWarning->Destroy();
    if (spikes) Self().isDie ? spikes->Shatter() : spikes->Melt();
    spikes = nullptr;
    if (ground.empty()) return;
    Owner().SetPosition(Flat(Position()));
    if (Self().isDie) return;
    // The agent is put on walkable ground before it may move again.
    Agent().Warp(AITools::WithinReach(Position()));
    Agent().SetStopped(false);
}
