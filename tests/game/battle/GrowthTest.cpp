/*
 * Plays what makes a hero stronger: abilities from the wheel, coins, skills, gear, and the
 * abilities that new worlds unlock. Promise decides what the sections of the next battle drop, so
 * a test knows what must be found, and Held reads which abilities the hero has. Some tests listen
 * to battle events, which show what was used or hit, and compare that with the screen or with the
 * saved state. Promise has to come before the battle is opened, since it sets the input from which
 * the battle is made.
 */
#include <fmt/format.h>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityTexts.h"
#include "battle/actors/drops/AbilityDropBlackList.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Letters.h"
#include "engine/world/Assets.h"
#include "engine/world/Template.h"
#include "game/PlayedGame.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "ui/screens/gear/tiles/GearItem.h"

namespace {

class GrowthTest : public PlayedGame {
protected:
    GrowthTest() { Play("expect scene Main within 5"); }
    /// Sets the drops of the next battle, by the index of the section. Other sections have none.
    static void Promise(std::map<std::size_t, std::vector<LevelSectionDrop>> drops) {
        auto& balance = Runtime::GameSettings().data;
        // A copy, so the balance keeps its own drops and the change reaches the next battle alone.
        Level level = balance.levels.at(0);
        for (std::size_t i = 0; i < level.sections.size(); ++i) level.sections[i].drops = drops[i];
        Runtime::SetBattleMapInput(
            LevelSettings::BattleInput(LevelSettings::GetLevelInfoFromRawSettings(balance, level)));
    }
    static std::vector<std::string> Held() {
        std::vector<std::string> ids;
        for (auto& ability : SessionAbilityManager().Abilities()) ids.push_back(ability->id);
        return ids;
    }
};

}  // namespace

TEST_F(GrowthTest, TheWheelsChoiceIsListedInThePauseAndTheWinPaysCoins) {
    // One wheel, which appears when the last enemy of the first section dies.
    Promise({{0, {{1, LevelSectionDropType::Ability, LevelSectionDropTime::OnLastEnemy, "", "Wheel", {}}}}});
    std::string picked;
    int coinFlights = 0;
    BattleEvents().ChoiceAbilitySelected.Subscribe([&](auto& choice) { picked = choice.Selected->id; });
    BattleEvents().CoinsCollect.Subscribe([&] { ++coinFlights; });
    // The tap on Offer1 comes too early and must leave the choice open, as the second look at the
    // scene shows. Key 2 then makes the choice, and the event fills picked.
    Play(R"(
        open TwoFights
        wait 1
        fight 20 until wheel
        expect scene ChooseAbility
        expect object Offer2 within 3
        tap Offer1                          # the thumb was still steering
        wait 0.6
        expect scene ChooseAbility
        hold 2 0
        wait 1
    )");
    // The hero's own attack comes first and the chosen ability after it. Had nothing been chosen,
    // picked would still be empty and the check would fail.
    EXPECT_THAT(Held(), testing::ElementsAre("StraightShot", picked));
    auto title = UpperCase(GetAbilityTitle(picked));
    // The title and the id are known only now, so the second script is built from them. It looks
    // for the same ability on the battle screen and in the pause.
    Play(fmt::format(R"(
        expect text AbilityName "{0}"
        tap Pause
        wait 0.6
        tap Abilities/{1}
        expect text Bubble/Header "{0}" within 1
        tap GoOn
        wait 0.5
        fight 30
        expect scene LevelSuccess within 6
    )",
                     title, picked));
    // TwoFights has two sections, and the coins fly once for each.
    EXPECT_EQ(coinFlights, 2);
}

TEST_F(GrowthTest, TheCounterShowsTheCoinsOfTheClearedSections) {
    Promise({});
    Play("open world_1\nwait 4\nexpect text Coins/Value 0");
    // Clearing what is on the map now must bring a tenth of the level's coins to the counter, for
    // example 25 of 250.
    for (auto* enemy : CurrentMap().GetAllEnemies()) enemy->Die();
    Play(fmt::format("expect text Coins/Value {} within 3",
                     Runtime::LevelSettingsProvider().Current().LevelDataToLoad().coins / 10));
}

