/*
 * Plays the menu's tutorials through scripted taps and checks which lesson leads, whether the
 * guide is shown and whether input is blocked. The fixture starts the game; a test then calls
 * Open, with or without player records, and drives the menu with Play. What a test expects is read
 * back from the TutorialService, the player's state and the reported events. Several tests also
 * change balance data, gear or triggers by code, then open Main so that the menu meets the new
 * state.
 */
#include <fmt/format.h>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/time/TimeUtils.h"
#include "engine/world/Template.h"
#include "meta/triggers/TriggersModule.h"
#include "settings/balance/BalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "support/Reports.h"
#include "tutorial/TutorialBalanceCheck.h"
#include "tutorial/TutorialExecutor.h"
#include "tutorial/TutorialInterruptionSource.h"
#include "tutorial/actions/MarkerPlacers.h"
#include "tutorial/actions/StepActions.h"
#include "tutorial/view/TutorialView.h"
#include "ui/screens/heroes/cards/HeroPreviewCard.h"
#include "ui/screens/menu/PlayedMenu.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

namespace {

/// A player who has left his first battle without a reward. To test the guide with real battles,
/// see bench/menu/GuideBench.cpp.
class GuideTest : public PlayedMenu {
protected:
    /// The records of a player who needs no more lessons.
    static constexpr const char* taught =
        R"("statisticData": {"startCompanyCount": 7, "keyChestOpenedCount": 2},
           "heroes": {"finn": {"name": "finn", "level": 2, "rating": 1}, "mira": {"name": "mira", "rating": 1}})";

    // The flag is set before Start, so the game already finds it when it comes up.
    GuideTest() {
        device->isGuided = true;
        Start();
    }

    // The model is dereferenced without a check, so the id must be that of an existing tutorial.
    static TutorialModel& Tutorial(const char* id) { return *TutorialService::Find()->FindModel(id); }
    static bool IsShown() { return Named("GuideContent").IsActive(); }
    // One receiver in the input module's list is enough to count as blocked; an empty list means
    // that taps go through.
    static bool IsBlocked() { return !CustomStandaloneInputModule::Current().RecieverList().empty(); }
    /// The tutorial that is active now, and its step, for example "keyChest 0".
    static std::string Leader() {
        // The first leading model wins, and its id is joined with the number of its current step.
        // With no leading model the result is an empty string, which tests use to say that no
        // lesson is running.
        for (auto& model : TutorialService::Find()->TutorialModels())
            if (model->IsLeading()) return fmt::format("{} {}", model->id, model->CurrentStep.Value());
        return "";
    }
    // Open gets no records here, so what the player has after it must come from what the game kept
    // when he left.
    void CloseAndStartAgain() {
        Play("leave");
        Start();
        Open();
    }
    /// Opens the menu as after a battle in which the player has passed the third section.
    void ComeHomeFromABattle() {
        // Both changes are made before "open Main", so that the menu finds them when it opens. The
        // keys are set to 5, not raised by 5, so keys left from before don't add up.
        ++State().statisticData->startCompanyCount;
        Runtime::ResourceSettings().keys->SetValue(5);
        Play("open Main");
    }
};

}  // namespace

