#pragma once

#include <functional>
#include <glm/glm.hpp>

#include "state/saving/BattleStateModel.h"

class LevelController;
struct SectionData;

/// Offers to resume a battle that the player left before its end, and restores it.
class BattleStateSaveModule {
public:
    bool HasSave() const { return model.HasSave(); }
    /// Whether the current battle was resumed from the save, or has been saved since it began. Event battles are never
    /// saved.
    static bool IsResuming();
    /// What this battle's sections have paid already, also before it was resumed.
    static std::vector<PaidDropData> PaidDrops();
    static void NotePaid(PaidDropData);
    /// Asks the player whether to resume the saved battle or to delete it.
    void ShowPopup();
    static void StartGame();

    /// Restores the saved battle: removes enemies and drops from the sections that the hero had cleared, and places him
    /// at the exit of the last one, with his health and abilities. Returns the index of that section, or 0 when there
    /// is no save. `onComplete` is called when the hero has landed.
    int Load(LevelController&, std::function<void()> onComplete = {});

    static glm::vec3 LevelEndPosition(const SectionData&);
    static void ClearSection(SectionData&);
    static void RemoveEnemiesFromSection(SectionData&);  ///< without effects, coins and drops
    static void RemoveDropFromSection(SectionData&);

private:
    static bool CheckSections(LevelController&);
    static void SpawnAtSection(const LevelController&);
    static void RestoreElse(LevelController&);
    static void RestoreAbilities();
    static void GiveAbility(const std::string& id);
    static void ShowLoadVisual(const LevelController&, std::function<void()> onComplete);
    static void ShowDust(const Object& hero, std::function<void()> onComplete);

    BattleStateModel model;
};
