/*
 * Runs a turning laser as an endless loop of waiting, aiming and firing. Activation starts Play(),
 * which lets Turn() rotate the laser frame by frame in both phases and fires one ability per beam
 * in between. The aiming lines and the beams both take their end points from LookOn(), and so from
 * the one shared rotation angle. Deactivation ends the loop and clears the lines.
 */
#include "battle/level/hazards/Lazer.h"

#include "abilities/AbilityNextGen.h"
#include "battle/actors/combat/AttackLine.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "sound/SoundsManager.h"

void Lazer::OnStart() {
    markerAttackSpawn = Owner().FindDeep("marker-attack-spawn");
    if (!markerAttackSpawn) throw Error("a laser needs a \"marker-attack-spawn\"");
    if (count < 1) throw Error("a laser needs a count of at least 1");
    // Each beam has its own owner, whose callback gives the beam's end at the angle of the moment
    // when it is called.
    for (int beam = 0; beam < count; ++beam)
        abilityEnemy.push_back(std::make_unique<ObstacleAbilityEnemy>(Owner(), [this, beam] { return LookOn(beam); }));
    if (damage <= 0) damage = ObstacleCollisionDamage::DefaultDamage(ObstacleCollisionDamage::DefaultDamageType::Saw);
    // The laser changes lifetime and damage on its own copy of the ability, not on the one in the
    // settings.
    completeAbility = Runtime::ConstantGameSettings().runtimeAbilities.lazer->Copy();
    auto& beam = dynamic_cast<AbilityNextGen&>(*completeAbility).lightningSpell;
    beam.lifeTime = timeActive;
    beam.damageType = DamageType::Absolute;
    beam.damageCoefficient = float(damage);
    // An activation before this point found no ability and started nothing, so it is made up for
    // here.
    if (IsActive()) InternalOnActivate();
}

glm::vec3 Lazer::Direction(int beam, float seconds) const {
    // The beams share the circle evenly: with 4 beams they stand at 0, 90, 180 and 270 degrees
    // from the current angle. Angle 0 points along +z.
    float angle = glm::radians(currentRotationAngle + rotationSpeed * seconds + 360.f / float(count) * float(beam));
    return {std::sin(angle), 0, std::cos(angle)};
}

glm::vec3 Lazer::LookOn(int beam) const {
    constexpr float reach = 50, height = 0.5f;
    glm::vec3 from = Flat(markerAttackSpawn->Position()) + glm::vec3(0, height, 0), way = Direction(beam) * reach;
    auto hit =
        Engine::Physics().Ray(from, way + glm::vec3(0, height, 0), reach, BattleSide::Enemy().AbilityTargetLayerMask);
    // Without a hit, the beam ends 50 units away.
    return hit ? hit->point : from + way;
}

void Lazer::InternalOnActivate() {
    // Ends a loop that may still run, so that two never turn the laser at once.
    InternalOnDeactivate();
    if (completeAbility) Run(Play());
}

/// Beams that were fired already run out by themselves.
void Lazer::InternalOnDeactivate() {
    EndRoutines();
    RemoveLines();
    isFiring = false;
}

Routine Lazer::Play() {
    for (;;) {
        // With 2 seconds disabled and 1 to prepare, the lines appear after 1 second and stay until
        // the beams fire.
        co_await Turn(timeDisabled, timeDisabled - timePrepareActive);
        RemoveLines();
        for (auto& beam : abilityEnemy) completeAbility->Execute({}, Runtime::AbilityEnvironment(), *beam);
        isFiring = true;
        OnCharge();
        // The unlimited aiming time keeps the lines hidden while the beams burn.
        co_await Turn(timeActive, Physics::unlimited);
        isFiring = false;
        OnDischarge();
    }
}

Routine Lazer::Turn(float seconds, float aimsFrom) {
    float passed = 0;
    do {
        co_await EndOfFrame();
        currentRotationAngle = std::fmod(currentRotationAngle + rotationSpeed * Engine::Time().Delta(), 360.f);
        passed += Engine::Time().Delta();
        if (passed >= aimsFrom) ShowLines();
    } while (passed <= seconds);
}

void Lazer::ShowLines() {
    // The list is empty only on the first aiming frame of a round, so the sound plays once per
    // round and not every frame.
    if (lines.empty()) Runtime::SoundsManager().PlaySoundByName("LaserCharge", &Owner());
    while (int(lines.size()) < count) {
        lines.emplace_back(&AttackLine::Create(Owner(), {1, 0, 0.02734375f, 0.5f}, 0.12f));
        lines.back()->Owner().name = "attack line";
    }
    for (int beam = 0; beam < count; ++beam)
        if (auto& line = lines[std::size_t(beam)]) line->Show({markerAttackSpawn->Position(), LookOn(beam)});
}

void Lazer::RemoveLines() {
    for (auto& line : std::exchange(lines, {}))
        if (line) line->Owner().Destroy();
}