TEST_F(GuideTest, ANewPlayerIsLedThroughAllThatTheMenuHas) {
    Open();
    // "follow 0" leaves the lesson at its first step. The taps on Play, Feats and HeroesTab then
    // all fall outside the guide's hole, and the half second gives a wrongly opened page time to
    // appear.
    Play("follow 0\ntap Play\ntap Feats\ntap HeroesTab\nwait 0.5");
    EXPECT_EQ(Leader(), "keyChest 0") << "taps beside the hole do nothing";
    EXPECT_FALSE(Popup::Top() || Named("HeroesPage").IsActive());
    EXPECT_EQ(Says("GuideLine"), "Your keys fit. Open it!");
    Play("follow");
    // One "follow" carries the player through two lessons, keyChest and dressGear, and must stop
    // there: raiseHero has to wait until he comes home from a battle.
    EXPECT_TRUE(Tutorial("keyChest").IsDone.Value());
    EXPECT_TRUE(Tutorial("dressGear").IsDone.Value()) << "he wears what the chest has brought";
    EXPECT_FALSE(Tutorial("raiseHero").IsDone.Value());
    EXPECT_FALSE(Runtime::InBattleNow());
    EXPECT_TRUE(Named("ShopClosed").IsActiveSelf());
    // The shop is still closed at this point, so a tap on the energy counter must not lead there
    // either.
    Play("tap WorldTab\nwait 0.5\ntap Menu/Energy\nwait 0.5\nexpect no object ShopPage");
    EXPECT_THAT(Reported("tutorial_action", "tutor_id"), testing::Contains("keyChest"));
    EXPECT_THAT(Reported("item_get", "source"), testing::Contains("chest"));

    // The order of this list is the order in which the lessons must come, one for each return from
    // a battle.
    std::vector<const char*> lessons = {"raiseHero", "shopGift", "upgradeGear", "fuseGear"};
    for (std::size_t i = 0; i < lessons.size(); ++i) {
        ComeHomeFromABattle();
        Play("follow");
        EXPECT_TRUE(Tutorial(lessons[i]).IsDone.Value()) << lessons[i];
        // The condition keeps the look at the following lesson inside the list; on the last pass,
        // with i = 3, there is none.
        if (i + 1 < lessons.size()) EXPECT_FALSE(Tutorial(lessons[i + 1]).IsDone.Value()) << "only one after a battle";
        if (i == 0) Play("tap WorldTab\nwait 0.5\ntap KeyChest\nfollow");  // he opens the second chest by himself
    }
    EXPECT_EQ(State().heroes.At("finn").level, 2);
    // One chest was opened under the guide in keyChest, the other by the player after the
    // raiseHero lesson, which makes 2.
    EXPECT_EQ(State().statisticData->keyChestOpenedCount, 2);
    EXPECT_FALSE(Named("ShopClosed").IsActiveSelf());
    EXPECT_EQ(State().shopData->purchasedOneTimePerDay.size(), 1u) << "the gift";
    EXPECT_EQ(State().statisticData->gearUpgradeCount, 1);
    EXPECT_EQ(State().statisticData->gearFuseCount, 1);
    EXPECT_FALSE(IsShown() || IsBlocked());
}

// A lesson broken off by a restart is kept, but its step is not: dressGear falls back from step 1
// to step 0 and can then be followed to its end.
TEST_F(GuideTest, AfterARestartItGoesOnWithTheLesson) {
    Open();
    Play("follow 2");
    // This must hold before the restart, or the fall back to step 0 below would prove nothing, so
    // the test ends here if it fails.
    ASSERT_EQ(Leader(), "dressGear 1");
    CloseAndStartAgain();
    EXPECT_EQ(Leader(), "dressGear 0");
    Play("follow");
    EXPECT_TRUE(Tutorial("dressGear").IsDone.Value());
}

TEST_F(GuideTest, WhoHasTakenTheGiftIsNotSentToIt) {
    // These records match the moment before shopGift in the first test: two chests opened and finn
    // at level 2. The next return from a battle would therefore bring that lesson, had the gift
    // not been taken.
    Open(
        R"("statisticData": {"startCompanyCount": 1, "keyChestOpenedCount": 2, "sessionId": 3}, "resources": {"keys": 0},
            "heroes": {"finn": {"name": "finn", "level": 2, "rating": 1}, "mira": {"name": "mira", "level": 1, "rating": 1}})");
    Play("tap ShopTab\nwait 1");
    // The marker is looked up only after the shop had a second to open. Its centre is used as a
    // screen position, so the tap goes straight to the gift, without the guide.
    glm::vec2 gift = TutorialService::Find()->FindMarker("shopGift")->GetRect().Centre();
    Play(fmt::format("tap {},{}\nwait 1\nfollow", gift.x, gift.y));
    ASSERT_EQ(State().shopData->purchasedOneTimePerDay.size(), 1u);
    ComeHomeFromABattle();
    Play("wait 2");
    EXPECT_EQ(Leader(), "");
}

TEST_F(GuideTest, APopupHidesTheTutorialWhichThenReturns) {
    Open();
    Play("follow 0");
    GameSceneManager::OpenStageRewardsPopup();
    Play("wait 0.5");
    // While the popup is open the guide must both vanish and free the input, or the popup's own
    // Close button could not be tapped.
    EXPECT_FALSE(IsShown() || IsBlocked());
    Play("tap StageRewards/Close\nwait 1.5");
    EXPECT_TRUE(IsShown() && IsBlocked());
    EXPECT_TRUE(Named("GuideWords").IsActive());
}

// A step whose marker can't be found must not lock the player out, and a step that is still
// waiting must not outlive its tutorial.
TEST_F(GuideTest, AMissingMarkerBlocksNoInput) {
    Open();
    Play("follow 0");
    auto& chest = Named("KeyChest");
    chest.SetActive(false);
    // With the chest inactive the step has nothing to point at, so its words go away and the input
    // becomes free again.
    Play("wait 0.6");
    EXPECT_FALSE(IsBlocked() || Named("GuideWords").IsActive());

    Play("open Main");  // the waiting times of the tutorial's step begin, and must end with the tutorial
    // The chest is looked up by name again, because the reference above was taken in the menu as
    // it was before "open Main".
    Named("KeyChest").SetActive(false);
    test->Frames(3);
    // The tutorial is ended from outside while its step still waits for the hidden chest. If that
    // wait went on, the chest's return two frames later would bring the guide back.
    Tutorial("keyChest").IsDone.SetValue(true);
    test->Frames(2);
    Named("KeyChest").SetActive(true);
    Play("wait 1");
    EXPECT_FALSE(IsShown() || IsBlocked());
    Play("open Main\nwait 1");
    EXPECT_FALSE(IsShown() || IsBlocked()) << "it still has its flag, but is done";
}

