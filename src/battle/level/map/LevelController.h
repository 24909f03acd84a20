#pragma once

#include <set>
#include <vector>

#include "battle/actors/drops/PickedDrop.h"
#include "battle/level/map/SectionData.h"

class AbilityDrop;
class BattleSide;
class Combat;
class Enemy;
class GearDrop;
class GearReceiptDrop;
class Player;

/// The map of a battle: its sections, fighters and drops. The hero fights in the active section.
class LevelController : public Component {
public:
    /// The enemies that fight on this side in the active section, including dead ones.
    virtual std::vector<Combat*> GetEnemies(const BattleSide&) const;
    /// The enemies of both sides in the active section, so including creatures that fight for the hero.
    std::vector<Combat*> GetAllEnemies() const;
    /// The enemies that fight on this side in all sections.
    std::vector<Combat*> GetAllLevelEnemies(const BattleSide&) const;
    /// Whether the enemy was summoned during the fight, not placed on the map.
    bool IsSpawnedEnemy(const Enemy&) const;
    virtual ::Player* Player() const { return player.Get(); }
    /// Revives the hero where he died, and returns him.
    ::Player* ReplacePlayer();
    /// A place in front of the active section's exit, where the hero can stand.
    virtual glm::vec3 EndOfSection() const;

    /// All sections in the order in which they are played. Empty until the map has been set up.
    const std::vector<SectionData>& GetAllSectionData() const { return sections; }
    std::vector<SectionData>& GetAllSectionData() { return sections; }
    const SectionData* GetCurrentSectionData() const { return SectionAt(currentSectionIndex); }
    const SectionData* GetNextSectionData() const { return SectionAt(currentSectionIndex + 1); }
    /// A box around the centre of the active section, with sides of 10 units times the section's scale. The area of the
    /// section's floor is SectionData::bounds.
    Bounds GetActiveSectionBounds() const;
    const IWorldStyleData& WorldObjects() const { return *GetCurrentSectionData()->worldStyleData; }
    int CurrentSectionIndex() const { return currentSectionIndex; }
    int LastSectionIndex() const { return int(sections.size()) - 1; }
    bool IsLastSection() const { return currentSectionIndex == LastSectionIndex(); }

    /// The drops of the active section, and of all sections. References to drops that were taken are null.
    std::vector<Ref<IAnyDrop>> GetDrop() const;
    std::vector<Ref<IAnyDrop>> GetAllLevelDrop() const;
    /// Adds a drop to the active section. Gear and receipts are given to the player when the hero takes them.
    void RegisterAbilityDropOnSection(AbilityDrop&);
    void RegisterGearDropOnSection(GearDrop&);
    void RegisterGearReceiptDropOnSection(GearReceiptDrop&);
    const PickedDrop& Picked() const { return picked; }
    std::set<std::string> OnMapData;  ///< keys of what has happened on this map, such as DropController::DroppedKey()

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
