#pragma once

#include "battle/level/steered/SteeredByHero.h"

class Enemy;

/// Something that makes the hero's enemies walk where it wants, in place of attacking him. Bosses don't.
class LeadsEnemies : public SteeredByHero {
protected:
    std::vector<Enemy*> Fighting() const;  ///< the enemies whom it can lead now
    /// Leads the enemy. As long as he is led with the same `state`, he has that enchantment.
    void Lead(Enemy&, glm::vec3 place, const std::shared_ptr<Ability>& state = {});
    void LetGo(Enemy&);
    void LetAllGo();
    void InternalOnDeactivate() override { LetAllGo(); }

private:
    struct Led {
        Ref<Enemy> enemy;
        std::shared_ptr<Ability> state;
    };
    std::vector<Led> led;
};
