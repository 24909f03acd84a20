/*
 * These tests follow a drop from its plan to the hero's hands: who leaves it, how it flies and
 * lands, when it may be taken and what it gives. Most of them make a drop directly through the
 * DropController or plan it with Plan, let time pass and then check what the hero holds. Others
 * cover what works alongside it, such as the rules that forbid a drop, the coins, the factory for
 * abilities and enemies and the sound of a chest. Timing matters throughout, since a drop needs
 * time to land and to be collected.
 */
#include "battle/actors/drops/AbilityDropBlackList.h"
#include "battle/actors/drops/AbilityPickedUpEventData.h"
#include "battle/actors/drops/DropBattle.h"
#include "battle/actors/drops/LootBoxDropSound.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/map/GridOverlay.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/input/Input.h"
#include "engine/sound/Sounds.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "state/gear/EquipGear.h"
#include "ui/hud/coins/CoinFXManager.h"

using testing::ElementsAre;
using testing::HasSubstr;
using DropType = LevelSectionDropType;
using DropTime = LevelSectionDropTime;

TEST_F(DropBattle, WhatEnemiesCarryFallsWithThemAndComesToTheHeroWhenTheSectionIsClean) {
    // The enemy's name is matched without regard to case, so "biter" finds the Biter. The row for
    // Spread starts with 0 and must yield nothing.
    Plan({{1, DropType::Ability, DropTime::OnEnemyDie, "biter", "Pierce", {}},
          {0, DropType::Ability, DropTime::OnEnemyDie, "Biter", "Spread", {}},
          {1, DropType::Gear, DropTime::OnEnemyDie, "Ram", "RareRing", {}},
          {1, DropType::Receipt, DropTime::OnEnemyDie, "Ram", "hat", {2, 2}},
          {1, DropType::Receipt, DropTime::OnLastEnemy, "", "hat", {3, 3}}});
    int reported = 0;
    BattleEvents().AbilityPickedUp.Subscribe([&](auto& picked) { reported += picked.Ability->id == "Pierce"; });
    Foe(0).Die();
    // Only Pierce may lie there: the row with 0 is out, and the others wait for the Ram or the
    // last enemy.
    ASSERT_EQ(CurrentMap().GetDrop().size(), 1u);
    test.Seconds(2);
    glm::vec3 lies = CurrentMap().GetDrop()[0]->GetTransform()->Position();
    EXPECT_FLOAT_EQ(lies.y, 0.15f);
    EXPECT_LT(glm::distance(lies, Foe(0).Owner().Position()), 3);
    // Two seconds are enough to land, but the drop stays on the floor as long as the Ram lives.
    EXPECT_FALSE(Has("Pierce"));

    Foe(1).Die();
    test.Seconds(3.5);
    EXPECT_TRUE(Has("Pierce"));
    EXPECT_EQ(reported, 1);
    auto& picked = CurrentMap().Picked();
    // The receipts add up: 2 from the Ram's own row and 3 from the row for the last enemy, because
    // the Ram is also the last to die.
    EXPECT_THAT(picked.receipts, ElementsAre(std::pair(GearType::Hat, 5)));
    EXPECT_EQ(Runtime::ResourceSettings().Receipts(GearType::Hat).Value(), 5);
    ASSERT_EQ(picked.gear.size(), 1u);
    EXPECT_EQ(picked.gear[0]->gear->type, GearType::Ring);
    EXPECT_EQ(picked.gear[0]->properties.quality, GearQuality::Rare);
    EXPECT_TRUE(picked.gear[0]->IsNew());
    EXPECT_THAT(Hero().Settings()->pickedGear, ElementsAre(picked.gear[0]));
}

TEST_F(DropBattle, BadRowsAreNamedAndTheSilentlyDeadLeaveNothing) {
    Plan({{1, DropType::Ability, DropTime::OnLastEnemy, "", "Nonsense", {}},
          {1, DropType::Ability, DropTime::OnEnemyDie, "Nobody", "Pierce", {}},
          {1, DropType::Ability, DropTime::OnLastEnemy, "", "Spread", {}}});
    // An unknown ability is reported with its section, counted from one. An unknown enemy is
    // reported as well, but a random one takes his place.
    EXPECT_THAT(test.TakeErrors(), ElementsAre(HasSubstr("section 1: Ability Nonsense not found"),
                                               "No target enemy Nobody for drop, use random enemy"));
    // The third row is valid and would drop with the last enemy, so an empty floor shows that this
    // kind of death leaves nothing at all.
    for (std::size_t i : {0u, 1u}) dynamic_cast<Enemy&>(Foe(i)).SilenceInstantKill();
    test.Seconds(1.5);
    EXPECT_TRUE(CurrentMap().GetDrop().empty());
}

