/*
 * Plays the gear tab and the screens around it: dragging pieces onto slots, the details with their
 * upgrades, the choice of the best gear, fusing, the turning hero and the ability slots. The tests
 * give the player pieces, open the tab, and act through scripts or, where a script can't, through
 * the input and the buttons directly. They then compare the owned pieces, described as short
 * texts, and the widgets on the screen. Waits in the scripts matter, because many checks ask what
 * a tap does while an animation is still running or after it has ended.
 */
#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "engine/world/World.h"
#include "game/HomeGame.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "state/records/PlayerState.h"
#include "ui/screens/gear/EquipDetailsPopup.h"
#include "ui/screens/gear/GearReceiptRow.h"
#include "ui/screens/gear/fuse/FuseResultScreen.h"
#include "ui/screens/gear/fuse/FuseStatItem.h"
#include "ui/screens/gear/tiles/EquipOption.h"
#include "ui/screens/gear/tiles/EquipSlot.h"
#include "ui/screens/heroes/ShownStats.h"
#include "ui/widgets/layouts/RecyclingList.h"

namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

// Turns pieces into texts, so that a failed comparison names the gear instead of printing
// pointers.
class GearTest : public HomeGame {
protected:
    /// Describes a piece of gear, for example as "IronRing Great 3 RingLeft".
    static std::string Told(const EquipGear& piece) {
        // The slot reads Default for a piece that isn't worn, so "RubyRing Rare 1 Default" lies in
        // the list and "IronRing Common 1 RingRight" is on the hero.
        auto& its = piece.properties;
        return fmt::format("{} {} {} {}", piece.gear->Name(), NameOf(its.quality), its.level, NameOf(its.gearSlotName));
    }
    // Keeps the order in which the player's data holds the pieces, which a test may compare with
    // ElementsAre.
    static std::vector<std::string> Owned() {
        std::vector<std::string> all;
        for (auto& piece : Runtime::EquipData().Gear()) all.push_back(Told(*piece));
        return all;
    }
    // A tile's name belongs to its place in the list, not to a piece. After the list changes, the
    // same name can show other gear.
    static GearItem& Tile(std::string_view name) { return *Named(name).Find<GearItem>(); }
    void OpenTab() { Play("tap GearTab\nwait 0.1"); }
};

}  // namespace

TEST_F(GearTest, GearIsDraggedOntoSlotsAndBack) {
    // Without further arguments a piece is Common and of level 1.
    auto ruby = Give("RubyRing", GearQuality::Rare), iron = Give("IronRing"), hat = Give("LeatherCap");
    OpenTab();
    EXPECT_TRUE(Tile("Tile1").Owner().FindDeep("New")->IsActive());

    // The wait lets the tile come back from the wrong slot before its opacity is checked.
    Play("drag Tile1 Pants 0.1 0.6\nwait 0.7");
    EXPECT_FALSE(ruby->IsDressed()) << "a ring is no pair of pants";
    EXPECT_EQ(Tile("Tile1").Opacity(), 1);
    Play("press Tile1 0.6\nwait 0.7");
    EXPECT_FALSE(IsOpen("EquipDetails")) << "a long press is no tap";
    EXPECT_FALSE(Named("Carried").IsActive());
    EXPECT_FALSE(Named("DropRingLeft").IsActive());

    // Once the ruby ring is worn, the first tile is the cap, so the second drag moves another
    // piece under the same name. SockLeft is the slot that takes hats.
    Play("drag Tile1 RingRight 0.1 0.6\nwait 1.4\ndrag Tile1 SockLeft 0.1 0.6\nwait 1.4");
    EXPECT_EQ(ruby->properties.gearSlotName, GearSlotName::RingRight);
    EXPECT_EQ(hat->properties.gearSlotName, GearSlotName::SockLeft);
    // The iron ring is dropped on a slot that is taken, which must send the ruby ring back to the
    // list. The cap is then undressed by a drag from its slot to the list.
    Play("expect text GearHealth 445 within 1\ndrag Tile1 RingRight 0.1 0.6\ndrag SockLeft GearList 0.1 0.6\nwait 1.1");
    // Dressing and swapping change the slots but not the order of the owned pieces.
    EXPECT_THAT(Owned(),
                ElementsAre("RubyRing Rare 1 Default", "IronRing Common 1 RingRight", "LeatherCap Common 1 Default"));
    EXPECT_EQ(Tile("Tile1").Model(), ruby);
    EXPECT_EQ(Tile("Tile1").Opacity(), 1);
    // The ruby ring was worn once, so it comes back without its New mark.
    EXPECT_FALSE(Tile("Tile1").Owner().FindDeep("New")->IsActive());
}

