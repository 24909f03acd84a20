/*
 * Drives the testers' panel with scripted taps in a running game and checks what the taps did to
 * the game's state, log, clipboard and hosted records. The fixture serves a folder through a
 * development server, so a test can write a record for the player, let the server fail, or start
 * the game again and see what is left. A typical test starts the game, waits for the menu, opens a
 * tab of the panel, plays taps and then reads the runtime state directly. Other tests check the
 * opposite side: what a player without the private record must not see, and that repeated resets
 * leave nothing behind.
 */
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "core/GameServices.h"
#include "core/events/EventService.h"
#include "core/time/Scheduler.h"
#include "debug/TestersGame.h"
#include "engine/base/Time.h"
#include "engine/flow/Tween.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Preferences.h"
#include "engine/text/Terms.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/shop/ShopModule.h"
#include "meta/triggers/TriggersModule.h"
#include "online/SignInAt.h"
#include "settings/balance/BalanceData.h"
#include "settings/balance/DataReader.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "support/DevelopmentServer.h"
#include "support/Reports.h"
#include "ui/screens/menu/PopupQueue.h"

using testing::HasSubstr;
using testing::Not;

namespace {

class DebugTest : public TestersGame {
protected:
    // The game belongs to the base class, which outlives the members below. It is ended here, so
    // that it never talks to a server or reads a folder that is already destroyed.
    ~DebugTest() override { test.reset(); }

    // Unlike a plain Start, this gives the game the address of the local server, so sign-in and
    // hosted records work or fail as `development` decides.
    void StartOnline(bool debug) { Start(debug, development.server.Address()); }
    void AwaitMenuAsPlayer() { Play("expect scene Main within 5\nwait 0.3"); }
    // Counts by the end of the path, because the part before it contains the id of the user.
    long AskedForPlay() {
        return std::ranges::count_if(development.server.Requests(),
                                     [](auto& one) { return one.path.ends_with("/play"); });
    }
    // Looks for the marks in the class name and the owner's name joined together, so a plain Text
    // on an object DebugFPS is found through "TextDebugFPS". A component that matches two marks is
    // listed twice, which doesn't matter to callers that expect an empty list.
    static std::vector<std::string> DebugThings() {
        std::vector<std::string> found;
        for (auto& scene : Engine::Scenes().All())
            for (auto* root : scene->Roots())
                for (auto* one : root->FindAllInChildren<Component>(Object::Look::All))
                    for (auto* mark : {"Debug", "Develop", "Manual", "RemoveOnProduction", "ShowFPS"})
                        if ((one->Class().name + one->Owner().name).find(mark) != std::string::npos)
                            found.push_back(one->Describe());
        return found;
    }

    // Must stay above the server, whose initializer reads the path of this folder. Members are
    // built in the order of their declaration.
    Folder served;
    DevelopmentServer development{served.path};
};

}  // namespace