TEST_F(GuideTest, AnAdvancedPlayerOrOneWithTheFlagOffSeesNoTutorial) {
    Open(R"("statisticData": {"startCompanyCount": 40, "keyChestOpenedCount": 20, "gearFuseCount": 2},
            "heroes": {"finn": {"name": "finn", "level": 9, "rating": 2}, "mira": {"name": "mira", "level": 1, "rating": 1}},
            "equipmentData": {"list": [{"id": "1", "name": "IronRing", "kind": "gear", "owner": "finn", "level": 4,
                                        "gearSlotName": "RingLeft"}]})");
    // None of these lessons was followed here, so each model must have found from the records
    // alone that the player no longer needs it.
    for (auto& model : TutorialService::Find()->TutorialModels()) EXPECT_TRUE(model->IsDone.Value()) << model->id;
    Play("wait 1.5");
    EXPECT_FALSE(IsShown() || IsBlocked());

    // The guide flag is not set again after StartAnew. A player without records then sees no
    // guide, and the shop is not closed to him either.
    StartAnew();
    Open();
    Play("wait 1.5");
    EXPECT_FALSE(IsShown() || IsBlocked() || Named("ShopClosed").IsActiveSelf());
}

// The lesson about energy can be repeated: the second pass must lead and end just like the first,
// though noEnergy was already followed once.
TEST_F(GuideTest, RunningOutOfEnergyPointsAtTheCounterEachTime) {
    Open(taught);
    for (int time = 0; time < 2; ++time) {
        // The trigger is reported before Main opens, so it has to be remembered until the menu can
        // show the lesson.
        GameServices::Instance().triggersModule->ReportExternalTrigger("notEnoughEnergy");
        Play("open Main\nfollow 0");
        EXPECT_EQ(Leader(), "noEnergy 0");
        Play("follow\nexpect object ShopPage");
        EXPECT_EQ(Leader(), "");
    }
}

TEST_F(GuideTest, TheListScrollsToAPieceBelowItsEdge) {
    Open(R"("statisticData": {"startCompanyCount": 7, "keyChestOpenedCount": 2},
            "heroes": {"finn": {"name": "finn", "level": 2, "rating": 1}, "mira": {"name": "mira", "rating": 1}},
            "equipmentData": {"list": [{"id": "1", "name": "IronRing", "kind": "gear", "owner": "finn", "level": 1,
                                        "gearSlotName": "RingLeft"}]})");
    Play("tap GearTab\nwait 0.5");
    // The list is looked up at each call instead of being kept, since the menu is opened again
    // before the last checks.
    auto list = [] { return Named("GearList").Find<ScrollView>(); };
    // Five pieces make a row, and a row is 206 high. A viewport of 700 gives 700 / 206 = 3.4,
    // rounded up to 4 rows and so 20 fillers; rounding up counts a row that is only partly
    // visible.
    int fillers =
        5 * int(std::ceil(list()->viewport->Size().y / 206));  // enough pieces of gear to fill the visible rows
    Play("tap WorldTab\nwait 0.5");
    auto all = Runtime::EquipData().Gear();
    auto add = [&](const char* id, GearQuality quality) {
        all.push_back(std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(id), quality, 1));
    };
    for (int i = 0; i < fillers; ++i) add("IronRing", GearQuality::Great);
    // The socks are Common and the fillers Great, so the test relies on the list putting the
    // better pieces first and the socks below the visible rows.
    for (int i = 0; i < 11; ++i) add("WoolSocks", GearQuality::Common);
    Runtime::EquipData().SetGear(all);
    // Coins and sock receipts are there to pay for the upgrade that the lesson asks for.
    Runtime::ResourceSettings().coins->SetValue(1000);
    Runtime::ResourceSettings().Receipts(GearType::Socks).SetValue(9);

    Play("open Main\nfollow 1\nwait 0.5");
    ASSERT_EQ(Leader(), "upgradeGear 1");
    // The content must have moved by more than one row of 206, which shows that the list scrolled
    // to the piece by itself.
    EXPECT_GT(list()->content->Position().y, 206);
    Play("follow 2");
    EXPECT_EQ(State().statisticData->gearUpgradeCount, 1);
}

