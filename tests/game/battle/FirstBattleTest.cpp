/*
 * Plays the first battle of a new player and checks when its three hints come and go, and that a
 * later battle has none. GoOn moves the hero from section to section without a fight, since the
 * hints depend on where he is and what the thumb does. The drags and waits add up to the times
 * that the hints need, so their order and length matter.
 */
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "game/PlayedGame.h"
#include "state/records/PlayerState.h"
#include "state/saving/BattleStateModel.h"
#include "tutorial/BattleTutorial.h"

namespace {

class FirstBattleTest : public PlayedGame {
protected:
    // A hint that is fading counts as shown while its opacity is above one half.
    static bool Shows(const char* name) {
        auto& hint = *Engine::Scenes().FindFirst<BattleTutorial>()->Owner().FindChild(name);
        return hint.IsActive() && hint.FindInChildren<FadeGroup>()->opacity > 0.5f;
    }
    static int Lessons() {
        return int(std::ranges::count_if(CurrentMap().GetAllSectionData(),
                                         [](auto& section) { return section.onboardingMetadata.isOnboarding; }));
    }
    // Places the hero 8 units before the centre of the next section and then runs what walking
    // through the wall would have started. There must be a next section.
    void GoOn() {
        CurrentMap().Player()->Owner().SetPosition(CurrentMap().GetNextSectionData()->bounds.centre -
                                                   glm::vec3(0, 0, 8));
        CurrentMap().GetCurrentSectionData()->sectionWall->DoAfterWalkThroughWalls();
        Play("wait 0.1");
    }
};

}  // namespace

TEST_F(FirstBattleTest, ThreeHintsComeAndGoAndNeverAgain) {
    Play("expect scene Main within 5");
    Runtime::PlayerState().onboardingData.isOnboardingPassed = false;
    Play("open world_1\nwait 0.8");
    // Keeps him alive through the long waits, in which enemies may strike him.
    CurrentMap().Player()->hp.SyncValue(10000);
    EXPECT_EQ(Lessons(), 3);
    // 1.4 seconds of running aren't enough to end the hint, but 0.7 more make 2.1, which are.
    Play("drag 0.5,0.2 0.4,0.2 1.4\nwait 0.5");
    EXPECT_TRUE(Shows("DragToRun"));
    Play("drag 0.5,0.2 0.6,0.2 0.7\nwait 0.4");
    EXPECT_FALSE(Shows("DragToRun")) << "his two tries add up";

    GoOn();
    EXPECT_TRUE(Shows("ReleaseToHit"));
    Play("wait 1.4");
    EXPECT_FALSE(Shows("ReleaseToHit"));

    GoOn();
    EXPECT_FALSE(Shows("AbilityHint")) << "it isn't there yet";
    Play("wait 2");
    EXPECT_TRUE(Shows("AbilityHint"));
    Play("wait 3.6");
    EXPECT_FALSE(Shows("AbilityHint"));

    // Without this the unfinished battle would be resumed instead of begun anew.
    BattleStateModel().ResetSave();
    Play("open world_1\nwait 0.3");
    EXPECT_EQ(Lessons(), 0);
    EXPECT_FALSE(Engine::Scenes().FindFirst<BattleTutorial>());
}
