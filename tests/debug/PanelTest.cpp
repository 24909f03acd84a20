/*
 * Plays through the testers' panel and the loading view as a tester would, with short scripts that
 * tap, type, wait and check what is on the screen. After a script the tests look at the game's
 * state itself: overrides, resources, levels, clock and log. Most start from the menu with
 * GoToMenu and open a page with Open; those about the loading view call Start instead, because the
 * view comes before the menu. Time passes just as far as the scripts let it, so their waits leave
 * room for animations and scene changes.
 */
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/pools/SOContext.h"
#include "core/time/TimeUtils.h"
#include "debug/DebugLoadingSettings.h"
#include "debug/TestersGame.h"
#include "debug/pages/CharacterPresetController.h"
#include "debug/pages/DebugCommands.h"
#include "debug/pages/DebugLogView.h"
#include "debug/pages/DebugPoolStatus.h"
#include "debug/pages/LevelSwitchController.h"
#include "engine/base/Time.h"
#include "engine/system/Device.h"
#include "engine/system/Preferences.h"
#include "engine/ui/Rectangle.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "state/gear/EquipGear.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "support/TestServer.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

using PanelTest = TestersGame;

TEST_F(PanelTest, TheLoadingViewWaitsAndKeepsOnlyWhatWasEditedAndParses) {
    Start();
    // Three seconds pass without the main scene, so the view waits for Done. The text "12x" is
    // read as the number 12. Two taps bring the switch back to where it was, but it counts as
    // edited and its value is kept.
    Play(R"(
        wait 3
        expect no scene Main
        expect text Source AWS
        expect no object abName
        expect no object ABGroupData
        type max_gear_quality/InputField "12x"
        type override_balance_data/InputField {"elements":[]}
        tap coinsFXEnabled/Toggle
        tap coinsFXEnabled/Toggle
        tap Source
    )");
    // This choice leads to the source AWS A/B, which brings up the fields for the experiment's
    // name and case that were absent before.
    Engine::Scenes().FindFirst<Dropdown>()->SetValue(2);
    Play("tap Source\ntype abName spring\ntype abCase b\ntap Done\nexpect scene Main within 5");
    // Exactly three entries: rows that nobody touched leave no override.
    EXPECT_EQ(
        ABProviderModule::ConfigOverride(),
        (std::map<std::string, ABProviderModule::FlagValue>{
            {"max_gear_quality", 12}, {"override_balance_data", R"({"elements":[]})"}, {"coinsFXEnabled", true}}));
    EXPECT_EQ(Logged("A/B override coinsFXEnabled = True"), 1);
    EXPECT_EQ(SettingsLoader::LoadStrategy().Text(), "AWS A/B");
    EXPECT_EQ(ABProviderModule::AbGroupData().ExperimentName + ABProviderModule::AbGroupData().ExperimentCase,
              "springb");
}

TEST_F(PanelTest, TheLoadingViewOffersTheSpreadsheetsAndReadsFractionsWithAPoint) {
    // Answers any request with valid but empty data, so the error at the end proves that the
    // chosen sheet was really asked.
    TestServer sheets{[](const TestServer::Request&) { return TestServer::Answer{200, R"({"result": []})"}; }};
    Start();
    ExternalServices::Load(true)->gameSettingsConfigurations = {{"hot", sheets.Address() + "/hot"}};
    Play("expect object Done within 5");
    auto& stage = The<DebugLoadingSettings>();
    // Set before the row is added, which then shows 1.5 and not its default of 0.
    ABProviderModule::ConfigOverride()["pace"] = 1.5f;
    stage.AddRow("pace", 0.f);
    EXPECT_EQ(Engine::Scenes().FindFirst<Dropdown>()->Options().back(), "GS hot");
    Play("wait 0.1\ntap Source\ntap \"GS hot\"\nexpect no object abName");
    auto& field = *The<Dropdown>().Owner().Root().FindDeep("pace")->FindInChildren<InputField>();
    EXPECT_EQ(field.Value(), "1.5");
    Play("type pace/InputField \"2.25x\"\ntap Done\nexpect object Error within 3");
    EXPECT_EQ(ABProviderModule::GetFloatValue("pace"), 2.25f);
    EXPECT_THAT(test->TakeErrors(), testing::Contains(HasSubstr("Sheet Levels not found")))
        << "it was read, and is empty";
}

