/*
 * Checks how a section gets its shape, from its walls, sides and floor to its water cells and
 * navigation. Most fixture tests copy a section template through Fitted, which sets its measures
 * and lets the scaler adapt the parts, and then read positions and colliders. The plain tests need
 * no running game and feed cells directly to the calculators. Expected numbers follow from the
 * given sizes, so a change to a template or a scaling rule shows up here.
 */
#include "battle/level/LevelGame.h"
#include "battle/level/layout/LevelObjectsSettings.h"
#include "battle/level/layout/MapBuilder.h"
#include "battle/level/layout/SectionPlan.h"
#include "battle/level/layout/SectionTemplateScaler.h"
#include "battle/level/layout/WaterIndexCalculator.h"
#include "battle/level/look/Shoreline.h"
#include "battle/level/look/Sides.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"
#include "battle/level/waves/SectionNavMesh.h"
#include "engine/data/Document.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/CharacterController.h"

namespace {

class SectionLayoutTest : public LevelGame {
protected:
    SectionLayoutTest() { Engine::Scenes().LoadNow("Map"); }

    // The measures must be set before Sync, which fits the section's parts to them. A topWidth of
    // -1 means that no section follows.
    static Object& Fitted(const char* kind, glm::vec2 size, int topWidth) {
        auto& section = LoadAsset<Template>(kind)->Copy();
        auto& measures = *section.Find<SectionTemplate>();
        measures.size = size;
        measures.topWidth = topWidth;
        measures.gate = 100;
        section.Find<SectionTemplateScaler>()->Sync();
        return section;
    }
    static std::vector<float> PiecesOf(const Object& section) {
        std::vector<float> places;
        // Pieces that aren't needed for a width stay in the section as inactive children, so they
        // have to be skipped here.
        for (auto* piece : section.FindChild("Section Wall")->Children())
            if (piece->IsActive()) places.push_back(piece->Local().position.x);
        return places;
    }
};

}  // namespace

TEST_F(SectionLayoutTest, EndWallsAndExitFitTheNeighbour) {
    struct Case {
        float width;
        int next;
        float wallWidth, wallCentre;
        std::vector<float> pieces;
    };
    // The wall runs from half the narrower width to half the wider one plus 1. For 11 and 7 that
    // is 3.5 to 6.5, so 3 wide around 5, and swapping the two changes nothing. Without a neighbour
    // it runs from -1 to 6, past the middle, and no exit pieces remain.
    for (auto& one : {Case{11, 7, 3, 5, {-3, -1, 1, 3}}, Case{7, 11, 3, 5, {-3, -1, 1, 3}}, Case{10, -1, 7, 2.5f, {}},
                      Case{4.5f, 6, 1.75f, 3.125f, {-1.25f, 0.75f, 2.75f}}}) {
        auto& section = Fitted("Section", {one.width, 20}, one.next);
        auto& wall = *section.FindChild("Top Wall Left")->Find<BoxCollider>();
        EXPECT_EQ(wall.Size().x, one.wallWidth);
        EXPECT_EQ(wall.Bounds().centre, glm::vec3(one.wallCentre, 1, 10.5f));
        EXPECT_EQ(PiecesOf(section), one.pieces);
    }
}

TEST_F(SectionLayoutTest, ALongSectionHasMorePiecesAtItsSidesAndTheLastHasNoExit) {
    auto& hall = Fitted("CemeterySection", {10, 40}, -1);
    auto& side = *hall.FindChild("Left Side");
    // The side stands at the left edge, -10 / 2 = -5.
    EXPECT_EQ(side.Local().position, glm::vec3(-5, 0, -7.5f));
    ASSERT_EQ(side.Children().size(), 2u);
    EXPECT_EQ(side.Children()[1]->Local().position.z, 15);
    EXPECT_FALSE(hall.FindChild("Section Wall")->IsActive());
}

