#include "battle/actors/EnemyArena.h"

/// Every kind that the balance names can be met, comes into motion, and sooner or later hurts a hero who only stands
/// there.
TEST_F(EnemyArena, EveryKindIsADanger) {
    auto& balance = Runtime::GameSettings().data.enemies;
    EXPECT_EQ(Engine::Assets().NamesOf("EnemyDesignerData").size(), balance.size());
    for (auto& row : balance) {
        hero->hp.SetValue(hero->hp.InitialValue);
        glm::vec3 start{3, 0, 7};
        auto& enemy = Bring(row.name, start);
        EXPECT_EQ(enemy.IsBoss(), row.isBoss == "BOSS") << row.name;
        float moved = 0;
        double waited = 0;
        for (; waited < 25 && hero->hp.Value() == hero->hp.InitialValue; waited += 0.5) {
            test.Seconds(0.5);
            moved = std::max(moved, glm::distance(Place(enemy), start));
        }
        EXPECT_LT(waited, 25) << row.name << " never hurts anybody";
        EXPECT_GT(moved, 0.5f) << row.name << " never moves";
        for (auto& one : std::exchange(level.enemies, {}))
            if (one) one->Owner().Destroy();
    }
}
