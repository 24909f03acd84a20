/*
 * Runs rounds of weighted random actions until the time is up, and goes back to the menu after
 * each round. An action mostly becomes a script command through Do, or goes straight to the input,
 * and Note records it first. After each action, LookAround lets time pass and has Watch look for
 * errors. An Error from anywhere in this ends up in Play, which adds the open scenes and the
 * recorded actions to its message. The tap counts steer later choices towards what was tapped
 * less.
 */
#include "players/GameCommands.h"

#include <fmt/format.h>

#include <deque>
#include <map>
#include <set>

#include "battle/actors/hero/Player.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "debug/battle/DebugBattleCommands.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "players/Targets.h"
#include "players/Watch.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/Popup.h"

namespace {

// Limits in seconds of played time: the length of a round that seeks battles, that of another
// round, and the time GoHome may take.
constexpr double battleSeconds = 240, menuSeconds = 90, homeTimeoutSeconds = 400;
constexpr std::size_t loggedActions = 25;

std::string OpenScenes() {
    std::string open;
    for (auto& scene : Engine::Scenes().All())
        if (scene->IsShown() && !scene->Name().empty()) open += " " + scene->Name();
    return open;
}

bool HasStarted() {
    // The order matters: GameServices is only asked once the Runtime exists, which isn't so during
    // a restart.
    return Runtime::IsCreated() && GameServices::Instance().InitDone();
}

bool IsFighting() {
    return VisibleHero() && !Popup::Top();
}

/// Whether a button with this name usually closes or leaves a screen.
bool IsWayOut(const Object& button) {
    static const std::set<std::string> exits = {"Leave", "Home", "Close", "Back", "Anywhere", "Pause", "Skip"};
    return exits.contains(button.name);
}

class Monkey {
public:
    // One draw from the engine's Random seeds the monkey's own, so the same engine seed leads to
    // the same choices. After that, what the game draws doesn't shift them.
    explicit Monkey(Script& script) : script(script) { chance.Seed(std::uint64_t(Engine::Random().Range(0, 1 << 30))); }

    void Play(double seconds) try {
        // GoHome is the step of the loop, so it also runs after the last round and may go on past
        // `end`. `monkey 60` is a single round, cut to 60 seconds; a longer run draws anew for
        // each round whether to seek battles.
        for (double end = script.Played() + seconds; script.Played() < end; GoHome()) {
            seeksBattles = OneIn(2);
            double roundEnd = std::min(end, script.Played() + (seeksBattles ? battleSeconds : menuSeconds));
            while (script.Played() < roundEnd) DoAnything();
        }
        Log::Info(fmt::format("The monkey has tapped {} things in {}", taps.size(), fmt::join(scenesSeen, " ")));
    } catch (const Error& error) {
        throw Error(fmt::format("{}\nThe open scenes are{}. The last actions were:\n{}", error.what(), OpenScenes(),
                                fmt::join(lastActions, "\n")));
    }

private:
    void DoAnything() {
        struct Action {
            int weight;
            void (Monkey::*act)();
        };
        // The other weights add up to 151. In a fight, a round that seeks battles adds 360, 288
        // and 4 for the last three actions, another round 90, 72 and 1. Outside of a fight all
        // three are 0, and an action of weight 0 can't be drawn.
        int battle = !IsFighting() ? 0 : seeksBattles ? 24 : 6;
        const Action actions[] = {
            {90, &Monkey::TapSomething},
            {12, &Monkey::TapInAHurry},
            {8, &Monkey::TapAnywhere},
            {14, &Monkey::Drag},
            {12, &Monkey::PressKey},
            {6, &Monkey::ActDuringTouch},
            {4, &Monkey::Leave},
            {2, &Monkey::ChangeClock},
            {2, &Monkey::Restart},
            {1, &Monkey::SwitchTimeServer},
            {battle * 15, &Monkey::Fight},
            {battle * 12, &Monkey::KillEnemies},
            {battle / 6, &Monkey::KillHero},
        };
        int lot = 0;
        for (auto& action : actions) lot += action.weight;
        lot = chance.Range(0, lot);
        // Walks along the weights until the lot is used up. A lot of 95 leaves 5 after
        // TapSomething and falls below 0 at TapInAHurry, which is taken. The lot is less than the
        // sum, so the walk ends within the array.
        auto* action = actions;
        while ((lot -= action->weight) >= 0) ++action;
        (this->*action->act)();
        LookAround(Any({0., 0., 0.1, 0.2, 0.4, 0.4, 0.6, 1.2}));
    }

