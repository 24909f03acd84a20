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

/// The map of a battle: its sections, fighters and drops. One of its sections is the active one.
class LevelController : public Component {
public:
    /// The enemies on this side in the active section, dead ones too.
    virtual std::vector<Combat*> GetEnemies(const BattleSide&) const;
    /// The same on both sides, so also creatures that fight for the hero.
    std::vector<Combat*> GetAllEnemies() const;
    /// The enemies on this side in every section.
    std::vector<Combat*> GetAllLevelEnemies(const BattleSide&) const;
    /// Whether the enemy was called into the fight, and not placed on the map.
    bool IsSpawnedEnemy(const Enemy&) const;
    virtual ::Player* Player() const { return player.Get(); }
    /// Revives the hero where he lies, and returns him.
    ::Player* ReplacePlayer();
    /// A place before the exit of the active section where the hero can stand.
    virtual glm::vec3 EndOfSection() const;

    /// All sections in the order in which they are played; empty until the map is set up.
    const std::vector<SectionData>& GetAllSectionData() const { return sections; }
    std::vector<SectionData>& GetAllSectionData() { return sections; }
    const SectionData* GetCurrentSectionData() const { return SectionAt(currentSectionIndex); }
    const SectionData* GetNextSectionData() const { return SectionAt(currentSectionIndex + 1); }
    /// A box around the middle of the active section, 10 units times the section's scale. The area of its floor is
    /// SectionData::bounds.
    Bounds GetActiveSectionBounds() const;
    const IWorldStyleData& WorldObjects() const { return *GetCurrentSectionData()->worldStyleData; }
    int CurrentSectionIndex() const { return currentSectionIndex; }
    int LastSectionIndex() const { return int(sections.size()) - 1; }
    bool IsLastSection() const { return currentSectionIndex == LastSectionIndex(); }

    /// The drops of the active section, and of all sections. Those that were taken are null.
    std::vector<Ref<IAnyDrop>> GetDrop() const;
    std::vector<Ref<IAnyDrop>> GetAllLevelDrop() const;
    /// Adds a drop to the active section. Gear and receipts go to the player when the hero takes them.
    void RegisterAbilityDropOnSection(AbilityDrop&);
    void RegisterGearDropOnSection(GearDrop&);
    void RegisterGearReceiptDropOnSection(GearReceiptDrop&);
    const PickedDrop& Picked() const { return picked; }
    std::set<std::string> OnMapData;  ///< marks of what has happened on this map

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