TEST_F(DropBattle, ADropHangsInTheAirWhileTheClockStands) {
    // The position is compared while the clock stands. A height above 0.5 proves that the drop was
    // still in flight, because a landed one lies at 0.15.
    auto& drop = Drops().DropAbility(Make("Pierce"), {0, 0, 2}, false).Owner();
    test.Frames(5);
    Engine::Time().scale = 0;
    glm::vec3 before = drop.Position();
    test.Seconds(0.5);
    EXPECT_GT(before.y, 0.5f);
    EXPECT_EQ(drop.Position(), before);
}

TEST_F(DropBattle, ADropsIconFliesAsAParticleUntilItsSpriteTakesOver) {
    auto ability = Make("Pierce");
    ability->iconDropScale = 2;
    auto& drop = Drops().DropAbility(ability, {0, 0, 2}, false);
    auto& flare = *drop.Owner().FindChild("Arrival")->Find<ParticleView>();
    auto& sprite = *drop.Owner().FindChild("Sprite")->Find<IconView>();
    // At 0.4 seconds the icon is a single particle at the place of the sprite, and the sprite is
    // still off. By 1.1 seconds they must have changed places.
    test.Seconds(0.4);
    ASSERT_EQ(flare.particles.size(), 1u);
    EXPECT_EQ(flare.particles[0].icon, Engine::Assets().Find<Icon>(ability->icon).get());
    EXPECT_FLOAT_EQ(flare.particles[0].size, 2 * flare.scale.x);
    EXPECT_EQ(flare.particles[0].at, sprite.Owner().Position());
    EXPECT_FALSE(sprite.IsEnabled() || drop.IsAnimateDropComplete());
    test.Seconds(0.7);
    EXPECT_TRUE(sprite.IsEnabled() && drop.IsAnimateDropComplete() && flare.particles.empty());
    // The sprite has to make up for the scale of its parent. Its width times the ratio of the
    // picture's sides gives its height, and in the world this stays 2, as iconDropScale says,
    // although the drop is three times as large.
    drop.Owner().SetLocalScale(glm::vec3(3));
    test.Frames();
    glm::vec2 box = sprite.icon->Box().size;
    EXPECT_NEAR(sprite.width * box.y / box.x * sprite.Owner().World().scale.y, 2, 0.001f);

    ability->icon = ability->iconDrop = "";
    auto& unseen = Drops().DropAbility(ability, {0, 0, 4}, false);
    // This drop gets no drawer and skips the flight: it lies in its final place after 0.2 seconds,
    // when the one above was still flying at 0.4.
    test.Seconds(0.2);
    EXPECT_EQ(unseen.Owner().Position(), glm::vec3(0, 0.15f, 4));
    EXPECT_EQ(unseen.Owner().FindInChildren<ArenaDrawer>(), nullptr);
}