TEST_F(GrowthTest, EachHeroFightsWithHisOwnAttackAndPressesHisSkill) {
    const std::array<std::string, 3> heroes[] = {
        {"finn", "StraightShot", "ArrowRain"}, {"mira", "ReboundingShot", "CallAllies"},
        {"bruno", "HammerLob", "Whirl"},       {"selma", "Knives", "Beam"},
        {"theo", "Bees", "HoneyPot"},          {"nuka", "Icicle", "ColdSnap"},
        {"otto", "Sparkler", "Rockets"}};
    std::set<std::string> used;
    // The set isn't emptied between heroes, so each round asks whether the hero's two names are
    // among those seen so far.
    BattleEvents().AbilityExecuted.Subscribe([&](auto& run) { used.insert(run.name); });
    for (auto& [hero, attack, skill] : heroes) {
        Runtime::PlayerSettings().SetCharacter(hero);
        // A rating of 2 is enough for the first skill. The test of the second skill sets 4.
        Runtime::PlayerSettings().GetCharacterProgression(hero).rating.SetValue(2);
        SCOPED_TRACE(hero);
        Play("open TwoFights\nwait 0.1");
        for (auto* enemy : CurrentMap().GetAllEnemies()) enemy->hp.SyncValue(1e4f);  // prevents the end of the battle
        // Ready before the fight and Waiting after half a second of it shows that the skill was
        // used and is now recharging.
        Play("wait 1.8\nexpect object Skill1/Ready\nfight 0.5\nexpect object Skill1/Waiting\nwait 2");
        EXPECT_THAT(used, testing::IsSupersetOf({attack, skill}));
    }
}

TEST_F(GrowthTest, TheSecondSkillOfEachYoungHeroAnswersItsKey) {
    std::map<std::string, int> dealt;
    // Damage is summed by its source, so that of the skill is told apart from that of the hero's
    // normal attack.
    BattleEvents().EnemyHit.Subscribe([&](auto& hit) { dealt[hit.sourceId] += hit.value; });
    auto press = [&](const char* hero) {
        Runtime::PlayerSettings().SetCharacter(hero);
        Runtime::PlayerSettings().GetCharacterProgression(hero).rating.SetValue(4);
        Play("open TwoFights\nwait 0.3");
        // Enough health that no enemy dies and ends the battle before the skill has been seen at
        // work.
        for (auto* enemy : CurrentMap().GetAllEnemies()) enemy->hp.SyncValue(1e5f);
        Play("wait 0.8\nexpect object Skill2/Ready\nhold 2 0\nexpect object Skill2/Waiting within 1\nwait 2.5");
    };
    press("theo");
    EXPECT_GT(dealt["SwarmFlight"], 0);
    press("otto");
    EXPECT_GT(dealt["Pinwheel"], 0);

    press("nuka");
    auto& nuka = *CurrentMap().Player();
    const float before = nuka.hp.Value();
    // Her skill was started about 2.5 seconds ago and must still protect her: a quarter of 40 gets
    // through, which is 10.
    nuka.TakeDamage("test", nullptr, {40, false, false}, AttackType::PassiveEnchantment);
    EXPECT_EQ(before - nuka.hp.Value(), 10) << "her shell takes three quarters";
}

