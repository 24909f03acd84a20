/*
 * Checks the menu's tabs, the flight of gained resources to their counters, the key chest, the
 * countdown widget, the old map and the loading of map scenes. The fixture opens the menu before
 * each test, and the tests then mix Play scripts with direct calls to components found by type or
 * object name. A resource's value changes at once while its counter catches up only when the icons
 * land, so many checks sit at a chosen moment of an animation. Some tests change settings or
 * overrides that belong to the whole game.
 */
#include "core/GameSceneManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Time.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "settings/bundles/AssetBundleLoader.h"
#include "state/currencies/ResourceSettings.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/menu/PlayedMenu.h"
#include "ui/screens/menu/widgets/CircularCountdown.h"
#include "ui/screens/menu/widgets/GameModesController.h"
#include "ui/screens/menu/widgets/LootBoxAnimationEvents.h"
#include "ui/screens/worlds/oldmap/HeroMapItem.h"
#include "ui/screens/worlds/oldmap/WorldItem.h"
#include "ui/widgets/counters/ProgressBar.h"
#include "ui/widgets/counters/ResourceSlot.h"

namespace {

class MenuTest : public PlayedMenu {
protected:
    MenuTest() { Open(); }
    /// Adds resources, whose icons fly to the counters. Returns the object that animates this.
    static Object& Receive(LootReceiveAnimated::Resources gains) {
        auto& loot = The<LootReceiveAnimated>();
        // The amounts are booked before anything flies. The animation only brings the counters up
        // to a sum that already holds.
        for (auto [type, amount] : gains) loot.GetSlotByType(type)->GetSource()->Add(float(amount));
        auto& giver = Object::Make("Giver", &Named("AdditionPages"));
        auto& place = giver.Add<Rectangle>();
        // The animation runs on an element of the giver, so destroying the giver cuts the flight
        // short.
        place.Run(loot.AnimateReceiveResources(gains, &place, &Named("AdditionPages")));
        return giver;
    }
};

// Has scene names but no assets, which is enough for the search by name and its error message.
struct MapsBundle : AssetBundle {
    std::vector<std::shared_ptr<Asset>> Assets() const override { return {}; }
    std::vector<std::string> SceneNames() const override { return {"ShowRoom", "MigrateConfig"}; }
};

}  // namespace

TEST_F(MenuTest, EachTabShowsItsPageAlone) {
    const std::pair<std::string, std::string> tabs[] = {
        {"ShopTab", "ShopPage"}, {"GearTab", "GearPage"}, {"HeroesTab", "HeroesPage"}, {"WorldTab", "WorldView"}};
    for (auto& [tab, page] : tabs) {
        Play("tap " + tab + "\nwait 0.4");
        // Checks the other pages too after each tap, so a page that stays open under the new one
        // is caught.
        for (auto& other : tabs) EXPECT_EQ(Named(other.second).IsActive(), other.second == page) << tab;
    }
}

TEST_F(MenuTest, GainsFlyInAtMostTwentyIconsAndTheCounterEndsOnTheExactSum) {
    int sum = 0;
    // Up to 20 there is an icon for each unit; beyond that an icon stands for several, so 21 coins
    // need just 10 icons and a million 15. Zero flies none, and the counter must still end right.
    for (auto [amount, icons] : {std::pair{20, 20}, {21, 10}, {45, 11}, {0, 0}, {1'000'000, 15}}) {
        auto& giver = Receive({{ResourceType::Coin, amount}});
        Play("wait 0.7");
        // The one extra child is the giver, which Receive puts on the same page as the icons.
        EXPECT_EQ(std::ssize(Named("AdditionPages").Children()), icons + 1) << amount;
        EXPECT_EQ(Says("Coins"), std::to_string(sum));
        Play("wait 1.2");
        EXPECT_EQ(Says("Coins"), std::to_string(sum += amount));
        EXPECT_FALSE(Named("CoverUp").IsActive());
        // Takes the giver off the page, or the next round would count it as well.
        giver.Destroy();
    }
}

TEST_F(MenuTest, KindsFlyOneAfterTheOtherAndAFlightCutShortLeavesNothingStuck) {
    // The gems are compared with what the counter shows at the start, whereas the coins start from
    // 0.
    int gems = std::stoi(Says("Gems"));
    auto& giver = Receive({{ResourceType::Gem, 4}, {ResourceType::Coin, 3}});
    // By now the gems have landed and the coins have not, so the kinds fly in turn and the cover
    // stays up for the second.
    Play("wait 1.3");
    EXPECT_EQ(Says("Gems"), std::to_string(gems + 4));
    EXPECT_EQ(Says("Coins"), "0");
    EXPECT_TRUE(Named("CoverUp").IsActive());
    // Ends the flight before the coins arrive. The cover has to go at once, without another frame,
    // and the coin counter must still reach 3 later.
    giver.Destroy();
    EXPECT_FALSE(Named("CoverUp").IsActive());
    Play("wait 2.5");
    EXPECT_EQ(Says("Coins"), "3");

    // Puts the counter into its animated state with no flight that would end it. StopAnimation has
    // to bring it back to the true 3.
    Named("Coins").Find<ResourceSlot>()->BeginAnimationUpdate(1);
    The<LootReceiveAnimated>().StopAnimation();
    Play("expect text Coins \"3\" within 0.2");
    // A type without a slot throws, so callers such as Receive need no null check.
    EXPECT_THROW(The<LootReceiveAnimated>().GetSlotByType(ResourceType(9)), Error);
}