    /// Finds the way back to the menu by tapping only; in a battle, also by fighting.
    void GoHome() {
        Note("# goes back to the menu");
        // The half second after each attempt gives a screen time to close before the next one.
        // Ways out weigh ten times as much as other targets, but the others stay possible, in case
        // only they lead on.
        for (double timeout = script.Played() + homeTimeoutSeconds; !IsAtHome(); LookAround(0.5)) {
            if (script.Played() > timeout) throw Error("there is no way back to the menu");
            if (IsFighting() && OneIn(2))
                Fight();
            else if (auto target = PickTarget(chance, [](auto& button) { return IsWayOut(button) ? 10 : 1; }))
                Tap(*target);
            else
                TapAnywhere();
        }
    }

    void LookAround(double seconds) {
        if (seconds > 0) script.Frames(seconds);
        if (OneIn(8)) Engine::Screen().DrawFrame();
        for (auto& scene : Engine::Scenes().All())
            if (scene->IsShown()) scenesSeen.insert(scene->Name());
        // Checking after each action finds an error while the action that caused it is still among
        // the last ones.
        watch.Check(script);
    }

    // ---- actions

    void TapSomething() {
        if (auto target = PickObject()) Tap(*target);
    }
    void TapAnywhere() { Do({"tap", Words(Anywhere())}); }

    /// Taps several times, faster than any screen opens or closes: on the same object, or on one that has just
    /// appeared.
    void TapInAHurry() {
        auto target = PickObject();
        // Two to four taps, as the upper bound of Range is exclusive. The loop also ends when
        // PickObject finds nothing more. These taps don't count in `taps`.
        for (int left = chance.Range(2, 5); target && left > 0; --left) {
            Note("# a tap of two frames on " + target->path);
            FingerDown(target->place);
            FingerUp();
            if (OneIn(2)) target = PickObject();
        }
    }

    void Drag() {
        auto from = OneIn(2) ? PickObject() : std::nullopt, to = OneIn(2) ? PickObject() : std::nullopt;
        Do({"drag", Words(from ? from->place : Anywhere()), Words(to ? to->place : Anywhere()),
            Any({"0.05", "0.2", "0.5"}), Any({"0", "0", "0.7"})},
           from ? from->path : "");
    }

    void PressKey() { Do({"hold", AnyKey(), Any({"0", "0", "0.1", "0.6"})}); }

    /// Does something else while the finger is down, or in the frame in which it is lifted.
    void ActDuringTouch() {
        auto target = PickObject();
        if (!target) return;
        Note("# puts a finger on " + target->path);
        FingerDown(target->place);
        if (OneIn(2)) {
            std::string key = AnyKey();
            Note("# lifts it together with the key " + key);
            // The key is down for one frame while the finger still rests. Then FingerUp lifts the
            // finger in the same frame in which the key is let go.
            Engine::Input().Hold(key);
            script.Frames(0);
            Engine::Input().Let(key);
        } else {
            OneIn(2) ? PressKey() : Leave();
            script.Frames(Any({0., 0.3, 0.8}));
        }
        FingerUp();
    }

    void Leave() {
        Do({"leave"});
        Do({"wait", Any({"0", "0.5"})});
        Do({"return"});
    }

    void ChangeClock() { Do({"away", Any({"0.1", "1", "5", "13", "24", "24", "49", "170", "1000", "-0.5", "-30"})}); }