TEST_F(DropBattle, EachDropRuleRefusesWhatItShould) {
    using Rules = AbilityDropRules;
    auto pierce = Make("Pierce");
    auto allows = [&](Rules rules) { return rules.IsAllowDrop(*pierce, CurrentMap(), Hero()); };
    // Each rule has a single condition switched on, so each verdict belongs to one condition. The
    // first verdict, for a rule without conditions, has to be true both times.
    Rules alive, lacks, hurt, black, white, once;
    alive.anyAliveEnemy = lacks.dontAlreadyHave = hurt.hpLessThenMax = once.onceAtMap = true;
    black.characterBlackListEnabled = white.characterWhiteListEnabled = true;
    black.characterBlackList = white.characterWhiteList = {Make("Might")};
    auto verdicts = [&] {
        return std::vector{allows({}),    allows(alive), allows(lacks), allows(hurt),
                           allows(black), allows(white), allows(once)};
    };
    // At this point the enemies live, the hero is unhurt and he holds neither Pierce nor Might.
    // That refuses the rule for a hurt hero and the white list, which asks for Might.
    EXPECT_THAT(verdicts(), ElementsAre(true, true, true, false, true, false, true));
    // From here to the second round every condition is turned round: Pierce has dropped and is
    // taken, Might is held, the hero is hurt and both enemies are dead. All verdicts but the first
    // must flip.
    Drops().DropAbility(pierce, {0, 0, 2}, true).Execute();
    Executor().Pickup(Make("Might"));
    test.Seconds(0.5);
    Hero().hp.SetValue(1);
    Foe(0).Die();
    Foe(1).Die();
    EXPECT_THAT(verdicts(), ElementsAre(true, false, false, true, false, true, false));
    // Venom comes from the list, the other two from the raw text, whose entries are trimmed. Case
    // counts here, so "ember" is allowed.
    for (auto* id : {"Venom", "Frost", "Ember"}) EXPECT_FALSE(AbilityDropBlackList::IsAllow(id));
    for (auto* id : {"", "ember", "Pierce"}) EXPECT_TRUE(AbilityDropBlackList::IsAllow(id));
}

TEST_F(DropBattle, ADropForTheCleanSectionIsTakenThenAlsoIfTheHeroStandsOnIt) {
    auto ability = Make("Pierce");
    ability->pickableOnlyOnSectionClean = true;
    auto& drop = Drops().DropAbility(ability, {0, 0, 2}, false);
    test.Seconds(2);
    // The drop is laid on the hero before the section is clean, and he doesn't move afterwards.
    // The event alone must lead to the pick-up, without a new touch.
    drop.Owner().SetPosition(Hero().Owner().Position());
    test.Seconds(0.5);
    EXPECT_FALSE(Has("Pierce"));
    BattleEvents().SectionClean.Publish(*CurrentMap().GetCurrentSectionData());
    test.Seconds(0.4);
    EXPECT_TRUE(Has("Pierce"));
}

// To the sides and behind him the reach ends between 1.6 and 2.2 units. In front it goes further,
// to somewhere between 2.9 and 3.6, so a circle around his feet alone would not fit these cases.
TEST_F(DropBattle, TheHeroTouchesADropWithTheRingAtHisFeetAndWithHisBody) {
    struct {
        glm::vec3 fromFeet;
        bool isTouched;
    } cases[] = {{{1.6f, 0, 0}, true},  {{0, 0, -1.6f}, true},  {{0, 0, 2.9f}, true},  {{-1.5f, 0, 1.5f}, true},
                 {{2.2f, 0, 0}, false}, {{0, 0, -2.2f}, false}, {{0, 0, 3.6f}, false}, {{-2.2f, 0, 2.5f}, false}};
    const glm::vec3 feet = Hero().Owner().Position();
    for (auto& [fromFeet, isTouched] : cases) {
        // The drop first lands 8 units away, so that its flight can't touch him. The Ref turns
        // empty when the drop is destroyed, which is how the test sees that it was taken.
        Ref<AbilityDrop> drop = &Drops().DropAbility(Make("Pierce"), feet + glm::vec3(0, 0, 8), false);
        test.Seconds(1.5);
        drop->Owner().SetPosition(feet + fromFeet);
        test.Seconds(0.5);
        EXPECT_EQ(!drop, isTouched) << fromFeet.x << ", " << fromFeet.z;
        // A drop that was not taken has to go, or the next case would start with two.
        if (drop) drop->Owner().Destroy();
    }
}

TEST_F(DropBattle, WithoutAFreeSlotASkillStaysOnTheFloor) {
    std::string told;
    BattleEvents().CustomHitText.Subscribe([&](auto& words) { told = words.value; });
    Ref<AbilityDrop> drop = &Drops().DropAbility(Skill("Heart", 1), Hero().Owner().Position(), false);
    test.Seconds(0.5);
    EXPECT_EQ(told, "NO FREE SLOT");
    ASSERT_TRUE(drop);
    // The hero gets his first slot only now. Before that the skill had nowhere to go and stayed on
    // the floor with a message.
    Attack().busterAbilities = {std::make_shared<ActiveAbilitiesSlot>(1, true, nullptr, 0)};
    // Both calls come in the same frame, before the drop is gone. The skill brings one use, so a
    // second pick-up would show as 2.
    drop->Execute();
    drop->Execute();
    test.Seconds(0.5);
    EXPECT_FALSE(drop);
    EXPECT_EQ(Attack().busterAbilities[0]->Avaliable(), 1) << "two touches are one pick-up";
}