TEST_F(PanelTest, ItStopsTheClockAndOnlyABattlesCommandsInABattleCloseIt) {
    GoToMenu();
    auto panel = DebugView::instance;
    // A second setup must keep the panel that is there, not build another.
    DebugView::Setup();
    EXPECT_EQ(DebugView::instance.Get(), panel.Get());
    auto& drawer = Rectangle::On(*panel->FindDeep("Panel"));
    // Closed, the drawer stands its own width further to the side than when open, where x is 65.
    EXPECT_EQ(drawer.Position().x, drawer.Size().x + 65);

    Open("Commands");
    // In the menu neither command closes the panel: it stays in its open place and the clock
    // stands still.
    Play("tap killAll\ntap toggleAttack\nhold Return 0.1\nwait 0.4\nexpect no object SelectRandom");
    EXPECT_EQ(drawer.Position().x, 65);
    EXPECT_EQ(Engine::Time().scale, 0);

    Play(
        "tap LevelsTab\ntap selectMap\ntap nameless\nexpect object SelectRandom within 2\nwait 0.5\ntap "
        "SelectRandom\nwait 1");
    Open("Commands");
    // The same command in a battle closes the panel, and time goes on.
    Play("tap toggleAttack\nwait 0.3");
    EXPECT_FALSE(Map().Player()->Attack()->IsEnabled());
    EXPECT_EQ(Engine::Time().scale, 1);
    // The panel is opened and closed over a paused battle. Closing it must bring back the clock as
    // it was, not simply start it.
    Play("tap Pause\nwait 0.3\ntap DebugHandle\nwait 0.3\ntap DebugHandle\nwait 0.3\nexpect scene Pause");
    EXPECT_EQ(Engine::Time().scale, 0) << "the battle is still paused";
    Play("tap GoOn\nwait 0.3");
    Open("Commands");
    Play("tap DebugUI/killAll");
    EXPECT_TRUE(Map().GetEnemies(BattleSide::Enemy())[0]->isDie);
    EXPECT_EQ(Engine::Time().scale, 1);
}

TEST_F(PanelTest, GiftsStayInTheirRangesAndAPresetChangesAllOrNothing) {
    GoToMenu();
    // Both gifts are given twice, so the figures below are double: one call gives 500,000 coins
    // and one piece of each base gear.
    for (int i = 0; i < 2; ++i) DebugCommands::AddResources(), DebugCommands::AddGears();
    auto& resources = Runtime::ResourceSettings();
    EXPECT_EQ(Coins(), 1'000'000);
    EXPECT_EQ(resources.MagicParts("mira").Value(), 1000);
    EXPECT_EQ(resources.Receipts(GearType::Ring).Value(), 200);
    auto spare = Runtime::EquipData().Gear();
    EXPECT_EQ(spare.size(), 2 * GameSettings::GearsBase().size());
    for (auto& gear : spare) {
        EXPECT_NE(gear->properties.quality, GearQuality::Epic);
        // Levels run from 1 to 9, as the upper bound is excluded.
        EXPECT_THAT(gear->properties.level, testing::AllOf(testing::Ge(1), testing::Lt(10)));
    }

    for (auto& preset : Runtime::GameSettings().developmentCharacterPresets) {
        CharacterPresetController::ChangePreset(preset);
        EXPECT_EQ(Runtime::EquipData().EquippedGear().size(), preset.slots.size()) << preset.developName;
        // The count rises by the preset's slots alone, whatever was worn before, so changing
        // presets doesn't pile up gear.
        EXPECT_EQ(Runtime::EquipData().Gear().size(), spare.size() + preset.slots.size()) << "what he wore is gone";
        EXPECT_GE(PlayerSettingsSync(preset.name).MaxLevel(), preset.level) << "his rank lets him fight at that level";
    }
    int level = Runtime::PlayerSettings().GetCharacterLevel("finn");
    // The second slot names gear that doesn't exist. The error must come before anything is
    // changed: the level stays as it was, not 2, and the six pieces stay on.
    CharacterPresetExport faulty{"Faulty", "finn", 2, {{"WoolSocks"}, {"GlassSlippers"}}};
    EXPECT_THAT(FailureOf([&] { CharacterPresetController::ChangePreset(faulty); }), HasSubstr("GlassSlippers"));
    EXPECT_EQ(Runtime::PlayerSettings().GetCharacterLevel("finn"), level);
    EXPECT_EQ(Runtime::EquipData().EquippedGear().size(), 6u);
}

