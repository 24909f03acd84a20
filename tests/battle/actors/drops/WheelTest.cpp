/*
 * Exercises the ability choice that a picked-up wheel opens: which cards are offered, when they
 * appear, what a press gives and what keeps the popup from opening. Offer() fills the pool of a
 * new wheel and lets the hero pick it up. The tests then run time until the cards exist, read them
 * through Titles() or press them through Buttons(), and check the popup state, the time scale and
 * the abilities held. Cards come late, so a test must let time pass between Offer() and a look at
 * the buttons.
 */
#include "battle/actors/drops/DropBattle.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "core/DebugSettings.h"
#include "core/GameServices.h"
#include "engine/ui/Ui.h"
#include "engine/world/World.h"
#include "ui/screens/wheel/AbilityWheel.h"

namespace {

class WheelTest : public DropBattle {
protected:
    // Replaces whatever the wheel had in its pool, so the ids given are the only candidates. An id
    // given twice goes in as two separate objects.
    void Offer(const std::vector<std::string>& ids) {
        auto wheel = std::dynamic_pointer_cast<AbilityNextGen>(Make("Wheel"));
        wheel->abilityChoice.abilitiesPool.clear();
        for (auto& id : ids) wheel->abilityChoice.abilitiesPool.push_back(Make(id));
        Executor().Pickup(wheel);
        test.Frames(5);
    }
    // The answer has three states: open, closed, or no value when the popup isn't loaded. value()
    // throws on the last, so a test that expects false here also requires that the popup is
    // loaded.
    static bool IsOpen() { return PopupManager::IsOpenedPopup("ChooseAbility").value(); }
    static std::vector<AbilitySelectButton*> Buttons() {
        return Engine::Scenes().FindFirst<AbilityWheel>(true)->Owner().FindAllInChildren<AbilitySelectButton>();
    }
    static std::vector<std::string> Titles() {
        std::vector<std::string> titles;
        for (auto* button : Buttons()) titles.push_back(button->Owner().FindDeep("Name")->Find<Text>()->Value());
        return titles;
    }
};

}  // namespace

TEST_F(WheelTest, StopsTheFightOffersWhatIsAllowedAndGivesOnlyTheFirstChoice) {
    std::vector<ChoiceAbilitySelectedData> chosen;
    BattleEvents().ChoiceAbilitySelected.Subscribe([&](auto& choice) { chosen.push_back(choice); });
    Offer({"Venom", "Pierce", "Frost", "Spread", "Ricochet"});
    EXPECT_TRUE(IsOpen());
    EXPECT_FALSE(GameSceneManager::CanOpenPopup("ChooseAbility"));
    EXPECT_EQ(Engine::Time().scale, 0);
    // Time scale is 0 by now, yet the wheel goes on. Its cards appear between 1.4 and 1.8 seconds
    // after Offer() returns.
    test.Seconds(1.4);
    EXPECT_TRUE(Buttons().empty());
    test.Seconds(0.4);
    ASSERT_THAT(Titles(), testing::UnorderedElementsAre("Pierce", "Spread", "Ricochet"));
    // The clicks follow each other without a frame in between, so the first one must lock out the
    // rest before the popup has closed.
    for (auto* button : Buttons()) button->HandleClick();
    test.Seconds(0.8);
    EXPECT_FALSE(IsOpen());
    ASSERT_EQ(chosen.size(), 1u);
    EXPECT_EQ(chosen[0].Selected, chosen[0].Variants.at(0));
    for (auto& offered : chosen[0].Variants) EXPECT_EQ(Has(offered->id), offered == chosen[0].Selected);

    // Venom and Frost were held back above, where three other cards could fill the wheel. With a
    // pool of just three, they have to be shown.
    Offer({"Venom", "Frost", "Might"});
    test.Seconds(2.7);
    EXPECT_THAT(Titles(), testing::UnorderedElementsAre("Venom", "Frost", "Might")) << "the black list gives way";
}

