/*
 * Runs a thing while it is active and the hero lives: it waits out the delay, announces the
 * ability, then calls Steer() in each frame. Derived classes decide there when to call Strike(),
 * which starts the ability in the hero's name. The timer `untilStrike` is shared with them and
 * lowered before Steer(), so they see its value for this frame.
 */
#include "battle/level/steered/SteeredByHero.h"

#include <fmt/format.h>

#include "abilities/AbilityNextGen.h"
#include "abilities/HitTally.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/EnemiesNear.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"
#include "sound/SoundsManager.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

void SteeredByHero::OnFrame() {
    auto* hero = CurrentMap().Player();
    if (!IsActive() || !hero || hero->isDie) return;
    constexpr float near = 3;
    const float seconds = Engine::Time().Delta();
    const glm::vec3 place = Flat(hero->Owner().Position());
    // Once it is 0 or less it stays so, and going away again doesn't bring the delay back.
    delay = glm::distance(place, Flat(Owner().Position())) < near ? 0 : delay - seconds;
    untilAnnounced -= seconds;
    // With a delay of 1 second, the banner comes after 0.4 seconds; with a delay of 0.2, it comes
    // when the thing begins.
    if (delay <= 0 || untilAnnounced <= 0) Announce();
    if (delay > 0) return;
    untilStrike -= seconds;
    Steer(place, seconds);
    if (!hidesSigns) return;
    // Has to follow Steer(), which may show its signs again in each frame.
    for (auto* sign : Signs())
        if (sign) sign->SetActive(false);
}

void SteeredByHero::Announce() {
    // The flag is set last, so if there is no banner yet, the next frame tries again.
    if (auto banner = Runtime::OnBattle().ActiveAbilityExecutor; banner && ability && !std::exchange(isAnnounced, true))
        banner->Invite(*ability);
}

void SteeredByHero::HideSigns() {
    hidesSigns = true;
    if (barrier) barrier->SetActive(false);
}

void SteeredByHero::InternalOnDeactivate() {
    if (overhang) overhang->SetActive(false);
}

void SteeredByHero::EndInvitation() {
    if (auto banner = Runtime::OnBattle().ActiveAbilityExecutor; banner && ability) banner->EndInvitation(*ability);
}

void SteeredByHero::Needs(bool hasThem, const char* parts) {
    if (hasThem) return;
    // Before the throw, which leaves the function.
    SetEnabled(false);
    throw Error(fmt::format("{} needs {}", Class().name, parts));
}

void SteeredByHero::Strike(glm::vec3 place, float size, std::optional<glm::quat> direction) {
    if (!ability) return;
    if (!StrikesByItself()) EndInvitation();
    // Made at the first strike and then kept, so that later strikes count in the same tally.
    if (!tally) tally = std::make_shared<HitTally>();
    auto context = HitTally::ForGreatThing(AbilityContext(), tally).WithAttackSpawnOverride(place);
    if (direction) context = context.WithRotationOverride(*direction);
    // Only an AbilityNextGen has a radius to scale here: 2 with a size of 1.5 becomes 3. Others
    // ignore `size`.
    if (auto* blast = dynamic_cast<AbilityNextGen*>(ability.get()); blast && size != 1)
        context = context.WithRadiusOverride(blast->explosion.radius * size);
    // Needs a hero on the map; OnFrame() makes sure of that before it calls Steer().
    ability->Execute(context, Runtime::AbilityEnvironment(), *CurrentMap().Player()->Owner().Find<IAbilityEnemy>());
}

void SteeredByHero::StrikeWhoIsNear(glm::vec3 place, float reach, float pause, float size) {
    // The pause begins only with a strike, so while nobody is near, it stays ready.
    if (untilStrike > 0 || !IsEnemyNear(place, reach * size)) return;
    untilStrike = pause;
    Strike(place, size);
}

glm::vec3 SteeredByHero::NearestCovered(glm::vec3 hero, glm::vec3 thing) {
    constexpr float covered = 1.3f;  // how far his body covers the floor, as for a drop (FloorDrop.Template.yaml)
    // For a hero at z = 0, a thing at z = 1 is covered, and one at z = 3 is measured from z = 1.3.
    return NearestOnLine(thing, hero, hero + glm::vec3(0, 0, covered));
}

void SteeredByHero::ShakeCamera() {
    BattleEvents().CameraShake.Publish(CamShakeType::Default);
}

void SteeredByHero::Sound() {
    if (!sound.empty()) Runtime::SoundsManager().PlaySoundByName(sound, &Owner());
}