TEST_F(PanelTest, TheLevelSwitchLiftsTheMarkChangesTheModeAndSurvivesAMapThatCannotBegin) {
    GoToMenu();
    auto& state = Runtime::PlayerState();
    Open("Levels");
    // On the first world prevBtn has nowhere to go, so the tap on nxtBtn leads to world_2.
    Play("tap prevBtn\ntap nxtBtn\nexpect scene world_2 within 2\nwait 0.5\ntap ByDefault\nwait 1");
    // Worlds count from 0, so 1 stands for world_2.
    EXPECT_EQ(state.level->last_world, 1);
    Open("Levels");
    Play("tap prevBtn\nexpect scene world_1 within 2\nwait 0.5\ntap Variant3\nwait 1");
    // Going back to world_1 doesn't lower the mark.
    EXPECT_EQ(state.level->last_world, 1);
    EXPECT_EQ(Map().GetAllSectionData()[0].name, "dell");
    EXPECT_EQ(Map().GetAllSectionData()[3].name, "brambles") << "the last of two";

    Open("Levels");
    Play("tap selectMap\ntap hardmode_2\nexpect scene hardmode_2 within 2\nwait 0.5\ntap ByDefaultFirstRun\nwait 1");
    EXPECT_TRUE(state.hardMode.active);
    EXPECT_EQ(state.hardMode.maxWorld, 1);

    Open("Levels");
    // This map can't begin; the game has to end up in the main scene with one logged error, not
    // hang in the loading.
    Play("tap selectMap\ntap mapless\nexpect scene Main within 3");
    EXPECT_THAT(test->TakeErrors(), testing::ElementsAre(HasSubstr("Build maps without editor not supported")));
}

TEST_F(PanelTest, ALevelOfTheHeroRunIsPlayedInItsModeAlsoWhileNoEventIsOpen) {
    GoToMenu();
    DebugSettings::Current().skipGameplayStoppers = true;
    auto& provider = Runtime::LevelSettingsProvider();
    auto name = provider.Get(GameMode::HeroRun).Levels().at(1).name;
    Open("Levels");
    // The rest of the test plays this level, so there is no use in going on without it.
    ASSERT_TRUE(The<LevelSwitchController>().TryFindMapInGameMode(GameMode::HeroRun, name));
    Play("expect scene " + name + " within 2\nwait 0.5\ntap Manual\ntap AddRecomendation\ntap Complete\nwait 1");
    EXPECT_EQ(provider.CurrentGameMode(), GameMode::HeroRun);
    // Wins the level and collects the reward; the mode must go back to the default one with the
    // scene.
    Play("tap killAll\nexpect scene LevelSuccess within 8\nwait 5\ntap Collect\nexpect scene Main within 3\nwait 0.2");
    EXPECT_EQ(provider.CurrentGameMode(), GameMode::Default);
    // A win in another mode doesn't count as progress in the normal levels.
    EXPECT_EQ(Runtime::PlayerState().level->current, 0);
}

