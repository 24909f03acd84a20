#pragma once

#include <functional>
#include <map>
#include <memory>

#include "engine/world/Component.h"

class AbilityNextGen;

/// Knows every ability that runs in this battle, so that all can be ended at once. Their routines run here, and end
/// with the battle.
class AbilityContextController : public Component {
public:
    /// What is started with a context made from another one has its id, and takes its place.
    void RegisterAbility(int instanceId, std::shared_ptr<const AbilityNextGen>, std::function<void()> cancel);
    void RegisterAbilityComplete(int instanceId) { running.erase(instanceId); }

    void EndAllAbilitiesNow();
    void EndAllBulletAbilitiesNow();

    void OnCreate() override { Run(Watch()); }
    std::string Describe() const override { return "an ability"; }

private:
    Routine Watch();

    struct Instance {
        std::shared_ptr<const AbilityNextGen> ability;
        std::function<void()> cancel;
        double start;  // game time
    };
    std::map<int, Instance> running;
};
