#include "battle/actors/enemies/ShakesOff.h"

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/effects/SafeGround.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/PendingBlows.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Moves.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/world/Layers.h"
#include "settings/catalogue/Ability.h"
#include "sound/SoundsManager.h"

void ShakesOff::OnCreate() {
    self = Owner().Find<Enemy>();
}

/// The point of the floor under or behind him, as far as his body hides it, that is nearest to `place`.
glm::vec3 ShakesOff::NearestOfBody(glm::vec3 place) const {
    const glm::vec3 feet = Flat(Owner().Position());
    return feet + glm::vec3(0, 0, std::clamp(place.z - feet.z, 0.f, covers));
}

/// Who is before him is pushed straight away from him. Who is behind him, or between him and a wall, leaves to the
/// nearer side, or to the other one if there is a wall, too.
glm::vec3 ShakesOff::WayOut(glm::vec3 place) const {
    auto isFree = [](glm::vec3 from, glm::vec3 way, float room) {
        return !Engine::Physics().Ray(from + glm::vec3(0, 0.5f, 0), way, room, Layers::Mask({"Wall", "LevelWall"}));
    };
    const glm::vec3 feet = Flat(Owner().Position()), way = place - feet;
    if (way.z < 0 && isFree(place, Normalized(way), 1)) return Normalized(way);
    const glm::vec3 side{way.x < 0 ? -1 : 1, 0, 0};
    return isFree(feet, side, distance) ? side : -side;
}

/// In the air, he is above the opponent until he comes down.
void ShakesOff::PushOut(float passed) const {
    constexpr float speed = 9, overhead = 1.5f;
    auto* pushed = self->target && !self->target->isDie ? self->target->Owner().Find<CharacterController>() : nullptr;
    if (!pushed || Owner().Position().y > overhead) return;
    const glm::vec3 place = Flat(pushed->Owner().Position());
    if (glm::distance(place, NearestOfBody(place)) < body) pushed->Move(WayOut(place) * speed * passed);
}

void ShakesOff::OnFrame() {
    constexpr float inTheAir = 0.5f;
    auto* fighter = Owner().Find<IAbilityEnemy>();
    if (!self || !fighter || !self->Enabled()) return EndWarning();
    const float passed = Engine::Time().Delta();
    PushOut(passed);
    if (fighter->Stunned() || Owner().Position().y > inTheAir) return EndWarning();
    if (isWarning) {
        if ((untilStrike -= passed) <= 0) Strike(*fighter);
    } else if (self->target && !self->target->isDie && !SafeGround::IsAnyShown()) {
        Watch(Flat(self->target->Owner().Position()), passed);
    }
}

/// Whether one of his other attacks isn't over yet, or just begins.
bool ShakesOff::AttacksOtherwise(glm::vec3 opponent) const {
    auto* animation = Owner().Find<EnemyAnimationController>();
    return (animation && animation->InAttack()) || HasPendingBlow(Owner(), opponent);
}

void ShakesOff::Watch(glm::vec3 opponent, float passed) {
    constexpr float step = 0.8f;  // who moves less than this stands still
    const glm::vec3 nearest = NearestOfBody(opponent);
    stoodOnFor += passed;
    if (glm::distance(opponent, nearest) >= distance) stoodOnFor = std::min(stoodOnFor, 0.f);
    stoodStillFor += passed;
    if (glm::distance(opponent, stoodAt) > step) {
        stoodAt = opponent;
        stoodStillFor = 0;
    }
    // A moment passes between two blows that belong together.
    constexpr float calm = 0.3f;
    calmFor = AttacksOtherwise(opponent) ? 0 : calmFor + passed;
    if (calmFor < calm) return;
    if (stoodOnFor >= patience)
        Warn(glm::mix(nearest, opponent, 0.5f));
    else if (stoodStillFor >= stillFor)
        Warn(opponent);
}

void ShakesOff::Warn(glm::vec3 place) {
    isWarning = true;
    untilStrike = warning;
    struck = place;
    if (mark) shown = &mark->Root().CopyAt(place);
    if (auto* body = Owner().FindInChildren<ModelView>())
        swelling = PunchScale(body->Owner(), glm::vec3(0.35f), warning, 3).InGameTime();
    if (auto* sounds = SoundsManager::Find(); sounds && sound) sounds->PlaySoundByName(sound.name, &Owner());
}

void ShakesOff::Strike(IAbilityEnemy& fighter) {
    EndWarning();
    stoodOnFor = -pause;
    stoodStillFor = 0;
    const auto there = AbilityContext().WithAttackSpawnOverride(struck);
    if (ability) ability->Execute(there, Runtime::AbilityEnvironment(), fighter);
    BattleEvents().CameraShake.Publish(CamShakeType::Default);
}

void ShakesOff::EndWarning() {
    isWarning = false;
    swelling.Complete();  // so that he has his own size when the next one starts
    stoodOnFor = std::min(stoodOnFor, 0.f);
    if (auto* old = std::exchange(shown, {}).Get()) old->Destroy();
}