TEST_F(PanelTest, ItOpensAlsoWhileATutorialHoldsTheFinger) {
    GoToMenu();
    CustomStandaloneInputModule::Current().SetRecieverList({nullptr});  // blocks all input, as a tutorial does
    Open("Commands");
    Play("tap addResources");
    // One gift of coins shows that the tap got through the block.
    EXPECT_EQ(Coins(), 500'000);
}

TEST_F(PanelTest, ALevelCanBeChangedAndTheGameResetFromTheSquadRoad) {
    GoToMenu();
    DebugSettings::Current().stickmansAlwaysOn = true;
    Open("Levels");
    Play("tap nxtBtn\nexpect scene world_2 within 2\nwait 0.5\ntap ByDefault\nwait 1.5\nexpect no object nextSection");
    Open("Levels");
    Play("tap prevBtn\nexpect scene world_1 within 2\nwait 0.2\ntap SelectRandom\nwait 1.5\nexpect scene Forest_1");
    Open("Commands");
    // Killing all closes the panel in a battle, so it has to be opened again for the next command.
    Play("tap DebugUI/killAll\nwait 0.3");
    Open("Commands");
    // The reset must also unload the level, not just show the main scene over it.
    Play("tap reset\nwait 0.5\nexpect scene Main\nexpect no scene Forest_1");
}

TEST_F(PanelTest, TheSwitchesWorkAtOnceAndTwoOutliveTheRun) {
    GoToMenu();
    Play("open Nameless\nwait 0.1\ntap SelectRandom\nwait 1\nexpect object nextSection");
    Open("Switches");
    Play("tap showDebugBattleAction\ntap showFPS\ntap ignoreTrustedTime\ntap skipStoppers\ntap stickmansAlwaysOn");
    // The button goes and the frame counter comes while the battle is running, without loading it
    // anew.
    Play("expect no object nextSection\nexpect object DebugFPS");
    EXPECT_TRUE(DebugSettings::Current().skipGameplayStoppers && DebugSettings::Current().stickmansAlwaysOn &&
                TimeUtils::IgnoreTimeCheck());

    // After a new start the button is still hidden and the counter still shown, so these two
    // switches were stored.
    GoToMenu();
    Play("open Nameless\nwait 0.1\ntap SelectRandom\nwait 1\nexpect no object nextSection\nexpect object DebugFPS");
    Open("Switches");
    Play("tap showFPS\nexpect no object DebugFPS");
}

TEST_F(PanelTest, ItsFiguresFollowTheCountersAndThePools) {
    GoToMenu();
    Open("Figures");
    // Changed while the page is open, so the page has to follow the counter; the initial value
    // beside it stays at 50.
    Runtime::ResourceSettings().gems->SetValue(7);
    Play("expect text Variables/Gems/Value 7\nexpect text Variables/Gems/Initial 50");

    auto& pool = *Runtime::Context().GetPools().begin()->second;
    // Three of five copies are taken, which leaves the 2/5 shown in red; the untouched pool is
    // green.
    for (int i = 0; i < 3; ++i) pool.Take();
    auto report = PoolReport();
    EXPECT_THAT(report.substr(0, 53), StartsWith("EnemyDeath - <color=red> 2/5</color>   "));
    EXPECT_THAT(report.substr(53), StartsWith("EnemySpawn - <color=green> 5/5</color>   "));
    // The cells are padded by what can be seen. Without its colour tags either is 34 characters
    // wide; "green" has two letters more than "red", hence 55 against 53.
    EXPECT_EQ(report.find('\n'), 53u + 55);
}

TEST_F(PanelTest, TheLogKeeps150MessagesNewestFirstAndASceneShowsTenLines) {
    GoToMenu();
    auto& small = Object::Make("Small");
    auto& lines = small.Add<Text>();
    small.Add<DebugText>();
    for (int i = 0; i < 150; ++i) Log::Info("line " + std::to_string(i));
    // One message with two lines takes two numbers in the small view, 151 and 152, so its ten
    // lines begin at 143.
    Log::Warning("one\ntwo");
    EXPECT_THAT(lines.Plain(),
                testing::AllOf(StartsWith("143 [INFO]: line 142\n"), EndsWith("\n151 [WARN]: one\n152 [WARN]: two")));

    The<DebugLogView>().CopyLogs();
    std::string copied = Engine::Device().Clipboard();
    EXPECT_THAT(copied, testing::ContainsRegex("^[0-9]+ <color=yellow>.WARN.</color>: one[0-9]+ <color=yellow>"));
    EXPECT_THAT(copied, EndsWith(": line 1"));
    // One break between any two of the 150 messages. The break inside the warning is gone, so
    // "one" is followed directly by the next number.
    EXPECT_EQ(std::ranges::count(copied, '\n'), 149);

    auto& page = *DebugView::instance->FindDeep("LogText")->Find<Text>();
    // A closed page isn't filled; it catches up when it is opened and from then on follows new
    // messages at once.
    EXPECT_EQ(page.Value(), "") << "nobody looks";
    Open("Log");
    EXPECT_EQ(page.Value(), copied);
    Log::Error("lost");
    // An error comes first, as the newest, and has the place it was logged from on a line of its
    // own.
    EXPECT_THAT(page.Value(),
                testing::ContainsRegex("^[0-9]+ <color=red>.ERROR.</color>: lost\n.debug/PanelTest.cpp:"));
    test->TakeErrors();
}

TEST(LogLineFormat, OnlyErrorsShowTheShortFramesOfOurOwnCode) {
    // Two places survive: p/q/r:42, cut to its last two parts, and s:7. Dropped are the one under
    // System, the one in angle brackets, "nowhere" without a line number and that:5, which has no
    // "at" before it on its line.
    const char* trace = "Go() (at p/q/r:42) at s:7\nat System/x:1\n(at <8f3>:0)\nat nowhere\nthat:5";
    LogLineFormat format;
    EXPECT_EQ(format.Write(LogLevel::Error, "no", trace, ""), "01 <color=red>[ERROR]</color>: no\n[q/r:42] [s:7] ");
    // The number goes on from the call before, and a warning leaves out the trace.
    EXPECT_EQ(format.Write(LogLevel::Warning, "hm", trace, ""), "02 <color=yellow>[WARN]</color>: hm");
    EXPECT_THAT(format.Write(LogLevel::Error, "no", "nothing", ""), EndsWith(": no\n"));
    // A trace of nothing but blanks adds no line break, while one with text but no usable frame
    // still does.
    EXPECT_THAT(format.Write(LogLevel::Error, "no", " \n", ""), EndsWith(": no"));
}
