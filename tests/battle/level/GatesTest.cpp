/*
 * Leads the hero through four sections with different gates and checks that each gate holds him,
 * opens, lets him pass and shuts for good. The fixture counts the toggles of all gates in one
 * number and the movements of the stakes in another. The main test runs the same steps in each
 * section, and also checks that the ground and the navigation move on with the hero.
 */
#include "battle/actors/hero/Player.h"
#include "battle/level/LevelGame.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/walls/DoorSectionWall.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"

namespace {

/// A map with an empty section of each world, and another one at the end.
class GatesTest : public LevelGame {
protected:
    GatesTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {isVersion2: true, worldObjects: Forest}
  children:
    - {name: Ivy, MapItemSection: {index: 0, data: ForestSection}}
    - {name: Stakes, MapItemSection: {index: 1, data: WinterSection, worldStyle: Winter}}
    - {name: Bridge, MapItemSection: {index: 2, data: LavaSection, worldStyle: Lava}}
    - {name: Door, MapItemSection: {index: 3, data: CemeterySection, worldStyle: Cemetery}}
    - {name: End, MapItemSection: {index: 4, data: Throne}}
)") {
        Engine::Time().SetWallClock(1'800'000'000'000);
        Engine::Scenes().LoadNow("Map");
        test.Seconds(0.2);
        // Every gate adds to the same counter, so it has to be set back to 0 for each section.
        for (auto* gate : Engine::Scenes().FindFirst<MapInfo>()->Owner().FindAllInChildren<SectionGate>())
            gate->toggled.Subscribe([this](bool) { ++toggles; });
        Runtime::EventService().Battle.SectionGatesToggle.Subscribe([this](Object&) { ++stakesMoved; });
    }
    static Object& Hero() { return CurrentMap().Player()->Owner(); }
    void Walk(const char* key, double seconds) {
        Engine::Input().Hold(key);
        test.Seconds(seconds);
        Engine::Input().Let(key);
    }
    int toggles = 0, stakesMoved = 0;
};

}  // namespace

TEST_F(GatesTest, EveryKindHoldsTheHeroUntilItOpensAndShutsBehindHim) {
    for (int index = 0; index < 4; ++index) {
        auto& section = *CurrentMap().GetCurrentSectionData();
        SCOPED_TRACE(section.name);
        // The ground is remembered before he goes on, because the section's own list is empty
        // afterwards.
        auto ground = section.surfaceData.at(0);
        // He starts right at the exit. Walking for 0.4 seconds would bring him through if the gate
        // were open.
        Hero().SetPosition(section.EndPosition());
        Walk("Up", 0.4);
        EXPECT_LT(Hero().Position().z, section.bounds.Max().z - 1);
        // Runs until the gate reports its first toggle, the opening. He then walks in short steps,
        // so that he stops soon after the next section has become the current one.
        for (toggles = 0; toggles == 0;) test.Frames();
        while (CurrentMap().CurrentSectionIndex() == index) Walk("Up", 0.05);
        // One toggle is for opening and one for shutting behind him.
        EXPECT_EQ(toggles, 2);
        // He walks back against the shut gate and must not get more than half a unit into the old
        // section.
        Walk("Down", 0.4);
        EXPECT_GT(Hero().Position().z, section.bounds.Max().z - 0.5f);

        auto& next = *CurrentMap().GetCurrentSectionData();
        EXPECT_EQ(next.surfaceData, std::vector{ground}) << "the ground has moved on with him";
        EXPECT_TRUE(section.surfaceData.empty());
        // An infinite coordinate means that there is no walkable point within reach. The section
        // he left is gone from the navigation, and the new one is in it.
        EXPECT_TRUE(std::isinf(Engine::Navigation().NearestPoint(section.bounds.centre, 1).x));
        EXPECT_FALSE(std::isinf(Engine::Navigation().NearestPoint(next.bounds.centre, 1).x));
    }
    EXPECT_EQ(stakesMoved, 4) << "two pieces went down and up";
    test.Seconds(0.6);
    auto& door = Engine::Scenes().FindFirst<DoorSectionWall>()->Owner();
    EXPECT_TRUE(door.FindChild("Sealed")->IsActive());
    EXPECT_FALSE(door.FindChild("Door")->IsActive());
}
