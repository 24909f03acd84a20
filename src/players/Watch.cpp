#include "players/Watch.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "core/Runtime.h"
#include "debug/battle/TestersHero.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/LogLines.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "players/Targets.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

static constexpr double secondsToPass = 10;

/// Errors in the log that are the game's correct reaction to something that a player may do.
static bool IsExpected(std::string_view error) {
    static constexpr std::string_view expected[] = {
        "Unexpected task handler for scene",  // the player has opened a popup that the menu's queue holds, too
        ": PaymentDeclined",                  // the player has spent all the money in the test store
    };
    return std::ranges::any_of(expected, [&](auto words) { return error.find(words) != error.npos; });
}

static std::string NegativeAmount() {
    if (!Runtime::IsCreated() || !Runtime::PlayerState().resources) return {};
    auto& state = Runtime::PlayerState();
    auto& has = *state.resources;
    if (std::min({has.coins, has.gems, has.keys, has.energy}) < 0)
        return fmt::format("the player has {} coins, {} gems, {} keys, {} energy", has.coins, has.gems, has.keys,
                           has.energy);
    for (auto& [type, count] : has.receipts)
        if (count < 0) return fmt::format("the player has {} recipes", count);
    for (auto& [name, hero] : state.heroes)
        if (hero.parts < 0) return fmt::format("the player has {} parts of {}", hero.parts, name);
    return {};
}

static bool IsTutorialRunning() {
    auto* tutorials = TutorialService::Find();
    return tutorials && tutorials->anyTutorialPlay();
}

static bool CanTap(const std::function<bool(const Object&)>& isWanted) {
    static Random pickingChance;
    return PickTarget(pickingChance, [&](const Object& object) { return isWanted(object) ? 1 : 0; }).has_value();
}

/// States that are an error unless they pass within `secondsToPass`.
static std::string StuckState() {
    bool stands = Engine::Time().scale == 0;
    if (stands && !Popup::Top()) return "the clock stands still without a popup";
    if (!stands && Popup::Top() && VisibleHero()) return "the battle goes on below " + Popup::Top()->Owner().Path();
    if (!CustomStandaloneInputModule::Current().RecieverList().empty() && !IsTutorialRunning())
        return "input is blocked without a tutorial";
    return {};
}

Watch::Watch() {
    disposables += LogLines().Subscribe([this](LogLevel level, std::string_view text, auto) {
        if (level == LogLevel::Error && firstError.empty() && !IsExpected(text)) firstError = text;
    });
}

void Watch::Check(Script& script) {
    for (double waited = 0; !StuckState().empty(); waited += 0.1) {
        if (waited > secondsToPass) throw Error(StuckState());
        script.Frames(0.1);
    }
    if (!firstError.empty()) throw Error("the log has an error: " + firstError);
    if (!NegativeAmount().empty()) throw Error(NegativeAmount());
}

bool IsAtHome() {
    auto* scene = Engine::Scenes().Active();
    return scene && scene->Name() == "Main" && !Popup::Top() &&
           CanTap([](const Object& object) { return object.name.ends_with("Tab"); });
}

Player* VisibleHero() {
    auto* hero = Runtime::IsCreated() ? TestersHero() : nullptr;
    return hero && hero->Owner().IsActive() ? hero : nullptr;
}
