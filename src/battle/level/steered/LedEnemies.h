#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"

class Ability;
class Enemy;

/// The hero's enemies whom something makes walk where it wants, in place of attacking him.
class LedEnemies {
public:
    static std::vector<Enemy*> WhoCanBeLed();  ///< all who fight now, except bosses

    /// Leads the enemy to that place. As long as he is led with the same `state`, he has that enchantment. Once he is
    /// charmed, he can't be led any more.
    void Lead(Enemy&, glm::vec3 place, const std::shared_ptr<Ability>& state = {});
    void LetGo(Enemy&);
    void LetAllGo();

private:
    struct Led {
        Ref<Enemy> enemy;
        std::shared_ptr<Ability> state;
        std::shared_ptr<Disposables> listening;
    };
    std::vector<Led> led;
};
