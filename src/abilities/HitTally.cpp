/*
 * Counts the different enemies that are struck in one series, and announces the larger counts.
 * Add() first drops hits that don't matter, then decides whether the series goes on, and only then
 * counts and celebrates. The series is kept between calls, so all hits of the same thing must go
 * to one tally.
 */
#include "abilities/HitTally.h"

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/text/Terms.h"
#include "engine/world/Object.h"
#include "sound/SoundsManager.h"

AbilityContext HitTally::ForGreatThing(const AbilityContext& context, std::shared_ptr<HitTally> tally) {
    const float strength = Runtime::LevelSettingsProvider().Current().LevelDataToLoad().meta.helpStrength;
    return context.WithTally(std::move(tally)).WithStrength(strength);
}

void HitTally::Add(const IAbilityEnemy& struck) {
    constexpr double longestPause = 1.3;  // seconds
    constexpr std::size_t many = 3, shakes = 5;
    constexpr float heavy = 0.5f;  // part of the full health
    auto& body = struck.Self();
    auto* fighter = body.Find<Combat>();
    if (!fighter || fighter->IsPlayer()) return;
    // Reads the result of the hit, so Add() must be called after the damage is done. With a full
    // health of 200, a survivor must have lost at least 100 in this hit.
    if (!fighter->isDie && fighter->lastHit < heavy * fighter->hp.InitialValue) return;
    const double now = Engine::Time().Game();
    // The pause is measured from the last hit that passed the checks above, not from the first:
    // hits at 10, 11 and 12 seconds form one series.
    if (now - latest > longestPause) all.clear();
    // Set before the check for duplicates, so striking the same enemy again also keeps the series
    // going.
    latest = now;
    if (std::ranges::count(all, body.Id())) return;
    all.push_back(body.Id());
    if (all.size() < many) return;
    const auto words = FillIn(Engine::Terms().Find("battle.atonce"), {std::to_string(all.size())});
    BattleEvents().CustomHitText.Publish({*fighter, words, CustomHitTextStyle::LikeCritical});
    // The size grows by one for each new enemy, so no number is skipped and each is met once in a
    // series.
    if (all.size() == shakes) BattleEvents().CameraShake.Publish(CamShakeType::Default);
    // Each of these numbers plays another note of the same chord.
    for (auto [count, note] : {std::pair{3, "ThreeAtOnce"}, {5, "FiveAtOnce"}, {8, "EightAtOnce"}})
        if (all.size() == std::size_t(count)) Runtime::SoundsManager().PlaySoundByName(note);
}
