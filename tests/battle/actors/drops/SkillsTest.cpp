/*
 * These tests check what happens to an ability after its pick-up, in the hero's slots and on the
 * HUD. A skill goes into a slot, where presses spend its uses and start its cooldown, while other
 * abilities work at once and are announced by a banner. The tests press the slots, publish battle
 * events and let time pass, then compare the slot, the number of runs and what the HUD shows. The
 * last test goes through the game's own abilities and looks for missing pictures and words.
 */
#include "abilities/AbilityEvents.h"
#include "abilities/AbilityTexts.h"
#include "battle/actors/drops/DropBattle.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "engine/draw/Icon.h"
#include "engine/draw/arena/LabelView.h"
#include "ui/hud/abilities/AbilityPanel.h"
#include "ui/hud/abilities/EnchantmentBar.h"

using testing::ElementsAre;

namespace {

class SkillsTest : public DropBattle {
protected:
    SkillsTest() {
        // One slot is open and the other is locked until level 7, so a second skill has nowhere to
        // go. The tests about full slots rely on this.
        Attack().busterAbilities = {std::make_shared<ActiveAbilitiesSlot>(1, true, nullptr, 0),
                                    std::make_shared<ActiveAbilitiesSlot>(7, false, nullptr, 0)};
        // Only Heart is counted, so a test that counts runs has to use that skill.
        BattleEvents().AbilityExecuted.Subscribe([this](auto& run) { runs += run.name == "Heart"; });
    }
    static bool Shows(const char* slot, const char* look) { return Hud(slot).FindDeep(look)->IsActive(); }
    static std::string Reads(Object& text) { return text.Find<Text>()->Plain(); }
    int runs = 0;
};

}  // namespace

TEST_F(SkillsTest, ASlotCountsItsUsesCoolsDownAndRunsEmpty) {
    ASSERT_TRUE(Executor().Pickup(Skill("Heart", 1)));
    // A single use shows no number. The second pick-up of the same skill adds to the slot, and 1 +
    // 2 gives the 3 below.
    EXPECT_FALSE(Shows("Skill1", "UsesChip"));
    ASSERT_TRUE(Executor().Pickup(Skill("Heart", 2)));
    EXPECT_FALSE(Executor().Pickup(Skill("Charm", 1))) << "the other slot is locked";
    EXPECT_EQ(Reads(*Hud("Skill1").FindDeep("Uses")), "3");
    EXPECT_TRUE(Shows("Skill2", "Locked"));
    EXPECT_EQ(Reads(*Hud("Skill2").FindDeep("Level")), "lvl 7");
    EXPECT_FALSE(Hud("Skill3").IsActive());

    Attack().busterAbilities[0]->Ability()->activeAbilityCooldown = 2;
    auto& slot = *Hud("Skill1").Find<AbilitySlot>();
    slot.HandlePress();
    test.Seconds(0.5);
    // This press falls into the cooldown of 2 seconds and must do nothing. The 1.5 seconds that
    // remain are shown rounded down, as "1s".
    slot.HandlePress();
    EXPECT_EQ(runs, 1);
    EXPECT_EQ(Reads(*Hud("Skill1").FindDeep("Left")), "1s");
    // With the half second before, 2.1 seconds have passed, so the next press is the second use
    // and starts the cooldown again.
    test.Seconds(1.6);
    slot.HandlePress();
    // The resurrection of somebody else must not end the cooldown, but the hero's own does. The
    // third press then works at once and spends the last use.
    BattleEvents().ResurrectPlayer.Publish({Foe(0)});
    EXPECT_FALSE(slot.IsReady());
    BattleEvents().ResurrectPlayer.Publish({Hero()});
    test.Frames();
    EXPECT_TRUE(Shows("Skill1", "Ready"));
    slot.HandlePress();
    EXPECT_EQ(runs, 3);
    EXPECT_TRUE(Shows("Skill1", "Empty"));
}

