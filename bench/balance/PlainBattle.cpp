/*
 * Runs a battle through the script command `fight` and measures it by listening to the battle's
 * events. AwaitMap() must come first, since Fight() reads the current map and hero at once. The
 * event handlers write to the last entry of `sections`, while the loop runs the script again until
 * the battle is won, the hero is dead or it has stalled. Seconds() and Damage() then sum up the
 * sections.
 */
#include "balance/PlainBattle.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "core/loading/LoadingListener.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"

double PlainBattle::Seconds() const {
    double all = 0;
    for (auto& section : sections) all += section.seconds;
    return all;
}

double PlainBattle::Damage() const {
    double all = 0;
    for (auto& section : sections) all += section.damage;
    return all;
}

/// Counts the living enemies that have appeared. The inactive enemies of the section belong to later waves.
static int EnemiesStanding() {
    return int(std::ranges::count_if(CurrentMap().GetEnemies(BattleSide::Enemy()), [](const Combat* enemy) {
        return !enemy->isDie && enemy->Owner().IsActiveSelf();
    }));
}

void PlainBattle::AwaitMap(Engine& engine) {
    for (int frames = 0; !Runtime::InBattleNow() || LoadingListener::Instance->IsLoadingNow(); ++frames) {
        // 600 frames of 1/60 s are ten seconds.
        if (frames > 600) throw Error("the battle doesn't open");
        engine.Frame(1 / 60.f);
    }
}

PlainBattle PlainBattle::Fight(Engine& engine, Style style) {
    constexpr int patience = 180;  // the battle counts as stalled after so many seconds in one section
    PlainBattle battle;
    auto enterSection = [&] {
        // The index counts from 0, so section 2 makes three entries. A battle that is taken up
        // again in a later section gets blank entries for the earlier ones, and the size still
        // tells how far the hero came.
        battle.sections.resize(std::size_t(CurrentMap().CurrentSectionIndex()) + 1);
        battle.sections.back().name = CurrentMap().GetCurrentSectionData()->originalName;
    };
    // The handlers below use sections.back(), so there must be an entry before the first event.
    enterSection();
    battle.health = CurrentMap().Player()->hp.Value();
    // Game time measures the figures, real time the patience.
    double entered = Engine::Time().Game(), enteredReally = Engine::Time().Real(), lastKill = 0, fewSince = 0;
    auto leaveSection = [&] {
        battle.sections.back().seconds = Engine::Time().Game() - entered;
        entered = Engine::Time().Game(), enteredReally = Engine::Time().Real();
    };
    Disposables listening;
    listening += BattleEvents().SectionChanged.Subscribe([&](auto&) {
        // This must come before enterSection(), which changes what sections.back() refers to.
        leaveSection();
        enterSection();
    });
    listening += BattleEvents().PlayerHit.Subscribe([&](auto& hit) {
        if (hit.to != CurrentMap().Player()) return;
        battle.sections.back().damage += hit.value;
        auto* enemy = hit.from ? hit.from->Owner().template Find<Enemy>() : nullptr;
        // A hit of 30 on a hero with 120 health is kept as 0.25.
        battle.blows[(enemy ? enemy->BaseName : "a hazard") + "'s " + hit.sourceId].push_back(hit.value /
                                                                                              hit.to->hp.InitialValue);
    });
    listening += BattleEvents().EnemyDie.Subscribe([&](Enemy& dead) {
        if (dead.BattleSide() != BattleSide::Enemy()) return;  // a charmed enemy, or an ally of the hero
        auto& section = battle.sections.back();
        ++section.killed;
        // The wait starts at the last kill or on entering the section, whichever was later:
        // entered at 100, last kill at 95, this one at 103 makes 3 seconds, not 8.
        double wait = Engine::Time().Game() - std::max(entered, std::exchange(lastKill, Engine::Time().Game()));
        if (wait > section.longestWait) section.longestWait = wait, section.awaited = dead.BaseName;
        section.atOnce = std::max(section.atOnce, EnemiesStanding() + 1);  // the most are alive just before a death
        section.kinds.insert(dead.Owner().Find<BehaviourTree>()->Current()->Name());
        const bool areFew = EnemiesStanding() <= 3 && CurrentMap().GetCurrentSectionData()->waveAvailable.empty();
        if (!areFew) fewSince = 0;
        // A value from before `entered` belongs to an earlier section. If few are left from second
        // 80 and the last dies at 92, `lastFew` ends as 12. A kill with more enemies or waves to
        // come starts the count anew.
        if (areFew && fewSince < entered) fewSince = Engine::Time().Game();
        section.lastFew = areFew ? Engine::Time().Game() - fewSince : 0;
    });
    listening += BattleEvents().ChoiceAbilitySelected.Subscribe([&](auto&) { ++battle.choices; });

    const char* lineOfStyle[] = {"fight 60", "fight 60 without dodging", "fight 60 with ads"};
    // The order must match that of Style, which is the index.
    Script fight(lineOfStyle[int(style)], "fight");
    while (!battle.isWon && !battle.isStalled && !CurrentMap().Player()->isDie) {
        double before = Engine::Time().Real();
        fight.Run(engine);
        // If `fight` returned at once, time must still pass, or a stalled battle would never end.
        if (Engine::Time().Real() == before) engine.Frame(1 / 60.f);
        battle.isWon = Engine::Scenes().Find("LevelSuccess");
        battle.isStalled = Engine::Time().Real() - enteredReally > patience;
    }
    if (battle.isStalled) {
        Script("shot stalled.png", "stalled").Run(engine);
        Log::Error("stalled in " + CurrentMap().GetCurrentSectionData()->originalName + ", see stalled.png");
    }
    // No change of section follows the last one, so its time is taken here.
    leaveSection();
    return battle;
}