TEST_F(GrowthTest, AResumedHeroFindsGearIsRevivedAndKeepsAbilitiesAndGear) {
    using enum LevelSectionDropType;
    using enum LevelSectionDropTime;
    // Gear from the third section, found before the game is closed. It is looked for in the
    // player's list at the very end.
    Promise({{2, {{1, Gear, OnEnemyDie, "", "RareSocks", {}}}}});
    Play("open SixFights\nwait 1\ngive Blades\ngive Flames\ngive Snowballs\ngive TwinShot\ngive Might\nwait 0.2");
    auto held = Held();
    // The five given abilities and the hero's own attack make six.
    ASSERT_EQ(held.size(), 6u);
    for (int i = 0; i < 80 && CurrentMap().CurrentSectionIndex() < 4; ++i) Play("fight 0.5");
    ASSERT_EQ(CurrentMap().CurrentSectionIndex(), 4);
    // An id that no ability has, as a save might hold it. Resuming must pass over it and still
    // give back the other six.
    Runtime::PlayerState().gameData.battleStateData.abilities.push_back("Forgotten");
    Game::Close(test->engine);

    Start();
    Play("expect scene ContinueGame within 5");
    // After the restart the drops are set anew: a hat in section 4, where he broke off, and in
    // section 5 a receipt whose smallest and largest number are both 3, so that exactly 3 are
    // paid.
    Promise({{4, {{1, Gear, OnEnemyDie, "", "EpicHat", {}}}}, {5, {{1, Receipt, OnLastEnemy, "", "Ring", {3, 3}}}}});
    Play("open SixFights\nwait 1.5");
    EXPECT_THAT(Held(), testing::UnorderedElementsAreArray(held));
    // Waits up to 20 seconds of fighting for the hat, so that he dies with gear in hand and the
    // revive has something to lose.
    for (int i = 0; i < 40 && CurrentMap().Picked().gear.empty(); ++i) Play("fight 0.5");
    CurrentMap().Player()->Die();
    Play("expect scene Revive within 6\nwait 0.5\ntap Take\nwait 1");
    EXPECT_THAT(Held(), testing::UnorderedElementsAreArray(held));
    Play(R"(
        fight 30
        expect scene LevelSuccess within 6
        expect object Found/ReceiptRing within 8
    )");
    // The win shows one piece of gear, although two are stored below: the socks were found before
    // the game was closed.
    EXPECT_EQ(Engine::Scenes().Find("LevelSuccess")->Roots()[0]->FindAllInChildren<GearItem>().size(), 1u);
    Play("wait 1\ntap Anywhere\nexpect scene Main within 3");
    EXPECT_EQ(Runtime::ResourceSettings().Receipts(GearType::Ring).Value(), 3);
    auto& stored = Runtime::PlayerState().equipmentData->list;
    // The pieces are told apart by quality, the hat being epic and the socks rare, and each must
    // be stored once.
    EXPECT_EQ(std::ranges::count(stored, int(GearQuality::Epic), &EquipItemData::quality), 1);
    EXPECT_EQ(std::ranges::count(stored, int(GearQuality::Rare), &EquipItemData::quality), 1) << "found before he left";
}

TEST_F(GrowthTest, TheMenuShowsAsUnlockedWhatLeavesTheBlackList) {
    // Reads the list from the world's scene without playing it. Look::All also finds it on an
    // inactive object, and a scene without a list gives an empty set.
    auto heldBackIn = [](const ::Level& level) {
        std::set<std::string> ids;
        if (auto* list =
                LoadAsset<SceneTemplate>(level.name)->Root().FindInChildren<AbilityDropBlackList>(Object::Look::All))
            for (auto& ability : list->blackList) ids.insert(ability->id);
        return ids;
    };
    auto& worlds = Runtime::GameSettings().data.levels;
    auto& unlocks = Runtime::ConstantGameSettings().levelUnlockAbilitiesSettings;
    // One entry for each world but the first, which has no world before it to unlock anything
    // from.
    ASSERT_EQ(unlocks.size(), worlds.size() - 1);
    for (auto& unlock : unlocks) {
        auto before = heldBackIn(worlds.at(std::size_t(unlock.worldIndex)));
        // An ability that is announced as unlocked in a world may not be held back there any more,
        // nor be announced twice; in both cases the insertion fails.
        for (auto& ability : unlock.abilities) EXPECT_TRUE(before.insert(ability->id).second) << ability->id;
        // With the unlocked ones put back, the list must equal that of the world before. If world
        // 0 holds back A and B and world 1 unlocks A, world 1 may hold back just B. An index of 0
        // would make at throw.
        EXPECT_EQ(before, heldBackIn(worlds.at(std::size_t(unlock.worldIndex) - 1)));
    }
    EXPECT_THAT(heldBackIn(worlds.back()), testing::IsEmpty());
}