TEST_F(GuideTest, AStepSelectsTheFirstHerosCardAndPointsAtThatOfItsTrigger) {
    Open(taught);
    // The reference reaches into the live balance data, so the changes below apply to noEnergy
    // itself. They are made before the menu is opened.
    auto& step =
        GameServices::Instance().balanceData->allTutorialsBalanceData.tutorialsBalanceData["noEnergy"].allSteps[0];
    step.dynamicMarkId = true;
    // The placeholder is filled from the trigger's data: "mira" turns "card_{0}" into "card_mira",
    // the id given to the second card below.
    step.doneTrigger.uiMarkId = step.viewBalanceData.uiMarkId = "card_{0}";
    Play("open MainWithCards\nwait 0.3\ntap HeroesTab\nwait 0.3");
    auto& grid = Named("HeroCards");
    std::string selected;
    auto cards = grid.FindAllInChildren<HeroPreviewCard>();
    // Each selection adds a name and a space, so the string records both who was selected and in
    // which order.
    for (auto* card : cards) card->OnHeroSelect.Subscribe([&](auto& hero) { selected += hero + " "; });
    cards.at(1)->Owner().Add<UIMarker>().Id = "card_mira";
    auto& executor = grid.Add<TutorialExecutor>();
    executor.TargetTutorialId = "noEnergy";
    // The action is a component added to the grid and is captured by reference, so the callback
    // works only while the grid exists.
    executor.ExecuteAction.Subscribe([&action = grid.Add<SelectFirstHero>()] { action.Execute(); });
    auto& placer = grid.Add<UIMarkerToFirstChild>();
    placer.Id = "firstCard";
    placer.Execute();
    test->Frames();
    EXPECT_EQ(TutorialService::Find()->FindMarker("firstCard")->Owner().SiblingIndex(), 0);
    EXPECT_EQ(selected, "");

    // The trigger goes straight to the model, because it has to carry the hero's name, which the
    // step needs for its marker.
    Tutorial("noEnergy").OnTrigger("notEnoughEnergy", TriggerData{"mira"});
    Play("follow 1");
    // First the executor's action selects finn, then the followed step taps the marked card and
    // selects mira. Any other order or a repeated selection would change the string.
    EXPECT_EQ(selected, "finn mira ");
    EXPECT_EQ(Leader(), "");
}

TEST_F(GuideTest, PiecesThatHaveNoTilesAreNotMarkedForAFuse) {
    Open(taught);
    EquipData::Gears rings;
    for (int i = 0; i < 3; ++i)
        rings.push_back(
            std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear("IronRing"), GearQuality::Common, 1));
    // The gear page is never opened, so the three alike rings exist as data but have no tiles.
    // Execute must then place no marker.
    Runtime::EquipData().SetGear(rings);
    Named("Menu").Add<UIMarkersToFuseableGearItems>().Execute();
    EXPECT_EQ(TutorialService::Find()->FindMarker("fuseTarget0"), nullptr);
}

TEST_F(GuideTest, TheBalancesTutorialsAreSoundAndEveryPopupInterruptsThem) {
    Open();
    auto& balance = *GameServices::Instance().balanceData;
    for (auto& [id, tutorial] : balance.allTutorialsBalanceData.tutorialsBalanceData) {
        EXPECT_THAT(TutorialBalanceCheck::FaultsOf(id, tutorial, balance.economyBalanceData), testing::IsEmpty());
        // Only a tutorial that forces a context check needs a context; for the others the first
        // half of the condition is enough.
        EXPECT_TRUE(!tutorial.forceContextCheck || TutorialService::Find()->FindContext(id)) << id;
        // Starts empty for each tutorial, so a first step is never compared with the last step of
        // another tutorial.
        std::string before;
        for (auto& [key, step] : tutorial.allSteps) {
            auto& trigger = step.doneTrigger.trigger;
            // Two neighbouring steps may not wait for the same trigger, but steps without a
            // trigger may follow each other. If steps 1 and 2 both waited for "x", the message
            // would name 1 and 2.
            EXPECT_TRUE(trigger.empty() || trigger != before)
                << id << ": a single \"" << trigger << "\" would end the steps " << key - 1 << " and " << key;
            before = trigger;
        }
    }
    // The popups are searched in the scene templates themselves, so a new scene is covered without
    // being listed here.
    for (auto& name : Engine::Assets().NamesOf("Scene"))
        for (auto* popup : LoadAsset<SceneTemplate>(name)->Root().FindAllInChildren<Popup>(Object::Look::All))
            EXPECT_TRUE(popup->Owner().Find<TutorialInterruptionSource>())
                << name << " needs a TutorialInterruptionSource beside its Popup";
}