TEST_F(WheelTest, ACardThatAppearsUnderTheThumbIsNotTakenAtOnce) {
    Offer({"Venom", "Frost", "Might"});
    // The loop stops on the very frame the cards appear, so the first tap comes as early as
    // possible. The limit of 240 frames turns a wheel without cards into a failure instead of an
    // endless loop.
    for (int frame = 0; frame < 240 && Buttons().empty(); ++frame) test.Frames();
    ASSERT_FALSE(Buttons().empty());
    // The first tap must leave the popup open. The second, 0.8 seconds later on the same card,
    // must close it.
    for (bool isTaken : {false, true}) {
        Engine::Ui().pointer.Tap(Buttons().at(0)->Owner());
        test.Seconds(0.8);
        EXPECT_EQ(IsOpen(), !isTaken);
    }
}

TEST_F(WheelTest, ASecondWindThatIsUsedUpIsNotOfferedAgain) {
    Offer({"SecondWind", "Pierce", "Spread"});
    Engine::Scenes().FindFirst<AbilityWheel>(true)->HandleAbilityPress(Make("SecondWind"));
    test.Seconds(0.8);
    auto isHeld = [] {
        return std::ranges::any_of(GameServices::Instance().sessionAbilityManager->Abilities(),
                                   [](auto& ability) { return ability->id == "SecondWind"; });
    };
    ASSERT_TRUE(isHeld());
    // The blow is far larger than the hero's health, so that the ability gets used up. It is held
    // before the blow and gone two seconds after.
    CurrentMap().Player()->TakeDamage("blow", nullptr, {100'000, false, false}, AttackType::Default);
    test.Seconds(2);
    ASSERT_FALSE(isHeld());
    // If three cards of four were drawn evenly at random, one wheel would miss SecondWind in a
    // quarter of cases. Six in a row would do so only once in 4096.
    for (int wheel = 0; wheel < 6; ++wheel) {
        Offer({"SecondWind", "Pierce", "Spread", "Ricochet"});
        test.Seconds(2.7);
        EXPECT_THAT(Titles(), testing::UnorderedElementsAre("Pierce", "Spread", "Ricochet"));
        // Heart isn't in the pool. Taking it closes the wheel without giving the hero any of the
        // three cards, so the next round starts from the same choice.
        Engine::Scenes().FindFirst<AbilityWheel>(true)->HandleAbilityPress(Make("Heart"));
        test.Seconds(0.8);
    }
}

TEST_F(WheelTest, NeverLeavesTheGameStandingWithoutAButton) {
    auto faceless = Make("Pierce");
    faceless->icon.clear();
    // One entry has no ability at all and the other has an ability without an icon. Neither may
    // log an error, as the single one expected below names the pool.
    GameSceneManager::OpenChooseAbilityPopup({{nullptr, {}}, {faceless, {faceless}}});
    Offer({"Pierce", "Spread"});
    EXPECT_THAT(test.TakeErrors(), testing::ElementsAre(testing::HasSubstr("Wheel: abilitiesPool")));
    DebugSettings::Current().skipGameplayStoppers = true;
    Offer({"Pierce", "Spread", "Might"});
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Engine::Time().scale, 1);

    DebugSettings::Current().skipGameplayStoppers = false;
    // Three entries with one repeated give two cards, since an ability is shown once however often
    // it is in the pool.
    Offer({"Pierce", "Pierce", "Might"});
    test.Seconds(2.7);
    EXPECT_THAT(Titles(), testing::UnorderedElementsAre("Pierce", "Might"));
}

TEST_F(WheelTest, KeptReadyItIsNoPopupAndGoesWithTheBattle) {
    EXPECT_FALSE(IsOpen());
    EXPECT_THAT(FailureOf([] { Engine::Scenes().FindFirst<PopupManager>()->InitPopup("Pause"); }),
                testing::HasSubstr("no popup that can be kept"));
    EXPECT_FALSE(PopupManager::ClosePopup("Pause"));
    // Pause can't be kept as a popup, but pausing the world still brings up a scene of that name.
    Engine::World().SetPaused(true);
    EXPECT_TRUE(Engine::Scenes().Find("Pause"));
    Engine::World().SetPaused(false);
    Engine::Scenes().UnloadAllButKept();
    EXPECT_EQ(PopupManager::IsOpenedPopup("ChooseAbility"), std::nullopt);
}
