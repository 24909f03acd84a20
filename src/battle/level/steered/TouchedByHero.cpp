/*
 * Runs the cycle of touch, effect and rest for things that the hero sets off. Steer() advances the
 * clocks, lets the subclass aim, tests the touch, and calls GoOff() if the thing is ready; Play()
 * follows in every frame, whether or not it went off. Readiness rests on `since` and `sinceOther`,
 * the smaller of which counts. Things under the same parent can share a rest or take turns.
 */
#include "battle/level/steered/TouchedByHero.h"

#include <algorithm>

#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/EnemiesNear.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/draw/arena/RingView.h"
#include "engine/text/Terms.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

/// What calls the hero would else be seen from the section before, over its wall.
void TouchedByHero::OnCreate() {
    if (shine) shine->SetActive(false);
    if (invitation) invitation->SetActive(false);
}

void TouchedByHero::Steer(glm::vec3 hero, float seconds) {
    since += seconds;
    sinceOther += seconds;
    constexpr float restWhileWaiting = 0.5f;  // things are still spent then, and have done what they do
    // With a rest of 3 seconds, `since` stops at 1.5, so a waiting thing is never rested and can't
    // go off.
    if (waits) since = std::min(since, restWhileWaiting * secondsToRest);
    if (IsRested()) AimAwayFrom(hero);
    const bool isTouched = IsTouchedBy(hero);
    // Touching during the rest doesn't count, so a hero who just stays there begins to insist only
    // after it has rested.
    secondsTouched = isTouched && IsRested() ? secondsTouched + seconds : 0;
    // Kept in a variable, because setting `since` to 0 below would change the answer.
    const bool isReady = IsReady();
    if (isReady && isTouched) {
        wasTouched = true;
        EndInvitation();
        since = 0;
        // Only `sinceOther` is reset in the others. Their `since` runs on, so an effect that they
        // are still playing isn't started again.
        for (auto* other : RestingWithIt()) other->sinceOther = 0;
        PassOnTurn();
        Sound();
        GoOff(hero);
    } else if (Insists() && !wasTouched && !hasAsked) {
        AskForEnemies();
    }
    Play(seconds);
    if (shine) shine->SetActive(isReady);
    if (invitation) Beckon(isReady);
    if (!restRing) return;
    restRing->Owner().SetActive(!IsRested() && !waits);
    restRing->part = Rested();
}

void TouchedByHero::AskForEnemies() {
    constexpr float farthest = 6;  // for those with a range as wide as the section
    constexpr float walk = 2.5f;   // who is nearer than that to its range gets there while the words are still shown
    // A range of 1000 is cut to 6, so an enemy within 8.5 keeps it silent; a range of 3 gives 5.5.
    if (IsEnemyNear(Owner().Position(), std::min(range, farthest) + walk)) return;
    auto banner = Runtime::OnBattle().ActiveAbilityExecutor;
    // Leaving before `hasAsked` is set means that the words can still come in a later frame.
    if (FightingEnemies().empty() || (banner && banner->IsExplaining())) return;
    hasAsked = true;
    auto words = Engine::Terms().FindOrSame("battle.lurethem");
    BattleEvents().CustomHitText.Publish({*CurrentMap().Player(), words, CustomHitTextStyle::ForPlayer});
}

std::vector<TouchedByHero*> TouchedByHero::RestingWithIt() const {
    if (!restsWithOthers) return {};
    auto others = Owner().Parent()->FindAllInChildren<TouchedByHero>();
    std::erase_if(others, [this](auto* other) { return other == this || !other->restsWithOthers; });
    return others;
}

void TouchedByHero::PassOnTurn() {
    for (auto* other : Owner().Parent()->FindAllInChildren<TouchedByHero>()) {
        if (other == this || !other->waits) continue;
        // A thing that has just gone off wasn't waiting, so the swap makes it wait and frees the
        // other one, which then still has the second half of its rest to go.
        std::swap(waits, other->waits);
        return;
    }
}

void TouchedByHero::EndRest() {
    auto all = RestingWithIt();
    all.push_back(this);
    for (auto* each : all) {
        // The larger value is kept, so a thing that has rested for longer isn't set back.
        each->since = std::max(each->since, each->secondsToRest);
        each->sinceOther = std::max(each->sinceOther, each->secondsToRest);
    }
}

std::vector<Object*> TouchedByHero::Signs() const {
    // Entries can be null, since each of these signs is optional.
    return {shine.Get(), invitation.Get(), restRing ? &restRing->Owner() : nullptr, OwnSign()};
}

void TouchedByHero::Beckon(bool isReady) const {
    constexpr float height = 0.5f, hopsPerSecond = 1.6f;
    invitation->SetActive(!wasTouched && isReady);
    // Half a sine wave for each hop: it rises from 0 to the full height and comes back in 0.625
    // seconds, and never sinks below its place.
    const float hop = std::sin(glm::fract(since * hopsPerSecond) * glm::pi<float>());
    invitation->SetLocalPosition({0, height * hop, 0});
}

std::optional<glm::vec3> TouchedByHero::PlaceToTouch() const {
    if (!IsReady()) return {};
    return Handle();
}

bool TouchedByHero::WouldHit() const {
    return DistanceToCrowd(Owner().Position(), Crowd()) < range;
}

bool TouchedByHero::IsWaveDue() {
    auto* section = CurrentMap().GetCurrentSectionData();
    // While this holds, IsReady() also demands that the hero insists, which saves the effect for
    // the new wave.
    return section && !section->waveAvailable.empty() && FightingEnemies().size() <= 2;
}

bool TouchedByHero::IsTouching(glm::vec3 hero, glm::vec3 thing) const {
    constexpr float widestCovered = 2.4f;  // a thing with a larger reach is a place to walk into
    // With a reach of 4, his feet may be 4 away, but the floor that his body covers has to be
    // within 2.4.
    return glm::distance(hero, thing) < reach ||
           glm::distance(NearestCovered(hero, thing), thing) < std::min(reach, widestCovered);
}

std::optional<std::size_t> TouchedByHero::TouchedChild(const Object& parts, glm::vec3 hero) const {
    const auto& all = parts.Children();
    const auto touched =
        std::ranges::find_if(all, [&](auto* part) { return IsTouching(hero, Flat(part->Position())); });
    if (touched == all.end()) return {};
    return touched - all.begin();
}