TEST_F(SectionLayoutTest, SidesLieAroundTheWholeField) {
    auto& root = Object::Make("[SIDES]");
    MapGenerationUtils::GenerateSides({&root, {}, {}, {}}, {{{0, 0, 0}, {0, 0, 100}, {10, 0, 100}, {10, 0, 0}}});
    auto mesh = [&](const char* name) { return root.FindChild(name)->Find<MeshView>()->Mesh(); };
    EXPECT_EQ(root.Children().size(), 8u);
    auto strip = mesh("[Side left]");
    // The strip consists of three quads with 4 vertices and 6 indices each, so 12 and 18 in all.
    // Each quad covers a third of the length, 100 / 3 = 33.333, and the last one reaches 0.08
    // beyond the end.
    ASSERT_EQ(strip.vertices.size(), 12u);
    EXPECT_EQ(strip.triangles.size(), 18u);
    EXPECT_NEAR(strip.vertices[2].z - strip.vertices[0].z, 33.333, 0.001);
    EXPECT_EQ(strip.vertices[11], glm::vec3(0, 0, 100.08f));
    EXPECT_GT(strip.uv[0].x, strip.uv[1].x) << "its picture is read from right to left";
    EXPECT_NEAR(mesh("[Side start middle]").vertices[0].z, -19.74, 0.001);
    EXPECT_LT(glm::distance(mesh("[Side end right]").vertices[2], {17, 0, 122.56f}), 0.001);

    auto& other = Object::Make("[SIDES]");
    Bounds floor{.extents = {5.5f, 0, 7.5f}};
    WorldStyleGlobalSideBuilder().Build(other, {0, 0, 0}, floor, {0, 0, 30}, floor);
    glm::vec3 corner = other.FindChild("[Side start middle]")->Find<MeshView>()->Mesh().vertices[1];
    // The floor's near left corner is at -5.5, -7.5. The strip meets it 0.25 higher and reaches
    // 0.2 over the floor's edge, to -7.3.
    EXPECT_LT(glm::distance(corner, {-5.5f, 0.25f, -7.3f}), 0.001);
}

TEST_F(SectionLayoutTest, ASectionWithMoreSurfacesThanTheOneBeforeGetsNewGround) {
    SectionData before, section;
    auto& root = Fitted("Section", {6, 6}, -1);
    section.sectionRoot = &root;
    // Centre and half size: 3 on each side of the middle make the 6 by 6 section.
    section.bounds = {{0, 0, 0}, {3, 0.5f, 3}};
    section.surfaces = {root.Find<NavSurface>()};
    auto& spikes = LoadAsset<Template>("SpikeStatic")->Copy(&root);
    spikes.SetPosition({0, 0, -1});
    Runtime::Context().Run(MapGenerationUtils::UpdateNavMeshAsync(before, section));
    test.Frames(3);
    EXPECT_EQ(section.surfaceData.size(), 1u);
    auto reaches = [&](unsigned areas) {
        // NearestPoint answers with an infinite x if there is no ground of the given areas within
        // 0.3 of the point.
        return !std::isinf(Engine::Navigation().NearestPoint({0, 0, -1}, 0.3f, areas).x);
    };
    // The ground under the spikes is part of the mesh, but belongs to another area than Walkable.
    // A path that allows all areas may cross it, and one restricted to Walkable may not.
    EXPECT_TRUE(reaches(Navigation::allAreas));
    EXPECT_FALSE(reaches(1u << Navigation::Area("Walkable")));
}

TEST_F(SectionLayoutTest, TheHeroSlidesAlongAPondAndRoundItsCorner) {
    auto& section = Fitted("Section", {8, 14.1f}, -1);
    auto& plan = section.Add<SectionPlan>();
    // The pond takes six of the eight cells in the middle row, so it spans x from -3 to 3 and
    // leaves one free cell at each end.
    Read(ParseYaml("{rows: [........, ........, ........, .~~~~~~., ........, ........, ........]}", "test"), plan,
         {.document = "test", .strict = true});
    plan.Lay(LoadAsset<WorldStyle>("Winter")->Kit());
    auto& hero = Object::Make("hero").Add<CharacterController>();
    hero.SetRadius(0.42f);
    hero.SetHeight(1.8f);
    // The capsule's lower end is at 0.92 - 1.8 / 2 = 0.02, just above the ground.
    hero.SetCentre({0, 0.92f, 0});
    auto comesPast = [&](float x, glm::vec3 way) {
        hero.Owner().SetPosition({x, 0, -1.5f});
        // The steps add up to 400 * 0.05 = 20, far more than the way past the pond, so a hero who
        // ends before 1.2 was held up and not merely slow.
        for (int i = 0; i < 400; ++i) hero.Move(Normalized(way) * 0.05f);
        return hero.Owner().Position().z > 1.2f;
    };
    // At 2.8 his centre is still in line with the water, which ends at 3, so he gets past only by
    // sliding round the corner. From -2 he has to slide along the whole bank first, and from 0,
    // straight ahead, nothing turns him aside.
    EXPECT_TRUE(comesPast(2.8f, {0, 0, 1}));
    EXPECT_TRUE(comesPast(-2, {0.4f, 0, 1})) << "something between the cells holds him";
    EXPECT_FALSE(comesPast(0, {0, 0, 1}));
}