TEST_F(SkillsTest, AnUnlimitedSlotStaysSoAndTheDeadUseNothing) {
    Executor().Pickup(Skill("Heart", 0));
    // Five more uses must not turn an unlimited slot into a limited one.
    Executor().Pickup(Skill("Heart", 5));
    EXPECT_TRUE(Attack().ExecuteAbility(*Make("Heart")));
    EXPECT_EQ(Attack().busterAbilities[0]->Avaliable(), ActiveAbilitiesSlot::unlimited);
    Hero().Die();
    EXPECT_FALSE(Attack().ExecuteAbility(*Make("Heart")));
    EXPECT_EQ(runs, 1);
}

TEST_F(SkillsTest, ASkillThatFindsNobodyToAimAtIsNotSpent) {
    auto& slot = *Hud("Skill1").Find<AbilitySlot>();
    for (auto* name : {"Beam", "Swarm", "Rockets", "Drain"}) {
        // The slot is emptied for each skill, because the one before was not spent and would still
        // hold it.
        Attack().busterAbilities[0]->SetAbility(nullptr, 0);
        ASSERT_TRUE(Executor().Pickup(Skill(name, 1)));
        slot.HandlePress();
        EXPECT_TRUE(slot.IsReady()) << name;
        EXPECT_EQ(Attack().busterAbilities[0]->Avaliable(), 1) << name;
    }
    // Drain is still in the slot from the last round. With an enemy to aim at, the same press now
    // spends it.
    CurrentMap().GetAllEnemies().at(0)->Enable(true);
    slot.HandlePress();
    EXPECT_FALSE(slot.AllowUseAbility()) << "it was the last use";
}

TEST_F(SkillsTest, EachTimeABannerTakesThePlaceOfTheProgressForFiveSeconds) {
    auto opacities = [] {
        return std::pair(Hud("Banner").Find<FadeGroup>()->opacity, Hud("Progress").Find<FadeGroup>()->opacity);
    };
    EXPECT_EQ(opacities(), std::pair(0.f, 1.f));
    for (int i = 0; i < 2; ++i) {
        // The banner is still full after 5 seconds and has given way after 6. The second round
        // shows that it can come again.
        Executor().Pickup(Make("TwinShot"));
        test.Seconds(5);
        EXPECT_EQ(Reads(Hud("AbilityName")), "TWIN SHOT");
        EXPECT_EQ(opacities(), std::pair(1.f, 0.f));
        test.Seconds(1);
        EXPECT_EQ(opacities(), std::pair(0.f, 1.f));
    }
    // Pierce replaces the words after 3 seconds, but the closing set off by TwinShot comes at its
    // own time. So the panel is shut after 6 seconds, when Pierce has been shown for only 3.
    Executor().Pickup(Make("TwinShot"));
    test.Seconds(3);
    Executor().Pickup(Make("Pierce"));
    EXPECT_EQ(Reads(Hud("AbilityName")), "PIERCE");
    test.Seconds(3);
    EXPECT_EQ(opacities(), std::pair(0.f, 1.f)) << "the first banner closes the panel that both share";
    // This lets the closing for Pierce pass too, so that it can't shut the next banner.
    test.Seconds(3);
    Executor().Pickup(Make("TwinShot"));
    // The boss arrives while the banner is up. The banner may finish, but the progress must not
    // return after it.
    BattleEvents().BossSectionStart.Publish(dynamic_cast<Enemy&>(Foe(0)));
    test.Seconds(1);
    EXPECT_EQ(opacities(), std::pair(1.f, 0.f));
    test.Seconds(6);
    EXPECT_EQ(opacities(), std::pair(0.f, 0.f)) << "the boss's health bar has the place of the progress";
}