TEST_F(GearTest, ATabThatIsLeftDuringADragScrollsAgain) {
    Give("IronRing");
    OpenTab();
    // The pointer is moved by hand, because the drag has to stay open while the tab changes. Its
    // position goes from 0 to 1 across the screen, hence the division by the screen's size.
    Engine::Input().Move(glm::vec2(Named("Tile1").Position()) / Engine::Screen().Size());
    Engine::Input().Press();
    Play("expect object Carried within 1");
    // Clicks the button itself, since the one pointer is still busy holding the tile.
    Named("WorldTab").Find<Button>()->Click();
    Engine::Input().Release();
    Play("wait 0.3");
    OpenTab();
    // Scrolling is off while a piece is carried. Leaving the tab has to turn it on again, or the
    // list would stay stuck.
    EXPECT_TRUE(Named("GearList").Find<ScrollView>()->vertical);
    EXPECT_FALSE(Named("Carried").IsActive());
    EXPECT_EQ(Tile("Tile1").Opacity(), 1);
}

TEST_F(GearTest, ALongListScrollsOnAFewRowsAndOpensNothing) {
    // Makes 80 pieces: socks of the levels 1 to 40, each followed by a ring.
    for (int level = 1; level <= 40; ++level) Give("WoolSocks", GearQuality::Epic, level), Give("IronRing");
    Runtime::EquipData().Receipts(GearType::Ring).SetValue(7);
    OpenTab();
    // Quick drags over the list are meant to scroll it; the first starts on a tile and must not
    // count as a tap.
    Play("drag Tile1 0.125,0.422 0.2\ndrag 0.5,0.2 0.5,0.4 0.2\nwait 0.1");
    EXPECT_FALSE(IsOpen("EquipDetails"));
    // Zero is the lower end of the list, where the receipts stand, and 1 is its top.
    Named("GearList").Find<ScrollView>()->SetNormalized({0, 0});
    Play("wait 0.1\nexpect text Receipt1 7");
    // For 80 pieces fewer than eight rows exist, as rows that scroll out of view are used again
    // for those that come in.
    EXPECT_LT(Named("GearRows").Children().size(), 8u);

    Named("GearList").Find<ScrollView>()->SetNormalized({0, 1});
    Play("wait 0.1");
    // The better quality comes first and then the higher level, so level 40 is on the first tile
    // and 39 on the second.
    EXPECT_EQ(Told(*Tile("Tile2").Model()), "WoolSocks Epic 39 Default");
    Play("tap Order\nexpect text Order/Label \"By type\"");
    // By type the rings come before the socks, although their quality is lower.
    EXPECT_EQ(Told(*Tile("Tile2").Model()), "IronRing Common 1 Default");
}