TEST_F(DropBattle, WhatTheMapHoldsComesWithItsSection) {
    auto& next = *CurrentMap().GetNextSectionData();
    // The drop is there from the start but inactive, and it has to wake when the hero reaches its
    // section.
    auto& lying = *next.drop.at(0)->GetTransform();
    EXPECT_FALSE(lying.IsActive());
    GoToNextSection();
    test.Seconds(2);
    ASSERT_TRUE(lying.IsActive());
    Hero().Owner().SetPosition(lying.Position());
    test.Seconds(0.5);
    EXPECT_TRUE(Has("Pierce"));

    auto& grid = *next.sectionRoot->FindInChildren<GridOverlay>();
    // The collider measures 4 by 2.82, which gives 4 columns of 1 and 2 rows of 1.41, and so 8
    // labels.
    EXPECT_EQ(grid.gridSize, glm::ivec2(4, 2));
    // The columns run from -2 to 2, so the middle of the fourth is 1.5. The section lies at z 16,
    // and half a row of 1.41 more makes 16.705.
    EXPECT_LT(glm::distance(grid.pointsMap.at("D1"), {1.5f, 0, 16.705f}), 0.01f);
    grid.RenderLabels();
    EXPECT_EQ(Engine::Scenes().Active()->Roots().back()->Children().size(), 8u);
    // With a step of 0 no rows can be counted, so the grid has to report an error that names the
    // field.
    grid.stepZ = 0;
    grid.OnCreate();
    EXPECT_THAT(test.TakeErrors(), ElementsAre(HasSubstr("stepZ")));
}

TEST_F(DropBattle, WhatTheMapHoldsForTheCleanSectionWaitsAlsoForAHeroWhoIsThereFirst) {
    auto& lying = dynamic_cast<AbilityDrop&>(*CurrentMap().GetNextSectionData()->drop.at(0));
    // The ability is exchanged before the hero enters, so the drop already has to wait for the
    // clean section when it wakes.
    lying.nextGenAbility = Make("Pierce");
    lying.nextGenAbility->pickableOnlyOnSectionClean = true;
    GoToNextSection();
    // The hero is put back on the drop in every frame, so he stands there from the moment it
    // becomes active.
    for (int i = 0; i < 120; ++i) {
        Hero().Owner().SetPosition(lying.Owner().Position());
        test.Frames();
    }
    EXPECT_TRUE(lying.Owner().IsActive());
    EXPECT_FALSE(Has("Pierce"));
    // The enemies of the first section are dead, and this death is what makes the second section
    // clean.
    Foe(0).Die();
    test.Seconds(3);
    EXPECT_TRUE(Has("Pierce"));
}

TEST_F(DropBattle, CoinsLieForASecondAndThenFlyIntoTheHero) {
    auto& coins = *Engine::Scenes().FindFirst<CoinFXManager>();
    int flights = 0;
    BattleEvents().CoinsCollect.Subscribe([&] { ++flights; });
    Foe(0).Die();  // the template of the enemy defines how many coins it drops
    // An amount of 0 means a default, 9 coins or 60 with the flag set. A positive amount is taken
    // as it is, and a negative one makes no burst, so five calls leave four bursts.
    coins.DropFrom(Foe(1).Owner(), false, {0, false});
    coins.DropFrom(Foe(1).Owner(), true, {0, false});
    coins.DropFrom(Foe(1).Owner(), true, {75, false});
    coins.DropFrom(Foe(1).Owner(), false, {-1, false});
    auto counts = [&] {
        std::vector<std::size_t> all;
        for (auto& burst : coins.Bursts()) all.push_back(burst.Coins().size());
        return all;
    };
    coins.Collect(Hero().Owner());
    // The coins lie still at 0.9 seconds although Collect was called at once, and they are gone by
    // 1.6. The event comes once for each burst and not for each of the 147 coins. Empty bursts
    // remain a moment longer before they are removed.
    test.Seconds(0.9);
    EXPECT_THAT(counts(), ElementsAre(3, 9, 60, 75));
    EXPECT_EQ(flights, 0);
    test.Seconds(0.7);
    EXPECT_THAT(counts(), ElementsAre(0, 0, 0, 0));
    EXPECT_EQ(flights, 4);
    test.Seconds(0.3);
    EXPECT_TRUE(coins.Bursts().empty());

    coins.TestEnemy = &Foe(1).Owner();
    coins.TestPlayer = &Hero().Owner();
    coins.Test();
    EXPECT_THAT(counts(), ElementsAre(9));
}