TEST_F(MenuTest, SamplesFlyFromTheHeroOfTheOldMapAndChangeNothing) {
    The<LootReceiveAnimated>().Test();
    Play("wait 0.5");
    EXPECT_TRUE(Named("CoverUp").IsActive());
    Play("wait 4");
    EXPECT_FALSE(Named("CoverUp").IsActive());
    EXPECT_EQ(Says("Coins"), "0");
}

TEST_F(MenuTest, TheKeyChestIsReadyAtItsPriceAndOpensForIt) {
    auto& keys = *Runtime::ResourceSettings().keys;
    float price = Runtime::UnconventionalResources().ByKeys().settings.priceKeys;
    auto& chest = *Named("KeyChest").FindInChildren<Animator>();
    // One key short. The flag follows the value at once, as no frame is played between setting it
    // and reading it.
    keys.SetValue(price - 1);
    EXPECT_FALSE(chest.Flag("IsKeysReady"));
    keys.SetValue(price);
    EXPECT_TRUE(chest.Flag("IsKeysReady"));
    Play("tap KeyChest\nwait 0.1");
    // The keys were exactly the price, so paying it leaves nothing.
    EXPECT_EQ(keys.Value(), 0);
    EXPECT_EQ(State().statisticData->keyChestOpenedCount, 1);
    EXPECT_FALSE(chest.Flag("IsKeysReady"));
}

TEST_F(MenuTest, AfterAnotherScreenHasOpenedTheKeyChestTheButtonHasTheNextOne) {
    auto& chests = Runtime::UnconventionalResources();
    // Reads the bar afresh at each call, so the number before and after the opening can be
    // compared.
    auto needed = [] { return Named("KeyChest").FindInChildren<ProgressBar>()->maxValue; };
    Runtime::ResourceSettings().keys->SetValue(99);
    State().miscData.maxSection = 20;  // beyond the sections of the first chest
    const int before = needed();
    // Opens the chest without a tap on the button, which therefore has to learn from elsewhere
    // that its chest has changed.
    LootBoxOpener::Instance().Open(LootBox(chests.ByKeys()), {}, ChestOrigin::main_menu);
    EXPECT_EQ(Engine::Time().scale, 1) << "the clock goes on beside a chest";
    EXPECT_TRUE(GameSceneManager::ClosePopupByName("ResourceReward"));
    Play("wait 0.1");
    EXPECT_GT(needed(), before);
    EXPECT_EQ(needed(), int(chests.ByKeys().settings.priceKeys));
}

TEST_F(MenuTest, ACountdownShowsWhatIsLeftAndExpiresOnce) {
    using namespace std::chrono_literals;
    auto& object = LoadAsset<Template>("CircularCountdown")->Copy(&Named("Offers"));
    auto& widget = *object.Find<CircularCountdown>();
    auto words = [&] { return object.FindDeep("Words")->Find<Text>()->Value(); };
    auto bar = [&] { return object.FindDeep("Fill")->Find<Rectangle>()->Size().x; };
    int expired = 0;
    widget.OnExpire.Subscribe([&] { ++expired; });
    // Without an end time the widget stays blank instead of counting from zero.
    Play("wait 0.1");
    EXPECT_EQ(words(), "");

    widget.expiresAt = TimeUtils::NowDateTime() + 30h;
    widget.updateInterval = 1;
    widget.progColor = CircularWidgetProgColor(17);
    widget.Build();
    EXPECT_EQ(words(), "1d 6h");
    // The full width is 156, as the next check shows. 97.5 is 0.625 of it, the same share as 30
    // hours of 48.
    EXPECT_FLOAT_EQ(bar(), 97.5f);
    // Parts outside 0 to 1 are clamped: 1.2 fills the bar and -1 empties it.
    for (auto [part, width] : {std::pair{1.2, 156.f}, {-1., 0.f}}) {
        widget.SetProgressNormalized(part);
        EXPECT_FLOAT_EQ(bar(), width);
    }

    widget.expiresAt = TimeUtils::NowDateTime() + 500ms;
    // The end comes after half a second. The rest of the wait leaves time for further updates,
    // none of which may report it again.
    Play("wait 2.2");
    EXPECT_EQ(words(), "");
    EXPECT_EQ(expired, 1);
}