TEST_F(DebugTest, ATesterSetsAFlagTakesGearPicksThreeSectionsOfTheLastWorldAndWinsUnhurt) {
    Start();
    // The flag is set on the screen that comes before the game itself, so this has to happen
    // before StartFromPackage.
    Play("expect object Done within 5\ntap advertisement_x2/Toggle");
    StartFromPackage();
    Play("expect scene Main within 5\nwait 0.3");
    EXPECT_EQ(Logged("Not Update GameSettings"), 1);
    GameServices::Instance().balanceData->economyBalanceData.adPlaces[AdvPlacement::incomeX2].canShowChance =
        0;  // 0 means that the ad is always offered

    Open("Commands");
    // The preset with this title is the one at index 1, which the checks below read for the slots
    // and the level.
    Play("tap addResources\ntap addGears\ntap selectPreset\ntap \"For the last world\"");
    EXPECT_EQ(Coins(), 500'000);
    // Compares the counts, so a slot that stays empty or gear that isn't put on is noticed.
    EXPECT_EQ(Runtime::EquipData().EquippedGear().size(),
              Runtime::GameSettings().developmentCharacterPresets[1].slots.size());
    // Three taps fill the list of sections before Complete: the recommendation, Tombs and Keep.
    // The battle therefore has to begin with Section 1/3. The tap on allowDamage comes last, when
    // the hero is already there.
    Play(R"(
        tap LevelsTab
        tap selectLevel
        tap world_4
        expect object Manual within 3
        tap Manual
        tap AddRecomendation
        tap LeftRows/Tombs
        tap LeftRows/Keep
        tap Complete
        wait 1
        tap allowDamage
        expect text Section 1/3
    )");
    // Worlds are counted from 0 in the state, so world_4 is stored as 3.
    EXPECT_EQ(Runtime::PlayerState().level->last_world, 3);
    EXPECT_EQ(Runtime::PlayerSettings().GetCharacterLevel("finn"),
              Runtime::GameSettings().developmentCharacterPresets[1].level);
    // The tap on allowDamage has turned damage off, so a hit of 50 must be refused. The check at
    // the end relies on that too.
    EXPECT_FALSE(Map().Player()->TakeDamage("test", nullptr, {50, false, false}, AttackType::Default));
    // The first two sections are skipped with their enemies alive. Then killAll clears the third,
    // which is the last, and so leads to the offers and the result.
    Play(R"(
        tap nextSection
        wait 0.6
        expect text Section 2/3
        tap nextSection
        wait 2
        expect text Section 3/3
        tap killAll
        expect object Offer1 within 8
        wait 0.6
        hold 1 0
        expect scene LevelSuccess within 8
        expect object Double within 4
    )");
    // Full health at the end means that neither the hit of 50 nor a real enemy has cost him
    // anything.
    EXPECT_EQ(Map().Player()->hp.Value(), Map().Player()->hp.InitialValue);
}

TEST_F(DebugTest, AScriptMeetsAnEnemyAlone) {
    GoToMenu();
    Play("meet Yeti\nwait 1");
    // An assertion that ends the test, because the next line takes the first element of this list.
    ASSERT_EQ(Map().GetEnemies(BattleSide::Enemy()).size(), 1u);
    auto& yeti = *Map().GetEnemies(BattleSide::Enemy())[0];
    EXPECT_EQ(yeti.BaseName, "Yeti");
    EXPECT_EQ(yeti.hp.Value(), yeti.hp.InitialValue) << "the hero only shoots when he is told to fight";
    Play("fight 2");
    EXPECT_LT(yeti.hp.Value(), yeti.hp.InitialValue);
}

TEST_F(DebugTest, ATesterFindsABossMeetsItAloneWithoutAttackingAndIsRevivedEachTime) {
    GoToMenu();
    Open("Commands");
    // The search ignores case and matches inside a name: "ETI" keeps Yeti and its Winter, while
    // Biter and Forest disappear.
    Play(R"(
        tap addResources
        tap EnemiesTab
        tap LoadEnemies
        type Search "ETI"
        expect no object Enemies/Biter
        expect no object Enemies/Forest
        expect object Enemies/Winter
        tap Enemies/Yeti
        expect scene test_enemy within 2
        wait 0.9
        tap attackToggle
        tap foreverRevive
    )");
    auto enemies = Map().GetEnemies(BattleSide::Enemy());
    ASSERT_EQ(enemies.size(), 1u);
    Ref<Combat> boss = enemies[0];
    EXPECT_EQ(boss->BaseName, "Yeti");
    Play("wait 1");  // meanwhile, all flying shots hit or end
    // Read after the last shots have landed, so a change in the next 1.5 seconds could come only
    // from a new attack.
    float health = boss->hp.Value();
    Play("wait 1.5");
    EXPECT_EQ(boss->hp.Value(), health);
    Open("Commands");
    Play("tap toggleAttack\nwait 0.3");  // turns off the hero's attacks, even after a revive
    // Four deaths in a row, because a single revive would also be possible without foreverRevive.
    // The assertion in the loop stops the test before a hero who is still dead would have to die
    // again.
    for (int life = 0; life < 4; ++life) {
        Map().Player()->Die();
        Play("expect scene Revive within 6\nwait 1\ntap Take\nwait 0.5");
        ASSERT_FALSE(Map().Player()->isDie);
    }
    // Covers all four lives: an attack that came back with one of the revives would have lowered
    // this value.
    EXPECT_EQ(boss->hp.Value(), health);
    Play("tap Strike");
    // The boss takes no other damage here, so the strike can be checked exactly.
    EXPECT_EQ(boss->hp.Value(), health - 200);
}

TEST_F(DebugTest, ATesterForcesConditionsFiresTriggersAndResetsTheHostedStateToo) {
    StartOnline(true);
    StartFromPackage();
    Play("expect scene Main within 5\nwait 0.3");
    std::string user = FirebaseAccount::userId;
    int fired = 0;
    GameServices::Instance().triggersModule->SubscribeTriggers([&](auto&, auto&) { ++fired; }, {"mainMenuFree"});
    // Asks the checker anew at each call, because the answer changes when the condition is forced
    // and again when the panel opens.
    auto isHardOpen = [] {
        return GameServices::Instance().conditionChecker->CheckCommon(std::string("hardModeOpened")).IsSatisfied;
    };

    Open("Conditions");
    // The drag begins on the condition that has just been forced. It must not count as a second
    // tap, which would take the force away again before the check below.
    Play("tap hardModeOpened\nexpect object hardModeOpened/Checkmark\ndrag hardModeOpened 0.5,0.9 0.3\nwait 0.5");
    Play("tap mainMenuFree\ntap DebugHandle\nwait 0.3");
    EXPECT_EQ(fired, 1);
    EXPECT_TRUE(isHardOpen());
    Open("Conditions");
    EXPECT_FALSE(isHardOpen()) << "opening forgets what was forced";

    Play("tap CommandsTab\ntap addResources\ntap addGears\ntap copeFIS\ntap unlinkSocial\ntap copyShopModels");
    test->TakeErrors();  // this player has no profile to unlink, which is logged
    // The clipboard holds one text at a time, and copyShopModels was the last of the taps above
    // that copies.
    EXPECT_EQ(Engine::Device().Clipboard(), GameServices::Shop().GetAllModelsLog());
    Play("tap copyPlayerState");
    // Kept, because CopyLog replaces the clipboard later and both texts are searched for secrets
    // together.
    std::string copied = Engine::Device().Clipboard();
    EXPECT_EQ(DataReader::Deserialize<PlayerState>(copied).resources->coins, 500'000);

    // With a failing server the reset has to be refused as a whole: the coins stay and the saved
    // state remains on the device.
    development.fault = DevelopmentServer::Fault::Fails;
    Play("tap reset\nwait 0.3");
    EXPECT_THAT(test->TakeErrors(), testing::Contains(HasSubstr("The reset is refused")));
    EXPECT_EQ(Coins(), 500'000);
    EXPECT_TRUE(Engine::Preferences().Has("PlayerState"));
    development.fault = DevelopmentServer::Fault::None;

    Play("tap LogTab\ntap CopyLog");
    EXPECT_THAT(Engine::Device().Clipboard(), HasSubstr("Cant get instance id token"));
    copied += Engine::Device().Clipboard();
    // Testers pass on what they copy, so neither the device id nor the token of the account may
    // appear in the state or in the log.
    for (auto& secret : {Engine::Device().Id(), Finish(FirebaseAccount::GetAPIToken(), *test)})
        EXPECT_THAT(copied, Not(HasSubstr(secret)));

    Play("tap CommandsTab");
    GameServices::SaveState();  // starts a sync, which is still running during the reset
    Play("tap reset\nwait 1\nexpect scene Main");
    // Used twice: right after the reset, and after another start, when the hosted state has been
    // read too. Keys, gems and energy begin with the values of the balance, not with 0. The
    // account stays the same, since a reset clears the progress and not the user.
    auto expectNewPlayer = [&] {
        auto& resources = Runtime::ResourceSettings();
        auto& balance = Runtime::GameSettings().data;
        EXPECT_EQ(Coins(), 0);
        EXPECT_EQ(resources.keys->Value(), balance.keysInitial);
        EXPECT_EQ(resources.gems->Value(), balance.gemsInitial);
        EXPECT_EQ(resources.energy->Value(), balance.energyInitial);
        EXPECT_EQ(resources.MagicParts("finn").Value(), 1);
        EXPECT_EQ(resources.MagicParts("mira").Value(), 0);
        EXPECT_EQ(resources.Receipts(GearType::Hat).Value(), 0);
        EXPECT_TRUE(Runtime::EquipData().Equipment().empty());
        EXPECT_EQ(FirebaseAccount::userId, user);
    };
    expectNewPlayer();
    EXPECT_EQ(Engine::Time().scale, 1);

    // If the reset had cleared the device alone, the hosted copy would bring the 500,000 coins
    // back at this start. A new player has no completed first battle, so the game begins in
    // world_1 instead of the menu.
    StartOnline(true);
    StartFromPackage();
    Play("expect scene world_1 within 5\nexpect object SelectRandom within 1\ntap SelectRandom\nwait 0.5");
    expectNewPlayer();
}

TEST_F(DebugTest, WithoutSigningInAResetIsRefusedSinceTheHostedCopyWouldComeBack) {
    // Set before the start, so that the sign-in fails as well and not just the reset.
    development.fault = DevelopmentServer::Fault::Fails;
    StartOnline(true);
    StartFromPackage();
    Play("expect scene Main within 5\nwait 0.3");
    Open("Commands");
    Play("tap addResources\ntap reset\nwait 0.2");
    EXPECT_THAT(test->TakeErrors(), testing::Contains(HasSubstr("The reset is refused")));
    EXPECT_EQ(Coins(), 500'000);
}

TEST_F(DebugTest, OnlyThePrivateRecordGivesAPlayerThePanelAndAPlayRecordIsNotedOnce) {
    // Leftovers of a tester on this device. They must not open the panel for a player who has no
    // private record.
    for (auto* key : {"debug.showDebugBattleAction", "debug.fps", "debug.last.play"})
        device.Write(std::string("preferences/") + key, "1");
    StartOnline(false);
    AwaitMenuAsPlayer();
    EXPECT_THAT(DebugThings(), testing::IsEmpty());
    // These battles must also run without the panel, and none of them may contain one of its
    // parts.
    for (auto* battle : {"world_1", "world_2", "test_enemy"}) {
        Play(std::string("open ") + battle + "\nwait 0.2");
        EXPECT_TRUE(Map().Player()) << battle << " waits for nobody";
        EXPECT_THAT(DebugThings(), testing::IsEmpty()) << battle;
    }
    EXPECT_EQ(AskedForPlay(), 0);
    EXPECT_FALSE(Runtime::ConstantGameSettings().debugUI) << "his start hasn't even read it";

    std::string node = "readonly-users/" + FirebaseAccount::userId;
    // The player tries to make himself a tester with his own valid token. The server has to answer
    // 403, so the record can't be written from the game's side.
    HttpRequest own{development.server.Address() + "/" + node + "/is_debug",
                    "PUT",
                    "true",
                    {{"Authorization", "Bearer " + Finish(FirebaseAccount::GetAPIToken(), *test)}}};
    EXPECT_EQ(Finish(Engine::Http().Send(own), *test).status, 403);

    // Written straight into the served folder, past the rules that have just refused the player.
    served.Write(node + "/is_debug", "true");
    // Started as a player again, so the panel that appears below comes from the record.
    StartOnline(false);
    StartFromPackage();
    Play("expect scene Main within 5\nexpect object DebugHandle\nexpect object DebugFPS within 1");
    const auto coins = Coins();
    // Here "properties" is a number instead of a list. The wait is long enough to read the record
    // more than once, and still the problem may be logged a single time.
    served.Write(node + "/play", "{\"properties\": 7}");
    Play("wait 10.5");
    EXPECT_EQ(Logged("The play record can't be read"), 1);
    // The values are texts, even the list of sections: "[{}]" holds one element and is logged as 1
    // sections. The id a7 differs from the stored "1", so the record counts as new. It is then
    // stored, and the battle that reads the same record doesn't log it again.
    served.Write(node + "/play", R"({"properties": [{"key": "_id", "value": "a7"}, {"key": "coins", "value": "40"},
        {"key": "keys", "value": "2"}, {"key": "world", "value": "Lava"}, {"key": "sections", "value": "[{}]"}]})");
    Play("wait 5.2\nopen test_enemy\nwait 0.3");  // the battle reads this record too
    EXPECT_EQ(Logged("A new play record: Lava, 1 sections, 40 coins, 2 keys"), 1);
    EXPECT_EQ(Engine::Preferences().Text("debug.last.play"), "a7");
    // The 40 coins of the record are logged but not given to the player.
    EXPECT_EQ(Coins(), coins);
}

TEST_F(DebugTest, TenResetsFromMenuAndBattleLeaveAsMuchAsOne) {
    GoToMenu();
    // Counts what a reset could leave behind. The counts have names, so a failed comparison shows
    // which of them has grown.
    auto census = [] {
        auto& scenes = Engine::Scenes();
        // World::ObjectCount() can't be used, because it includes all templates that were ever loaded.
        std::size_t components = 0;
        for (auto& scene : scenes.All())
            for (auto* root : scene->Roots())
                components += root->FindAllInChildren<Component>(Object::Look::All).size();
        return std::map<std::string, std::size_t>{
            {"components", components},
            {"routines", Engine::Routines().Count()},
            {"timers", Scheduler::Count()},
            {"scene listeners", scenes.loaded.Count() + scenes.unloaded.Count() + scenes.activeChanged.Count()},
            {"other listeners", LogLines().Count() + PopupQueue::OnEnd.Count() +
                                    Engine::Terms().languageChanged.Count() +
                                    Runtime::ResourceSettings().coins->OnUpdate.Count()}};
    };
    std::optional<decltype(census())> first;
    std::vector<std::size_t> reported;
    for (int round = 0; round < 10; ++round) {
        // Rounds 1, 4 and 7 reset from a battle, the other seven from the menu.
        if (round % 3 == 1) {
            Play("open Nameless\nexpect object SelectRandom within 1\ntap SelectRandom\nwait 1.2");
            EXPECT_TRUE(Map().Player());
        }
        Open("Commands");
        auto before = Reports().size();
        Play("tap reset\nwait 0.6\nexpect scene Main");
        EXPECT_EQ(Engine::Time().scale, 1) << "the panel still hears that it shall close";
        // The first census is taken after a reset, not before, so that each later one is compared
        // with the same kind of moment.
        if (!first) first = census();
        EXPECT_EQ(census(), *first) << round;
        // A listener that survived a reset would report the same tap once more, so the number of
        // reports would grow from round to round.
        if (round % 3 != 1) {
            Play("tap MoreCoins");
            reported.push_back(Reports().size() - before);
        }
    }
    // Without this, a row of zeros would also pass as equal.
    EXPECT_GT(reported[0], 0u);
    EXPECT_THAT(reported, testing::Each(reported[0]));
}
