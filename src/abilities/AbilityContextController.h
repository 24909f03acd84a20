#pragma once

#include <functional>
#include <map>
#include <memory>

#include "engine/world/Component.h"

class AbilityContext;
class AbilityNextGen;

/// Keeps a list of all abilities that are running in this battle, so that all can be ended at once. The routines of the
/// abilities run on this component, so they end with the battle.
class AbilityContextController : public Component {
public:
    /// Adds a running ability to the list, under the id of its context. The abilities that it starts have the same id.
    void RegisterAbility(const AbilityContext&, std::shared_ptr<const AbilityNextGen>, std::function<void()> cancel);
    void RegisterAbilityComplete(const AbilityContext&);

    void EndAllAbilitiesNow();
    /// Ends all shots that are flying, and the abilities that they have started.
    void EndAllBulletAbilitiesNow();

    void OnCreate() override { Run(Watch()); }
    std::string Describe() const override { return "an ability"; }

private:
    Routine Watch();

    struct Instance {
        std::shared_ptr<const AbilityNextGen> ability;
        std::function<void()> cancel;
        double start;  // start of the ability, in game time
        bool isOfShot;
    };
    std::multimap<int, Instance> running;
};