TEST_F(GearTest, TheDetailsEquipAndUpgradeOnceForEachPress) {
    auto cap = Give("LeatherCap", GearQuality::Great);
    Coins().SetValue(1'000);
    OpenTab();
    // The coins would do, but the one receipt that the upgrade needs is missing, so the tap must
    // change nothing.
    Play("tap Tile1\nwait 0.3\nexpect text GearLevel \"LEVEL 1/20\"\nexpect text ReceiptCount 0/1\ntap Upgrade");
    EXPECT_EQ(cap->properties.level, 1);
    Play("wait 0.6");
    EXPECT_LT(Named("Upgrade").Find<EffectGroup>()->saturation, 1) << "it can't be pressed";
    EXPECT_EQ(Named("ReceiptCount").Find<Text>()->colour, Runtime::ConstantGameSettings().palette.warningColor);
    EXPECT_EQ(Named("Effects").Children().size(), 2u) << "the third effect begins at a higher quality";
    Play("tap Details/Equip\nwait 0.3");
    EXPECT_TRUE(cap->IsDressed());
    EXPECT_FALSE(IsOpen("EquipDetails"));

    Runtime::EquipData().Receipts(GearType::Hat).SetValue(9);
    // The second tap on Upgrade comes half a second after the first, while the new level is still
    // being shown, and must be ignored.
    Play("tap SockLeft\nwait 0.6\ntap Upgrade\nwait 0.5\ntap Upgrade");
    EXPECT_EQ(cap->properties.level, 2) << "the next level only after this one was seen";
    // One upgrade costs 40 coins: 1000 - 40 = 960. The ignored tap took nothing.
    EXPECT_EQ(Coins().Value(), 960);
    // After the longer wait the button works again, and the level goes from 2 to 3.
    Play("wait 0.8\nexpect text Piece/Level \"  2\"\ntap Upgrade");
    EXPECT_EQ(cap->properties.level, 3);
    EXPECT_EQ(Named("Effects").Children().size(), 2u);
    Engine::Scenes().FindFirst<EquipDetailsPopup>()->TestText();
    EXPECT_EQ(Named("Effects").Children().size(), 3u);
    Play("tap Details/Close\nexpect text GearHealth 498 within 1");
}

TEST_F(GearTest, AnUpgradeThatIsResetLeavesThePictureAtRest) {
    Give("LeatherCap");
    OpenTab();
    Play("tap Tile1\nwait 0.3");
    auto& piece = Tile("Piece");
    auto& flash = *piece.Owner().FindInChildren<EffectGroup>();
    // Starts the animation on the tile itself, so no upgrade has to be bought.
    piece.Animate({});
    Play("wait 0.4");
    // Makes sure that the reset comes in the middle of the flash; otherwise the checks below would
    // pass without testing anything.
    ASSERT_GT(flash.white, 0);
    piece.ResetAnimation();
    // Gives a motion that survived the reset the time to change the picture again.
    Play("wait 0.2");
    EXPECT_EQ(flash.white, 0);
    EXPECT_EQ(flash.Owner().Local().scale, glm::vec3(1));
    EXPECT_EQ(piece.Owner().FindDeep("Level")->Find<Text>()->FontSize(), 28);
}

TEST_F(GearTest, TheBestGearIsTheRarestAndThenThatOfTheHighestLevel) {
    // Quality goes before level: the Epic medallion of level 1 must win over the Rare one of level
    // 10.
    Give("SunMedallion", GearQuality::Epic, 1), Give("SunMedallion", GearQuality::Rare, 10);
    // There are two ring slots. The Great iron ring takes one, and for the other the Common ruby
    // ring of level 3 beats the iron ring of level 1.
    Give("IronRing"), Give("RubyRing", GearQuality::Common, 3), Give("IronRing", GearQuality::Great);
    auto cap = Give("LeatherCap"), socks = Give("QuickSocks", GearQuality::Great);
    // Both slots are already filled: the cap has to be replaced by a better hat, while the socks
    // are the best there are and stay.
    cap->Equip(), socks->Equip();
    Give("RangerHat", GearQuality::Great);  // has less health than the cap
    OpenTab();
    Play("tap EquipBest\nwait 1");
    std::vector<std::string> worn;
    for (auto& piece : Runtime::EquipData().EquippedGear()) worn.push_back(Told(*piece));
    // The pieces are compared in no order, since only what is worn in which slot counts.
    EXPECT_THAT(worn, UnorderedElementsAre("SunMedallion Epic 1 Medallion", "IronRing Great 1 RingLeft",
                                           "RubyRing Common 3 RingRight", "RangerHat Great 1 SockLeft",
                                           "QuickSocks Great 1 SockRight"));
}

TEST_F(GearTest, ThreeAlikeAreFusedOnTheirHighestLevelAndAllOfItIsKept) {
    Give("SunMedallion", GearQuality::Epic);
    Give("IronRing", GearQuality::Rare), Give("IronRing", GearQuality::Rare);
    // Four caps for a fuse of three: the test can leave out the one that is worn, at level 7, and
    // fuse the levels 3, 5 and 1.
    for (int level : {3, 7, 5, 1}) Give("LeatherCap", GearQuality::Common, level);
    OpenTab();
    Play("tap EquipBest\ntap OpenFuse\nwait 0.1");
    EXPECT_EQ(Told(*Tile("Piece1").Model()), "LeatherCap Common 7 SockLeft") << "what can be fused comes first";
    // Can't be fused, because it already has the highest quality.
    Play("tap Piece5\nexpect text FuseTitle \"Choose three of a kind\"");
    // Tapping a chosen piece again, or a piece of another kind, must add nothing. Cell2 gives its
    // cap back and Piece2 takes the place, so two are chosen and Fuse stays hidden.
    Play("tap Piece3\ntap Piece3\ntap Piece6\ntap Piece1\nwait 0.3\ntap Cell2\nwait 0.3\ntap Piece2");
    EXPECT_FALSE(Named("Fuse").IsActive());
    // The third cap fills the cells, so Piece1 finds no room. Emptying Cell1 asks for another
    // piece, and Piece3 completes the set of Piece2, Piece3 and Piece4.
    Play("tap Piece4\ntap Piece1\nwait 0.3\ntap Cell1\nexpect text FuseTitle \"Add more of the same\"");
    Play("tap Piece3\nexpect text FuseTitle \"The highest level stays!\"\nwait 0.6\ntap Fuse");
    // A second click right after the tap must not fuse again, which the count of 1 below confirms.
    Named("Fuse").Find<Button>()->Click();
    // Seven pieces less three, plus the new one, are five. The new cap is Great and has level 5,
    // the highest of 3, 5 and 1. The same matcher is used again after the restart.
    auto after =
        UnorderedElementsAre("SunMedallion Epic 1 Medallion", "IronRing Rare 1 RingLeft", "IronRing Rare 1 RingRight",
                             "LeatherCap Common 7 SockLeft", "LeatherCap Great 5 Default");
    EXPECT_THAT(Owned(), after);
    EXPECT_EQ(Runtime::PlayerState().statisticData->gearFuseCount, 1);

    Play("tap GoOn\nexpect text FusedQuality Great within 2\nwait 1.2");
    // The better cap has two lines: a value that it had before and that grew, and an effect that
    // came with the new quality and is marked New.
    auto lines = Named("Stats").FindAllInChildren<FuseStatItem>();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0]->Owner().FindDeep("Now")->Find<Text>()->Value(), "+126");
    EXPECT_FALSE(lines[0]->Owner().FindDeep("New")->IsActive());
    EXPECT_TRUE(lines[1]->Owner().FindDeep("New")->IsActive());
    Play("hold Escape 0.1\nwait 0.1");  // one press closes only the result, not the fuse screen below it
    Play("expect text FuseTitle \"Choose three of a kind\"");
    // The fuse screen below has to be rebuilt after the result, with the five pieces that are
    // left.
    EXPECT_EQ(Named("FuseGrid").FindAllInChildren<GearItem>().size(), 5u);
    Play("hold Escape 0.1\nwait 0.1");
    EXPECT_EQ(Told(*Tile("Tile1").Model()), "LeatherCap Great 5 Default");

    Play("wait 2\nkill");
    Start();
    Play("expect scene Main within 5");
    // After the kill only the saved state is left, and it has to give the same pieces and the same
    // count.
    EXPECT_THAT(Owned(), after);
    EXPECT_EQ(Runtime::PlayerState().statisticData->gearFuseCount, 1);
}

