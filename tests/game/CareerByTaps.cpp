/*
 * Plays scripts of taps through the whole game on a test device with its own development server.
 * The constructor adds the commands skip, walk and finish and starts the game; Play() then runs a
 * script, calls `step` and collects the screens that were shown. Skip() doesn't touch the running
 * game: it leaves a changed save in `nextSave`, and the restart leads to Start(), which writes it
 * to the device. Logged errors gather in `errors`, and ScreensNotMet() tells which screens no
 * script has reached.
 */
#include "game/CareerByTaps.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/data/Document.h"
#include "engine/world/Scenes.h"
#include "support/Roads.h"
#include "support/Saves.h"
#include "ui/widgets/tabs/TabPanel.h"

namespace {

constexpr const char* careersSave = "preferences/PlayerState";

// Merges maps key by key and replaces everything else whole, lists too. {a: {x: 1, y: 2}} changed
// by {a: {x: 5}} becomes {a: {x: 5, y: 2}}.
void ChangeSave(Value& save, const Value& changes) {
    for (auto& [name, value] : changes.AsMap()) {
        auto* held = save.Find(name);
        if (held && held->IsMap() && value.IsMap())
            ChangeSave(*held, value);
        else
            save.Set(name, value);
    }
}

bool IsSceneShown(std::string_view name) {
    auto* scene = Engine::Scenes().Find(name);
    return scene && scene->IsShown();
}

void WalkToNode(Script& script, const Script::Words& words) {
    glm::vec2 place = ArenaView::Current()->ToScreen(NodeCalled(words.at(0)).Owner().Position());
    script.Do({"tap", fmt::format("{},{}", place.x, place.y)});
    // Waits for at most 100 steps of 0.1 and then goes on, even if the squad is still busy.
    for (int tenths = 0; tenths < 100 && IsSquadBusy(); ++tenths) script.Frames(0.1);
}

/// Fights until the battle has ended. If the hero dies, waits until the offer to revive him has expired.
void FinishBattle(Script& script, const Script::Words&) {
    for (int tries = 0; !IsSceneShown("LevelSuccess") && !IsSceneShown("LevelFailed"); ++tries) {
        // Turns a battle without an end into an error after 200 rounds, where the test would
        // otherwise hang.
        if (tries == 200) throw Error("the battle doesn't end");
        script.Do({"fight", "10"});
        script.Frames(0.1);
    }
    script.Frames(4);
    script.Do({"tap", "Anywhere"});
    script.Do({"expect", "scene", "Main", "within", "5"});
}

// Gives an empty list while Main isn't open, so both callers then know of no tabs.
std::vector<TabPanel*> TabsOfTheMenu(Object::Look look) {
    std::vector<TabPanel*> tabs;
    if (auto* menu = Engine::Scenes().Find("Main"))
        for (auto* root : menu->Roots())
            for (auto* tab : root->FindAllInChildren<TabPanel>(look)) tabs.push_back(tab);
    return tabs;
}

}  // namespace

CareerByTaps::CareerByTaps(bool inWindow) {
    // Set before the game starts, so errors during the start are caught as well. It holds `this`,
    // which is why the destructor has to take it away.
    Log::SetListener([this](LogLevel level, std::string_view text) {
        if (level == LogLevel::Error) errors.emplace_back(text);
    });
    Script::Add("skip", [this](Script& script, auto& words) { Skip(script, words); });
    Script::Add("walk", WalkToNode);
    Script::Add("finish", FinishBattle);

    std::filesystem::remove(device.path / careersSave);
    device.isGuided = true;
    options = device.Options();
    development.server.KeepNoRequests();
    options.server = development.server.Address();
    options.engine.window = inWindow;
    options.engine.wallClock = 1'799'668'800'000;  // noon on the Monday when the players in tests/saves/ started
    Start();
}

CareerByTaps::~CareerByTaps() {
    // The game ends first, while the listener and the options are still in place, so errors on the
    // way out are recorded too.
    game.reset();
    StartOptions::SetCurrent({});
    Log::SetListener({});
}

Engine& CareerByTaps::Start() {
    // The old game must be gone before the save is written, or it could still overwrite the file
    // as it ends. `nextSave` is emptied on use, so a later plain restart goes on with what the
    // game saved itself.
    game.reset();
    if (!nextSave.empty()) device.Write(careersSave, std::exchange(nextSave, {}));
    return game.emplace(options).engine;
}

/// Moves the clock to the day of the save, so that the server's copy counts as older.
void CareerByTaps::Skip(Script& script, const Script::Words& words) {
    script.Do({"leave"});
    auto& whose = words.at(1);
    Value save = ParseJson(whose == "own" ? ReadTextFile(device.path / careersSave) : SaveOf(whose), whose);
    // One minute after the later of the two times, so the clock never runs back. With the clock at
    // 1,000,000 and the last session at 4,000,000 it becomes 4,060,000.
    auto now = std::max(Engine::Time().WallClock(), save["economyData"]["lastSessionTime"].AsInteger()) + 60'000;
    Engine::Time().SetWallClock(now);
    save.Find("miscData")->Set("stateTimeStamp", now);
    // Word 0 is the command and word 1 names the save; the words from 2 on are changes, applied in
    // order, so a later one wins.
    for (auto& changes : std::span(words).subspan(2)) ChangeSave(save, ParseYaml(changes, "the changes"));
    nextSave = WriteJson(save);
    script.Do({"restart"});
}

void CareerByTaps::Play(std::string_view text, std::string name) {
    Script script(text, std::move(name));
    script.step = [this, frames = 0](Engine& engine) mutable {
        step(engine);
        // Looks at the first frame and then at every sixth, so a screen that is gone sooner may
        // not be counted as met.
        if (frames++ % 6 == 0) met.merge(Shown());
    };
    // A restart destroys the engine that the script was using, so the script gets the new one from
    // here.
    script.Run(game->engine, [this]() -> Engine& { return Start(); });
}

void CareerByTaps::PlayFile(const std::string& name) {
    Play(ReadTextFile(options.engine.content.back().parent_path() / "careers" / name), name);
}

std::set<std::string> CareerByTaps::Shown() {
    std::set<std::string> shown;
    for (auto& scene : Engine::Scenes().All())
        if (scene->IsShown() && !scene->Name().empty()) shown.insert(scene->Name());
    for (auto* tab : TabsOfTheMenu(Object::Look::Active)) shown.insert(tab->Owner().name);
    return shown;
}

std::set<std::string> CareerByTaps::ScreensNotMet() const {
    std::set<std::string> screens{"Forest_1", "MinigamesResult"};
    // A name has two endings: for "Shop.Scene.yaml" the stem is "Shop.Scene", whose extension is
    // ".Scene", and the stem of that is "Shop".
    for (auto& file : std::filesystem::recursive_directory_iterator(options.engine.content.front() / "screens"))
        if (file.path().stem().extension() == ".Scene") screens.insert(file.path().stem().stem());
    for (auto* tab : TabsOfTheMenu(Object::Look::All)) screens.insert(tab->Owner().name);
    std::erase_if(screens, [&](auto& screen) { return met.contains(screen); });
    return screens;
}
