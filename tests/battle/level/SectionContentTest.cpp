#include "battle/level/LevelGame.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionTemplate.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/Navigation.h"

/// Each section of the game is laid out, and walked through in thought.
class SectionContentTest : public LevelGame {};

TEST_F(SectionContentTest, EveryEnemyAndEveryExitCanBeReached) {
    Engine::Scenes().LoadNow("Map");
    int count = 0;
    for (auto& name : Engine::Assets().NamesOf("Template")) {
        auto file = LoadAsset<Template>(name);
        if (!file->Root().Find<SectionTemplate>()) continue;
        SCOPED_TRACE(name);
        ++count;
        auto& section = file->Copy();
        auto& ground = *section.Find<NavSurface>();
        ground.Bake();
        glm::vec3 start = section.FindInChildren<MapItemPlayer>()->Owner().Position(), exit = -start;
        std::vector<glm::vec3> goals{exit};
        for (auto* enemy : section.FindAllInChildren<MapItemEnemy>()) goals.push_back(enemy->Owner().Position());
        for (auto& goal : goals) {
            auto& navigation = Engine::Navigation();
            EXPECT_FALSE(std::isinf(navigation.NearestPoint(goal, 0.3f).x)) << "a wall at " << goal.x << " " << goal.z;
            EXPECT_EQ(navigation.FindPath(start, goal).status, NavPath::Status::Complete) << goal.x << " " << goal.z;
        }
        section.Destroy();
    }
    EXPECT_GE(count, 20);
}
