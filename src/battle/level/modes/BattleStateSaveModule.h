#pragma once

#include <functional>
#include <glm/glm.hpp>

#include "state/saving/BattleStateModel.h"

class LevelController;
struct SectionData;

/// Offers the battle that was left halfway, and takes it up again.
class BattleStateSaveModule {
public:
    bool HasSave() const { return model.HasSave(); }
    /// Whether the battle that is on takes up the saved one. An event battle never does.
    static bool IsResuming();
    /// He has taken gear or receipts there before he left the battle.
    static bool WasSearched(int sectionIndex);
    /// The player goes on with it, or lets it go.
    void ShowPopup();
    static void StartGame();

    /// Clears the sections that were cleared before, and lets the hero come down before the exit of the last of them,
    /// as he was. Returns that section, or 0 when there is nothing to go on with. `onComplete`: he has landed.
    int Load(LevelController&, std::function<void()> onComplete = {});

    static glm::vec3 LevelEndPosition(const SectionData&);
    static void ClearSection(SectionData&);
    static void RemoveEnemiesFromSection(SectionData&);  ///< unseen, and they leave nothing
    static void RemoveDropFromSection(SectionData&);

private:
    static bool CheckSections(LevelController&);
    static void SpawnAtSection(const LevelController&);
    static void RestoreElse(const LevelController&);
    static void RestoreAbilities();
    static void GiveAbility(const std::string& id);
    static void ShowLoadVisual(const LevelController&, std::function<void()> onComplete);
    static void ShowDust(const Object& hero, std::function<void()> onComplete);

    BattleStateModel model;
};