TEST_F(MenuTest, TheLeaderboardNeedsASixthWorldAndItsFlag) {
    // Worlds count from 0, so 5 is the sixth. The first two cases each lack one condition and the
    // third has both.
    for (auto [world, isOn, isShown] : {std::tuple{4, true, false}, {5, false, false}, {5, true, true}}) {
        State().level->current = world;
        ABProviderModule::ConfigOverride()[ABProviderModule::leaderboardKey] = isOn;
        The<GameModesController>().SetupLeaderboard();
        EXPECT_EQ(Named("Leaderboard").IsActive(), isShown) << world;
    }
    // The overrides are shared by the whole process and would otherwise reach tests that run
    // later.
    ABProviderModule::ConfigOverride().clear();
}

TEST_F(MenuTest, AChestsEventsAreHeardAndItsLidIsTold) {
    auto& events = Object::Make("Chest").Add<LootBoxAnimationEvents>();
    int opened = 0;
    events.OnFirstReward.Subscribe([&] { ++opened; });
    // Falling and jumping must not count as the first reward; only the opening does.
    events.OnStartFall();
    events.OnLoopJump();
    EXPECT_EQ(opened, 0);
    events.OnOpen();
    EXPECT_EQ(opened, 1);
    Play("expect sound ChestOpen");
}

TEST_F(MenuTest, TheHiddenMapOpensAndPassesLevelsAndLiftsItsFog) {
    auto& map = The<WorldItem>();
    // The map is in the scene but switched off, so it has to be activated before its fog and
    // animations can run.
    EXPECT_FALSE(map.Owner().IsActive());
    map.Owner().SetActive(true);
    auto& fog = *Named("Mist").Find<Particles>();
    map.EnableFog();
    auto &first = *map.levelItems[0], &second = *map.levelItems[1];
    auto part = [](MapLevelItem& node, const char* name) -> Object& { return *node.Owner().FindDeep(name); };
    first.SetType(MapLevelItemType::Passed);
    EXPECT_FALSE(part(first, "Number").IsActive());
    // A type outside the known ones falls back to the locked look, with its number showing again
    // after Passed had hidden it.
    first.SetType(MapLevelItemType(9));
    EXPECT_TRUE(part(first, "Number").IsActive());
    EXPECT_EQ(part(first, "Status").Find<Image>()->icon->Name(), "NodeLocked");

    // All three animations start in the same frame, so the 0.8 seconds cover the longest of them,
    // not their sum.
    first.AnimatePass();
    second.AnimateOpen();
    The<HeroMapItem>().AnimateHeroMove(second.GetHeroIconPosition(), 0.5f);
    Play("wait 0.8");
    EXPECT_EQ(part(first, "Beneath").Find<Image>()->icon->Name(), "NodePassed");
    EXPECT_EQ(part(second, "Beneath").Find<Image>()->icon->Name(), "NodeCurrent");
    EXPECT_EQ(part(second, "Status").Find<Image>()->colour.a, 0);
    EXPECT_TRUE(part(second, "Opened").IsActive());
    EXPECT_LT(glm::distance(Named("Walker").Position(), second.GetHeroIconPosition()), 0.01f);
    EXPECT_TRUE(Named("Steps").IsActive());
    EXPECT_FALSE(fog.particles.empty());

    // With 0 the particles vanish almost at once, while the hero's steps, still showing above,
    // fade only during the longer wait.
    map.AnimateDisableFog(0);
    Play("wait 0.05");
    EXPECT_TRUE(fog.particles.empty());
    Play("wait 1.8");
    EXPECT_FALSE(Named("Steps").IsActive());
}

TEST_F(MenuTest, AMapIsFoundInItsBundleByTheEndOfItsName) {
    auto load = [](const char* name) { GameSceneManager::LoadSceneAsync(name, LoadSceneMode::Additive, true); };
    // The three calls go through the outcomes in order: no bundle, a bundle without a match, and a
    // match. "config" finds MigrateConfig, so the end of the name is enough and case doesn't
    // matter.
    EXPECT_EQ(FailureOf([&] { load("config"); }), "Bundle worlds_maps not loaded");
    AssetBundleLoader::RegisterBundle("worlds_maps", std::make_shared<MapsBundle>());
    EXPECT_EQ(FailureOf([&] { load("Moon"); }), "Scene Moon not found in ShowRoom, MigrateConfig");
    // The failed loads must not have stopped the clock; only the one that succeeds does.
    EXPECT_EQ(Engine::Time().scale, 1);
    load("config");
    Play("expect scene MigrateConfig within 1");
    EXPECT_EQ(Engine::Time().scale, 0);
}
