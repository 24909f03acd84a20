#pragma once

#include <vector>

#include "engine/world/Component.h"
#include "engine/world/Placement.h"

class BattleSide;
class Combat;
class Player;
struct LevelSection;

/// The map of a battle, as the fighters on it ask about it.
class LevelController : public Component {
public:
    /// Those of the active section, dead ones too.
    virtual std::vector<Combat*> GetEnemies(const BattleSide&) const = 0;
    virtual ::Player* Player() const = 0;
    virtual const LevelSection& CurrentSection() const = 0;
    /// Before the exit of the active section, where the hero may stand.
    virtual glm::vec3 EndOfSection() const = 0;
};