TEST_F(GearTest, ASampleOfAFuseIsOneQualityBetter) {
    auto& screen = LoadAsset<Template>("FuseResult")->Copy(&Named("AdditionPages"));
    // Plays the result screen on sample gear, without any fuse, so the player's pieces aren't
    // needed.
    screen.Find<FuseResultScreen>()->DebugAnimate();
    Play("expect text FusedQuality Rare within 4");
    EXPECT_EQ(Told(*screen.FindDeep("After")->Find<GearItem>()->Model()), "LeatherCap Rare 10 Default");
}

TEST_F(GearTest, TheHeroIsTurnedAndFacesThePlayerAgain) {
    OpenTab();
    // The name of the picture tells which side of the hero is shown.
    auto shown = [] { return Named("CharacterPreviewContainer").FindInChildren<Image>()->icon->Name(); };
    EXPECT_EQ(shown(), "Finn");
    // A drag across most of the screen's width turns the hero round.
    Play("drag 0.25,0.75 0.95,0.75 0.5\nwait 0.5");
    EXPECT_EQ(shown(), "FinnBack");
    // Leaving the tab and coming back must reset the turn.
    Play("tap WorldTab\nwait 0.3");
    OpenTab();
    EXPECT_EQ(shown(), "Finn");
}

TEST_F(GearTest, SlotsAndOptionsOfAbilitiesShowWhatTheyHold) {
    auto& option = LoadAsset<Template>("EquipOption")->Copy(&Named("AdditionPages"));
    // Collects what both widgets report, in order, so one comparison at the end shows missing
    // calls as well as extra ones.
    std::vector<std::string> heard;
    option.Find<EquipOption>()->onToggle.Subscribe([&](auto& id) { heard.push_back(id); });
    option.Find<EquipOption>()->Build("rain", LoadAsset<Icon>("Star"), GearQuality::Rare, 3, false);
    // Built a second time before the tap, as happens when a widget is used again. The tap must
    // still be reported once, not once for each Build.
    option.Find<EquipOption>()->Build("rain", LoadAsset<Icon>("Star"), GearQuality::Rare, 0, true);
    Play("expect text EquipOption/Count 3\nexpect object EquipOption/Taken\ntap EquipOption");
    option.Destroy();

    auto& slot = *LoadAsset<Template>("EquipSlot")->Copy(&Named("AdditionPages")).Find<EquipSlot>();
    slot.onClick.Subscribe([&] { heard.push_back("slot"); });
    // This slot is locked until level 5. Its tap must not be reported, so the one "slot" at the
    // end comes from the filled slot.
    slot.Build(std::make_shared<ActiveAbilitiesSlot>(5, false, nullptr, 0));
    Play("expect text EquipSlot/Locked \"LVL 5\"\ntap EquipSlot");
    slot.Build(std::make_shared<ActiveAbilitiesSlot>(1, true, nullptr, 0));
    Play("expect object EquipSlot/Empty");
    auto rain = LoadAsset<Ability>("ArrowRain");
    // The same slot goes from locked to empty to filled, and each Build has to hide what the one
    // before it showed.
    slot.Build(std::make_shared<ActiveAbilitiesSlot>(1, true, rain, 2));
    Play("expect text EquipSlot/Filled 2\ntap EquipSlot");
    EXPECT_THAT(heard, ElementsAre("rain", "slot"));
}

TEST_F(GearTest, RoundsThroughBothTabsLeaveNothingBehind) {
    for (int i = 0; i < 3; ++i) Give("IronRing");
    // Walks through the heroes, the gear, the details and the fuse screen, and returns the counts
    // that would grow if a screen left objects, tweens or subscriptions behind.
    auto round = [this] {
        Play(
            "tap HeroesTab\nwait 0.1\ntap Hero2\ntap Hero1\ntap GearTab\nwait 0.1\ntap Tile1\ntap Details/Close\nwait "
            "0.3");
        // The last wait lets the closing animations end before anything is counted.
        Play("tap OpenFuse\ntap Piece1\ntap CloseFuse\nwait 0.6");
        return std::tuple(Engine::World().ObjectCount(), Engine::Tweens().Count(),
                          Runtime::EquipData().OnEquipItemChange.Count(), Coins().OnUpdate.Count());
    };
    // The first round is the measure, as it already includes what is made on the first visit.
    // Something left behind once in each round would make the third count two higher.
    auto first = round();
    round();
    EXPECT_EQ(round(), first);
}