TEST_F(SkillsTest, AnAbilityWithoutWordsWorksButIsNeitherAnnouncedNorListed) {
    // The copy keeps the effect of Might, but no words exist under its new id. The power must
    // still grow.
    auto nameless = std::dynamic_pointer_cast<AbilityNextGen>(Make("Might")->Copy());
    nameless->id = "Nameless";
    const float power = Attack().attackPower.Value();
    ASSERT_TRUE(Executor().Pickup(nameless));
    test.Seconds(1);
    EXPECT_GT(Attack().attackPower.Value(), power);
    EXPECT_EQ(Hud("Banner").Find<FadeGroup>()->opacity, 0);
    for (auto& ability : SessionAbilityManager().Abilities()) EXPECT_NE(ability->id, "Nameless");
}

TEST_F(SkillsTest, HeldAbilitiesAreListedWithTheirStacks) {
    auto might = std::dynamic_pointer_cast<AbilityNextGen>(Make("Might"));
    might->enchantment.allowMultipleUse = true;
    // The order of the list isn't the order of pick-up: both Mights stand together at the end,
    // although one came before Pierce. Heart isn't listed.
    for (auto& ability : {might->Copy(), Make("Pierce"), might->Copy(), Make("Heart")}) Executor().Pickup(ability);
    test.Seconds(0.5);
    std::vector<std::string> ids;
    for (auto& ability : SessionAbilityManager().Abilities()) ids.push_back(ability->id);
    EXPECT_THAT(ids, ElementsAre("StraightShot", "Pierce", "Might", "Might"));
}

TEST_F(SkillsTest, HealthAndEnchantmentsAreShownAboveTheHero) {
    auto& bar = *Hero().Owner().FindInChildren<EnchantmentBar>();
    auto event = [](Combat& on, const char* id, const char* icon) {
        return NextGenEnchantmentEventData{on, id, "", "", "", "", icon, AbilityDomain::Default};
    };
    auto places = [&] {
        std::vector<float> all;
        for (auto* sign : bar.Owner().Children()) all.push_back(sign->Local().position.x);
        return all;
    };
    auto& applied = BattleEvents().AbilityEnchantmentApplyPlayer;
    // The second "b" adds no sign, and neither do "d" and "e", the latter being reported for a
    // foe. Signs stand 1.5 apart around the middle, so three lie at -1.5, 0 and 1.5.
    for (auto* id : {"a", "b", "b", "c"}) applied.Publish(event(Hero(), id, "Ember"));
    applied.Publish(event(Hero(), "d", ""));
    applied.Publish(event(Foe(0), "e", "Ember"));
    EXPECT_THAT(places(), ElementsAre(-1.5f, 0, 1.5f));
    // One cancel removes "b" although it was applied twice, and the two that are left move to 0.75
    // on either side.
    BattleEvents().AbilityEnchantmentCancelPlayer.Publish(event(Hero(), "b", ""));
    EXPECT_THAT(places(), ElementsAre(-0.75f, 0.75f));

    // Health is shown rounded down, so 99.7 reads as 99.
    Hero().hp.SetValue(99.7f);
    test.Seconds(0.6);
    EXPECT_EQ(Hero().Owner().FindInChildren<LabelView>()->text, "99");
}

TEST_F(SkillsTest, EveryAbilityThatIsShownHasItsPictureAndItsWords) {
    for (auto& ability : Runtime::ConstantGameSettings().gameObjects->runtimeAbilities) {
        // An ability with neither of these two pictures counts as not shown and needs no words.
        // For the others a missing picture or text doesn't stop the loop, so one run names all the
        // gaps.
        if (ability->icon.empty() && ability->iconDrop.empty()) continue;
        for (auto& icon : {ability->icon, ability->iconDrop, ability->iconStatus})
            EXPECT_TRUE(icon.empty() || Engine::Assets().Find<Icon>(icon))
                << ability->id << ".AbilityNextGen.yaml: there is no picture " << icon << ".svg";
        for (auto& words : {GetAbilityTitle(ability->id), GetAbilityDescription(ability->id)})
            EXPECT_FALSE(words.empty()) << "there is a term missing for " << ability->id;
    }
}
