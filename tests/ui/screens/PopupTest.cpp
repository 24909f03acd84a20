/*
 * Plays the game up to its Main scene and checks who gets key presses, when the clock stops and
 * how a popup may close. The popups are opened through GameSceneManager, while keys and waits go
 * in as Play scripts, so a check holds only at the moment its waits lead to. Answers given to the
 * load-save popup collect in one vector, which shows both what was answered and how often.
 */
#include "ui/screens/popups/Popup.h"

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/ui/Ui.h"
#include "game/PlayedGame.h"
#include "state/currencies/ResourceSettings.h"

class PopupTest : public PlayedGame {
protected:
    PopupTest() { Play("expect scene Main within 5\nwait 0.5"); }
    void Ask() {
        GameSceneManager::OpenLoadSavePopup([this](bool resume) { answers.push_back(resume); });
        Play("wait 0.4");
    }
    std::vector<bool> answers;
};

TEST_F(PopupTest, KeysReachOnlyTheTopPopupAndNothingWhileInputIsBlocked) {
    float energy = Runtime::ResourceSettings().energy->Value();
    Ask();
    Play("hold Escape 0\nwait 0.3");
    EXPECT_THAT(answers, testing::IsEmpty()) << "Escape gives nothing up";

    // Refuses all input for one key press. The old filter has to return before the next step, or
    // no key could reach the pause popup.
    auto accepts = std::exchange(Engine::Ui().pointer.accepts, [](auto&) { return false; });
    Play("hold Return 0\nwait 0.3");
    Engine::Ui().pointer.accepts = accepts;
    EXPECT_THAT(answers, testing::IsEmpty());

    std::string command;
    GameSceneManager::ShowPause([&](auto& given) { command = given; });
    Play("wait 0.4\nhold Return 0\nhold Return 0\nwait 0.3");
    EXPECT_EQ(command, "play");
    EXPECT_THAT(answers, testing::IsEmpty()) << "also a popup that is closing takes the keys";

    Play("hold Space 0\nwait 0.3");
    EXPECT_THAT(answers, testing::ElementsAre(true));
    EXPECT_EQ(Runtime::ResourceSettings().energy->Value(), energy) << "Play lay under them";
    // The presses come 0.4 seconds after one another and spend nothing. With the further 0.5
    // below, the gap grows to 0.9 seconds, and the next Return starts a battle.
    for (int i = 0; i < 5; ++i) Play("hold Return 0.1\nwait 0.4");
    EXPECT_EQ(Runtime::ResourceSettings().energy->Value(), energy) << "he still hammers at them";
    Play("wait 0.5\nhold Return 0");
    EXPECT_LT(Runtime::ResourceSettings().energy->Value(), energy);
}

TEST_F(PopupTest, NoBattleOpensWithItsClockStopped) {
    Ask();
    EXPECT_EQ(Engine::Time().scale, 0);
    Play("open TwoSections");
    EXPECT_EQ(Engine::Time().scale, 1);
    EXPECT_FALSE(Popup::Top());
}

TEST_F(PopupTest, TheClockStandsUntilAllAreClosedThatStopIt) {
    auto closeTop = [this] {
        Popup::Top()->Close();
        Play("wait 0.4");
    };
    // This popup leaves the clock running. The two opened over it stop it, so closing one still
    // leaves 0, and closing the second gives 1 though this one remains open.
    GameSceneManager::OpenHardModeInfoPopup({});
    EXPECT_EQ(Engine::Time().scale, 1);
    Ask();
    GameSceneManager::OpenSettingsPopup();
    closeTop();
    EXPECT_EQ(Engine::Time().scale, 0);
    closeTop();
    EXPECT_EQ(Engine::Time().scale, 1);
}

TEST_F(PopupTest, AKeptPopupOpensAgainAndMayCloseInItsOwnWay) {
    GameSceneManager::OpenMigrateConfigPopup([] {});
    Play("wait 0.4");
    Ref<Popup> popup = Popup::Top();
    popup->Close([] { ADD_FAILURE() << "this closing was overtaken"; });
    Play("wait 0.1");
    // Switching the object off in mid-closing drops that closing together with its callback;
    // switching it on opens the popup anew, up to full opacity.
    popup->Owner().SetActive(false);
    EXPECT_FALSE(Popup::Top());
    popup->Owner().SetActive(true);
    Play("wait 0.5");
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->Owner().Find<FadeGroup>()->opacity, 1);

    int closed = 0;
    // The button's animation takes 1 second, so the popup still exists after 0.8 and is gone after
    // 1.1. The plain Close that follows neither shortens this nor adds a second call.
    popup->CloseAfter(ScaleTo(*popup->mainButton, 0, 1), [&] { ++closed; });
    popup->Close([&] { ++closed; });
    Play("wait 0.8");
    EXPECT_TRUE(popup);
    Play("wait 0.3");
    EXPECT_FALSE(popup);
    EXPECT_EQ(closed, 1);
}
