#pragma once

#include "battle/level/modes/IMapPipeline.h"
#include "battle/level/modes/LevelInfo.h"

class Enemy;
class EnemyDesignerData;

/// The source of a test map. It returns no settings for sections, since the balance has them only for levels.
class TestMapSource : public IMapSource {
public:
    explicit TestMapSource(std::string levelName) : levelName(std::move(levelName)) {}

    std::shared_ptr<ExportMap> Load() const override;
    std::shared_ptr<ExportedMap> Load2() const override { return nullptr; }
    ::WorldType WorldType() const override { return ::WorldType::Forest; }
    const LevelSection* GetSectionInfo(int) const override { return nullptr; }

private:
    std::string levelName;
};

/// A battle against a single enemy, who is in the last section of the map.
class TestEnemyBattleMapPipeline : public IMapPipeline {
public:
    explicit TestEnemyBattleMapPipeline(std::shared_ptr<EnemyDesignerData> testEnemy)
        : testEnemy(std::move(testEnemy)) {}

    Routine BeforeParse(Ref<Object>, Ref<MapInfo>) override { co_await NextFrame(); }
    Routine AfterParseSections() override;
    Routine AfterPlayerSpawn(Ref<Player>) override { co_await NextFrame(); }

    std::string CharacterName() const override;
    int StartPlayerSectionIndex(LevelController&) override { return 0; }
    bool IsFirstPlay() const override { return true; }
    std::size_t GetSectionFromVariants(int, std::vector<SectionData>&) override { return 0; }
    std::vector<MapItemSection*> GetSectionSequence(const std::vector<MapItemSection*>& all) override { return all; }

private:
    std::shared_ptr<EnemyDesignerData> testEnemy;
};

/// Leaves the menu for a battle against this enemy alone. The enemy appears only if the game runs with `--debug`.
void StartTestBattle(std::shared_ptr<EnemyDesignerData>);

struct TestArenaBuilder {
    /// Places the enemy in the middle of the section, at level 1, facing the hero. It appears with the first wave.
    static Enemy& SetupTestEnemy(Object& section, const std::shared_ptr<EnemyDesignerData>&);
};