    void Restart() {
        // Half of the restarts come without leaving first. The comparison below is also skipped
        // while the game is still starting, as there are no resources to read yet.
        if (OneIn(2) || !HasStarted()) return Do({"restart"});
        Do({"leave"});
        // A copy, because the restart replaces the player's state; `now` is fetched afresh
        // afterwards. Having more than before is fine, so only a loss throws.
        auto before = *Runtime::PlayerState().resources;
        Do({"restart"});
        // One frame per turn, so the game has 3600 frames to start.
        for (int frames = 0; !HasStarted(); ++frames, script.Frames(0))
            if (frames > 3600) throw Error("the game doesn't start again");
        auto& now = *Runtime::PlayerState().resources;
        if (now.coins < before.coins || now.gems < before.gems || now.keys < before.keys)
            throw Error("after the restart, the player has fewer coins, gems or keys than before");
    }

    void SwitchTimeServer() { Do({"timeserver", Any({"on", "on", "off"})}); }

    void Fight() { Do({"fight", Any({"1", "3", "8"}), "until", "popup"}); }

    /// Kills all enemies at any moment, so that the test gets through many sections and battles.
    void KillEnemies() {
        Note("# kills all enemies");
        DebugBattleCommands::KillAllOnSection();
        if (OneIn(60)) KillHero();
    }
    void KillHero() {
        Note("# kills the hero");
        if (auto* hero = VisibleHero(); hero && !hero->isDie) hero->Die();
    }

    // ---- input

    /// Prefers objects that were tapped least. While `seeksBattles` is true, prefers what starts a battle, and doesn't
    /// leave it.
    std::optional<Target> PickObject() {
        return PickTarget(chance, [this](const Object& button) {
            auto tapped = taps.find(button.Path());
            // An object never tapped weighs 1, after one tap 0.5 and after five 0.1, so it becomes
            // rare but never impossible. The names below override this however often they were
            // tapped.
            float freshness = tapped == taps.end() ? 1 : 0.5f / float(tapped->second);
            if (seeksBattles && button.name == "Leave") return 0.f;
            if (seeksBattles && (button.name == "Play" || button.name == "WorldTab")) return 5.f;
            return freshness;
        });
    }

    void Tap(const Target& target) {
        ++taps[target.path];
        Do({"tap", Words(target.place)}, target.path);
    }
    void FingerDown(glm::vec2 place) {
        Engine::Input().Move(place);
        Engine::Input().Press();
        script.Frames(0);
    }
    void FingerUp() {
        Engine::Input().Release();
        script.Frames(0);
    }

    void Do(const Script::Words& words, const std::string& remark = "") {
        // Noted before it is done, so an action that throws is the last one in the list.
        Note(fmt::format("{}{}{}", fmt::join(words, " "), remark.empty() ? "" : "  # ", remark));
        script.Do(words);
    }
    void Note(const std::string& action) {
        lastActions.push_back(fmt::format("{:8.2f} s {}: {}", script.Played(), OpenScenes(), action));
        if (lastActions.size() > loggedActions) lastActions.pop_front();
    }
    static std::string Words(glm::vec2 place) { return fmt::format("{:.4f},{:.4f}", place.x, place.y); }

    // ---- random choices

    bool OneIn(int count) { return chance.Range(0, count) == 0; }
    template <class T>
    T Any(std::initializer_list<T> choices) {
        // Range excludes its upper bound, so the index stays within the list, which must not be
        // empty. A repeated entry is more likely: "on", "on", "off" gives "on" two times out of
        // three.
        return choices.begin()[chance.Range(0, int(choices.size()))];
    }
    const char* Any(std::initializer_list<const char*> choices) { return Any<const char*>(choices); }
    const char* AnyKey() {
        return Any(
            {"Escape", "Escape", "Return", "Return", "Space", "P", "Left", "Right", "Up", "Down", "1", "2", "3"});
    }
    glm::vec2 Anywhere() { return {chance.Part(), chance.Part()}; }

    Script& script;
    Random chance;  // separate from the game's Random, which is reset when the game restarts
    Watch watch;
    bool seeksBattles = false;
    // Counted by path and not by object, so the counts outlast scenes that close and restarts of
    // the game.
    std::map<std::string, int> taps;
    std::set<std::string> scenesSeen;
    std::deque<std::string> lastActions;
};

}  // namespace

void AddMonkeyCommand() {
    Script::Add("monkey", [](Script& script, auto& words) { Monkey(script).Play(Script::Number(words.at(0))); });
}
