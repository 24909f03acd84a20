/*
 * Starts a single road scene in its own engine and plays the host that the road reports to:
 * results go to ends, and haptic knocks to knocks, one letter for each kind. Open only loads the
 * scene, and the first frame is left to the test.
 */
#pragma once

#include "app/Game.h"
#include "engine/script/Script.h"
#include "minigame/road/Run.h"
#include "minigame/squad/OneSoliderView.h"
#include "minigame/squad/PartyView.h"
#include "support/PlayersDevice.h"
#include "support/Roads.h"
#include "support/TestEngine.h"

namespace Road = RozizuzuZizizod;

/// A squad road without the rest of the game. Before the first frame, a test can change its nodes.
class RoadFixture : public testing::Test {
protected:
    RoadFixture() { RegisterGame(Engine::Types()); }
    // The callbacks from Open capture this fixture, so the static run data must let go of them
    // before it dies.
    ~RoadFixture() override { Road::GameService::RunData = {}; }

    RozizuzuZizizodRunResultData Open(int scene = 0, bool withMedia = true) {
        // Unloads the previous road first, so that opening twice in a test leaves one road.
        Engine::Scenes().UnloadAllButKept();
        return Road::Run::With(
            {.Events = {[this](bool isWin) { ends.push_back(isWin); }},
             .HapticImplementation = {[this] { knocks += 'l'; }, [this] { knocks += 's'; }, [this] { knocks += 'H'; }},
             .MediaSettings = {withMedia, withMedia},
             .SceneNum = scene});
    }
    void Play(std::string_view script) { Script(script, "script").Run(test.engine); }
    /// Sends the squad to a node. Returns how many seconds that took.
    float Go(std::string_view node) {
        Play(TapOnNode(node));
        float seconds = 0.1f;
        // Gives up after about 9 seconds, so a squad that never arrives shows up as a long time
        // instead of an endless loop.
        for (; IsSquadBusy() && seconds < 9; seconds += 0.05f) test.engine.Frame(0.05f);
        return seconds;
    }

    static Road::GameService& Game() { return *Road::GameService::Instance; }
    static Road::StickmansParty& Ours() { return *Game().Player; }
    static Road::StickmansParty& SquadOn(std::string_view node) {
        return *NodeCalled(node).Owner().FindInChildren<Road::StickmansParty>();
    }

    // Declared before the engine, which is built from its options and must be destroyed first.
    PlayersDevice device;
    TestEngine test{device.Options().engine};
    std::vector<bool> ends;
    std::string knocks;
};