TEST_F(SectionLayoutTest, APartOfAMapIsMeasuredByItsFloor) {
    auto& root = Fitted("Section", {6, 10}, -1);
    root.SetPosition({0, 0, 20});
    auto& part = root.Add<MapPart>();
    part.floor = root.FindChild("Floor")->Find<BoxCollider>();
    EXPECT_FLOAT_EQ(part.Height(), 10);
    // The corners run from near left over far left and far right to near right. The floor's middle
    // is at 19.75, a little before the section's own at 20, so the floor counts and not the
    // section's position.
    EXPECT_EQ(MapGenerationUtils::GetSectionBounds(*part.floor),
              (FieldCorners{{{-3, 0, 14.75f}, {-3, 0, 24.75f}, {3, 0, 24.75f}, {3, 0, 14.75f}}}));
}

TEST(MapCells, LieAroundTheMiddleOfTheirSection) {
    MapBuilder::Section section;
    section.Size = section.OutsideSize = {10, 20};
    // A cell is 1 wide and 1.41 deep, and its middle is meant: 9 + 0.5 - 5 = 4.5 across, and (19 +
    // 0.5 - 10) * 1.41 = 13.395 along.
    EXPECT_LT(glm::distance(section.CalculatePosition(9, 19), {4.5f, 0, 13.395f}), 0.001);
    section.OutsideSize = {12, 24};
    EXPECT_LT(glm::distance(section.CalculatePosition(0, 0), {-5.5f, 0, -10.575f}), 0.001);
}

TEST_F(SectionLayoutTest, AWorldReplacesEnemiesOfOthersByItsOwn) {
    auto& section = LoadAsset<Template>("Section")->Copy();
    auto& place = section.Add<MapItemEnemy>();
    place.data = LoadAsset<EnemyDesignerData>("Lobber");
    LoadAsset<WorldStyle>("Winter")->Kit().Furnish(section);
    EXPECT_EQ(place.data->Name(), "SnowLobber");
}

TEST(MapCells, OfWaterJoinTheirNeighbours) {
    MapGrid grid(3, std::vector<std::vector<MapItem>>(3));
    // Adds water to one cell and returns the picture index of the middle cell. The water stays, so
    // each expectation builds on the calls before it.
    auto flood = [&](std::size_t x, std::size_t y) {
        grid[x][y].emplace_back(MapItemType::Water);
        return WaterIndexCalculator::GetWaterSpriteIndex(grid, {1, 1});
    };
    EXPECT_EQ(flood(1, 1), 36);
    EXPECT_EQ(flood(2, 0), 36) << "a corner alone doesn't count";
    EXPECT_EQ(flood(1, 2), 25);
    EXPECT_EQ(flood(0, 1), 40);
    EXPECT_EQ(flood(0, 2), 24);
    for (auto [x, y] : {std::pair(0u, 0u), {1u, 0u}, {2u, 1u}}) flood(x, y);
    EXPECT_EQ(flood(2, 2), 12);
    // All nine cells are flooded by now. The corner cell has three neighbours inside the grid, and
    // these give the three summands.
    EXPECT_EQ(WaterIndexCalculator::GetScore(grid, 0, 0), 2 + 4 + 8) << "outside it is dry";
}

TEST(ShorelineTest, KeepsToStraightBanksAndRoundsSteps) {
    Shoreline shore;
    // Water fills the cells with x + y below 8. The inner corners of the steps lie on the line x +
    // y = 8, where the smoothed bank is measured below.
    for (int x = 0; x < 8; ++x)
        // The bank of this water is a staircase, as in many levels.
        for (int y = 0; y < 8 - x; ++y) shore.AddWater({x, y});
    for (float at : {2.2f, 3.5f, 4.9f}) {
        // The value inside is a signed distance to the bank, positive in the water and negative on
        // land.
        EXPECT_NEAR(shore.At({0, at}).inside, 0, 0.1);
        EXPECT_NEAR(shore.At({-0.2f, at}).inside, -0.2, 0.1);
        // Both points lie on x + y = 8, half a cell apart. With steps left in the bank, their
        // distances would differ by more.
        EXPECT_NEAR(shore.At({at, 8 - at}).inside, shore.At({at + 0.5f, 7.5f - at}).inside, 0.2) << "no steps are left";
        EXPECT_GT(glm::dot(shore.At({at, 8 - at}).outward, glm::vec2(0.7f)), 0.9f);
    }
    EXPECT_GT(shore.At({1.5f, 1.5f}).inside, 0.8f);
    EXPECT_LT(shore.At({7, 7}).inside, -0.4f);
    Shoreline puddle;
    puddle.AddWater({0, 0});
    EXPECT_GT(puddle.At({0.5f, 0.5f}).inside, 0.1f) << "one cell alone is seen, too";
    // This point is within the square cell but close to its corner, which the rounding cuts off.
    EXPECT_LT(puddle.At({0.05f, 0.05f}).inside, 0) << "and round";
}
