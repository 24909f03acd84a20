#pragma once

#include <functional>
#include <glm/glm.hpp>

#include "state/saving/BattleStateModel.h"

class LevelController;
struct SectionData;

/// Offers to go on with a battle that was left halfway, and restores it.
class BattleStateSaveModule {
public:
    bool HasSave() const { return model.HasSave(); }
    /// Whether the current battle goes on from the saved one. An event battle never does.
    static bool IsResuming();
    /// Whether the hero took gear or receipts in this section before the player left the battle.
    static bool WasSearched(int sectionIndex);
    /// Asks the player whether to go on with the saved battle or to give it up.
    void ShowPopup();
    static void StartGame();

    /// Goes on with the saved battle: clears the sections that were cleared before, and lets the hero land before the
    /// exit of the last of them, as he was. Returns that section, or 0 when nothing is saved. `onComplete` is called
    /// when he has landed.
    int Load(LevelController&, std::function<void()> onComplete = {});

    static glm::vec3 LevelEndPosition(const SectionData&);
    static void ClearSection(SectionData&);
    static void RemoveEnemiesFromSection(SectionData&);  ///< without effects, coins and drops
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