TEST_F(DropBattle, TheFactoryKnowsAbilitiesByNameAndHandsOutCopies) {
    auto& factory = *Runtime::OnBattle().GameObjectsFactory;
    // The two pointers must differ, so that changing an instance leaves the original alone.
    EXPECT_NE(factory.AbilityInstantiate("Pierce"), factory.AbilityOriginal("Pierce"));
    EXPECT_TRUE(factory.AbilityInstantiateWithContext("Pierce", AbilityContext())->context);
    EXPECT_EQ(FailureOf([&] { factory.AbilityInstantiate("Nonsense"); }), "Ability Nonsense not found");
    Hero().hp.SetValue(1);
    factory.AbilityExecute("Heart", AbilityContext(), Runtime::AbilityEnvironment(),
                           *Hero().Owner().Find<IAbilityEnemy>());
    test.Frames(3);
    EXPECT_GT(Hero().hp.Value(), 1);
}

TEST_F(DropBattle, TheFactoryRebuildsAnEnemyAsStrongAsHisSectionSays) {
    auto& biter = dynamic_cast<Enemy&>(Foe(0));
    auto& kind = *LoadAsset<EnemyDesignerData>("Biter");
    // Factors of 1 give the base values, against which the next update with 1.5 for health and 2
    // for power is measured.
    GameObjectsFactory::EnemyUpdate(biter, kind, 1, {1, 1});
    const float health = biter.hp.Value(), power = biter.power.Value();
    // He is enabled on purpose, so the last check shows that the update itself disables him.
    biter.Enable(true);
    GameObjectsFactory::EnemyUpdate(biter, kind, 1, {1.5f, 2});
    EXPECT_EQ(biter.hp.InitialValue, health * 1.5f);
    EXPECT_EQ(biter.power.Value(), power * 2);
    EXPECT_FALSE(biter.Enabled());
}

TEST_F(DropBattle, ACommandThatNeedsNoTouchIsExecutedAtOnce) {
    std::vector<glm::vec3> places;
    AbilityCustomCommandModule::LuckySpinWanted().Subscribe([&](glm::vec3 place) { places.push_back(place); });
    auto command = std::make_shared<AbilityNextGen>();
    command->type = AbilityType::CustomCommand;
    command->abilityCustomCommandModule = {AbilityCustomCommandType::luckySpin, true};
    Ref<Object> drop = &Drops().DropAbility(command, {1, 0, 2}, true).Owner();
    // The drop must still exist after it is made, since both calls go through the Ref. It must be
    // gone as soon as it is switched on, with no frame in between, and its place is reported once.
    drop->SetActive(false);
    drop->SetActive(true);
    EXPECT_THAT(places, ElementsAre(glm::vec3(1, 0.15f, 2)));
    EXPECT_FALSE(drop);
}

TEST_F(DropBattle, AChestIsHeardOnceEachTimeItComes) {
    auto& chest = Object::Make("chest");
    auto& sound = chest.Add<LootBoxDropSound>();
    // The sound is asked for in every round but posted twice: in the first round and in the last,
    // when the chest comes back. The second round is the same appearance, and in the third the
    // chest is hidden.
    for (bool shown : {true, true, false, true}) {
        chest.SetActive(shown);
        sound.PlayDropSound();
        test.Seconds(0.3);
    }
    EXPECT_EQ(Engine::Sounds().TimesPosted("ChestJumpFar"), 2);
}
