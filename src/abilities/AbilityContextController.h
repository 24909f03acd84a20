#pragma once

#include <functional>
#include <map>
#include <memory>

#include "engine/world/Component.h"

class AbilityContext;
class AbilityNextGen;

/// Registers every ability that runs in this battle, so that all can be ended at once. Their routines run on this
/// component, and end with the battle.
class AbilityContextController : public Component {
public:
    /// An ability and those that it has started have the same id.
    void RegisterAbility(const AbilityContext&, std::shared_ptr<const AbilityNextGen>, std::function<void()> cancel);
    void RegisterAbilityComplete(const AbilityContext&);

    void EndAllAbilitiesNow();
    /// Ends the shots in flight, and the abilities that they have started.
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
