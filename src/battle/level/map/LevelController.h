#pragma once

#include <set>
#include <vector>

#include "battle/actors/drops/PickedDrop.h"
#include "battle/level/map/SectionData.h"
#include "engine/world/Placement.h"

class AbilityDrop;
class BattleSide;
class Combat;
class Enemy;
class GearDrop;
class GearReceiptDrop;
class Player;

/// The map of a battle, as all who are in it ask about it. One of its sections is the active one.
class LevelController : public Component {
public:
    /// Those of the active section, dead ones too.
    virtual std::vector<Combat*> GetEnemies(const BattleSide&) const;
    /// Also those who fight for the hero.
    std::vector<Combat*> GetAllEnemies() const;
    /// Those of every section.
    std::vector<Combat*> GetAllLevelEnemies(const BattleSide&) const;
    /// It joined the fight, and had no place on the map.
    bool IsSpawnedEnemy(const Enemy&) const;
    virtual ::Player* Player() const { return player.Get(); }
    /// The hero stands up where he lies.
    ::Player* ReplacePlayer();
    /// Before the exit of the active section, where the hero may stand.
    virtual glm::vec3 EndOfSection() const;

    /// In the order in which they are played; none before the map stands.
    const std::vector<SectionData>& GetAllSectionData() const { return sections; }
    std::vector<SectionData>& GetAllSectionData() { return sections; }
    const SectionData* GetCurrentSectionData() const { return SectionAt(currentSectionIndex); }
    const SectionData* GetNextSectionData() const { return SectionAt(currentSectionIndex + 1); }
    /// Around the middle of the active section, 10 units for each of its scale; its floor is SectionData::bounds.
    Bounds GetActiveSectionBounds() const;
    const IWorldStyleData& WorldObjects() const { return *GetCurrentSectionData()->worldStyleData; }
    int CurrentSectionIndex() const { return currentSectionIndex; }
    int LastSectionIndex() const { return int(sections.size()) - 1; }
    bool IsLastSection() const { return currentSectionIndex == LastSectionIndex(); }

    /// What lies in the active section, and in all of them; what was taken reads null.
    std::vector<Ref<IAnyDrop>> GetDrop() const;
    std::vector<Ref<IAnyDrop>> GetAllLevelDrop() const;
    /// It belongs to the active section, and gear and receipts are the player's once he takes them.
    void RegisterAbilityDropOnSection(AbilityDrop&);
    void RegisterGearDropOnSection(GearDrop&);
    void RegisterGearReceiptDropOnSection(GearReceiptDrop&);
    const PickedDrop& Picked() const { return picked; }
    std::set<std::string> OnMapData;  ///< marks of what has happened here

protected:
    const SectionData* SectionAt(int index) const {
        return index >= 0 && index < int(sections.size()) ? &sections[std::size_t(index)] : nullptr;
    }

    Ref<::Player> player;
    std::vector<SectionData> sections;
    std::vector<Ref<Enemy>> spawnedEnemy;
    PickedDrop picked;
    int currentSectionIndex = 0;
};
