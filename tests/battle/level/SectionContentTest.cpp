#include "abilities/AbilityNextGen.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/level/LevelGame.h"
#include "battle/level/hazards/Lazer.h"
#include "battle/level/layout/SectionPlan.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"
#include "battle/level/map/SectionTemplate.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/world/Layers.h"

namespace {

/// Builds each section of the game, and checks without playing that the hero can walk through it.
class SectionContentTest : public LevelGame {
protected:
    static void ExpectWay(glm::vec3 from, glm::vec3 to, unsigned areas) {
        auto& navigation = Engine::Navigation();
        EXPECT_FALSE(std::isinf(navigation.NearestPoint(to, 0.3f, areas).x)) << "no room at " << to.x << " " << to.z;
        EXPECT_EQ(navigation.FindPath(from, to, areas).status, NavPath::Status::Complete) << to.x << " " << to.z;
    }

    /// Expects that no single cell is surrounded by water. A revived hero can walk through water for a while, and
    /// would be trapped there afterwards.
    static void ExpectNoIslet(const MapBuilder::Section& plan) {
        auto isWater = [&](int x, int y) {
            if (x < 0 || y < 0 || x >= plan.Size.x || y >= plan.Size.y) return false;
            auto& cell = plan.Items[std::size_t(x)][std::size_t(y)];
            return !cell.empty() && cell[0].itemType == MapItemType::Water;
        };
        for (int x = 0; x < plan.Size.x; ++x)
            for (int y = 0; y < plan.Size.y; ++y)
                EXPECT_FALSE(!isWater(x, y) && isWater(x - 1, y) && isWater(x + 1, y) && isWater(x, y - 1) &&
                             isWater(x, y + 1))
                    << "an islet at " << x << ", " << y;
    }

    /// Expects that the hero can walk away from each place where he can appear, and that no laser reaches these places.
    /// They are the entrance, the start of a battle and the start of a resumed battle.
    static void ExpectSafePlaces(Object& section, glm::vec3 start) {
        glm::vec2 size = section.Find<SectionTemplate>()->size;
        SectionData data;
        data.bounds.extents.z = size.y / 2;
        for (glm::vec3 place : {glm::vec3(0, 0, 1.2f - size.y / 2), start, data.EndPosition()}) {
            ExpectWay(start, place, 1u << Navigation::Area("Walkable"));
            for (auto* laser : section.FindAllInChildren<Lazer>()) {
                glm::vec3 from = laser->Owner().Position(), way = place - from;
                EXPECT_TRUE(Engine::Physics().Ray(from + glm::vec3(0, 0.5f, 0), way, glm::length(way),
                                                  Layers::Mask({"LevelWall"})))
                    << "a laser reaches " << place.z;
            }
        }
    }

    /// Expects that the hero doesn't take anything of the first wave with his first steps, before the player has seen
    /// it.
    static void ExpectFreeEntrance(Object& section, glm::vec3 start) {
        constexpr float breadth = 0.42f, firstSteps = 1;
        for (auto* drop : section.FindAllInChildren<AbilityDrop>()) {
            auto* ability = dynamic_cast<const AbilityNextGen*>(drop->nextGenAbility.get());
            if (!ability || ability->pickableOnlyOnSectionClean) continue;
            auto reach = drop->Owner().Find<Collider>()->Bounds();
            const glm::vec3 apart = glm::abs(reach.centre - start) - reach.extents;
            EXPECT_TRUE(apart.x > breadth || reach.centre.z - reach.extents.z > start.z + firstSteps + breadth)
                << ability->id << " lies in his way";
        }
    }
};

}  // namespace

TEST_F(SectionContentTest, EveryEnemyCanBeReachedAndASafeWayLeadsThrough) {
    Engine::Scenes().LoadNow("Map");
    auto kit = LoadAsset<IWorldStyleData>("Winter")->Kit();
    int count = 0;
    for (auto& name : Engine::Assets().NamesOf("Template")) {
        auto file = LoadAsset<Template>(name);
        if (!file->Root().Find<SectionTemplate>()) continue;
        SCOPED_TRACE(name);
        ++count;
        auto& section = file->Copy();
        if (auto* plan = section.Find<SectionPlan>()) {
            glm::vec2 drawn = glm::vec2(plan->Read().Size) * glm::vec2(1, MapBuilder::zSizeMultiplicator);
            EXPECT_LT(glm::distance(drawn, section.Find<SectionTemplate>()->size), 0.01) << "its plan has another size";
            ExpectNoIslet(plan->Read());
            plan->Lay(kit);
        }
        section.Find<NavSurface>()->Bake();
        glm::vec3 start = section.FindInChildren<MapItemPlayer>()->Owner().Position();
        ExpectSafePlaces(section, start);
        ExpectFreeEntrance(section, start);
        for (auto* enemy : section.FindAllInChildren<MapItemEnemy>())
            ExpectWay(start, enemy->Owner().Position(), Navigation::allAreas);
        section.Destroy();
    }
    EXPECT_GE(count, 50);
}

TEST_F(SectionContentTest, ASectionMayChooseAmongTheBlocksOfItsWorld) {
    Engine::Scenes().LoadNow("Map");
    auto blocksIn = [](const char* world) {
        auto& section = LoadAsset<Template>("Mausoleum")->Copy();
        section.Find<SectionPlan>()->Lay(LoadAsset<IWorldStyleData>(world)->Kit());
        std::set<std::string> names;
        for (auto& child : section.Children())
            if (child->name.ends_with("Block")) names.insert(child->name);
        section.Destroy();
        return names;
    };
    EXPECT_EQ(blocksIn("Cemetery"), (std::set<std::string>{"ChessKingBlock", "ChessRookBlock"}));
    EXPECT_FALSE(blocksIn("Winter").empty()) << "a world without chess pieces shows its own blocks";
}
