#pragma once

#include <functional>
#include <map>
#include <memory>

#include "engine/world/Component.h"

class AbilityContext;
class AbilityNextGen;

/// Knows every ability that runs in this battle, so that all can be ended at once. Their routines run here, and end
/// with the battle.
class AbilityContextController : public Component {
public:
    /// Several runs have the same id when one has set off the others.
    void RegisterAbility(const AbilityContext&, std::shared_ptr<const AbilityNextGen>, std::function<void()> cancel);
    void RegisterAbilityComplete(const AbilityContext&);

    void EndAllAbilitiesNow();
    /// The shots in flight, and what these have set off.
    void EndAllBulletAbilitiesNow();

    void OnCreate() override { Run(Watch()); }
    std::string Describe() const override { return "an ability"; }

private:
    Routine Watch();

    struct Instance {
        std::shared_ptr<const AbilityNextGen> ability;
        std::function<void()> cancel;
        double start;  // game time
        bool isOfShot;
    };
    std::multimap<int, Instance> running;
};
