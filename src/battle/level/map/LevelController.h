#pragma once

#include <vector>

#include "battle/level/map/SectionData.h"
#include "engine/world/Placement.h"

class BattleSide;
class Combat;
class Player;

/// The map of a battle, as all who are in it ask about it. One of its sections is the active one.
class LevelController : public Component {
public:
    /// Those of the active section, dead ones too.
    virtual std::vector<Combat*> GetEnemies(const BattleSide&) const;
    /// Also those who fight for the hero.
    std::vector<Combat*> GetAllEnemies() const;
    virtual ::Player* Player() const { return player.Get(); }
    /// Before the exit of the active section, where the hero may stand.
    virtual glm::vec3 EndOfSection() const;

    /// In the order in which they are played; none before the map stands.
    const std::vector<SectionData>& GetAllSectionData() const { return sections; }
    const SectionData* GetCurrentSectionData() const { return SectionAt(currentSectionIndex); }
    int CurrentSectionIndex() const { return currentSectionIndex; }
    int LastSectionIndex() const { return int(sections.size()) - 1; }
    bool IsLastSection() const { return currentSectionIndex == LastSectionIndex(); }

protected:
    const SectionData* SectionAt(int index) const {
        return index >= 0 && index < int(sections.size()) ? &sections[std::size_t(index)] : nullptr;
    }

    Ref<::Player> player;
    std::vector<SectionData> sections;
    int currentSectionIndex = 0;
};
