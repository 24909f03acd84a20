#pragma once

#include "abilities/modules/zones/Touched.h"
#include "engine/flow/Tween.h"
#include "settings/catalogue/AuraCombinationSettings.h"

/// The things that circle a fighter. All his abilities of that kind share it, and their things take turns on it.
class AuraRing {
public:
    /// All its hits belong to this run.
    explicit AuraRing(const AbilityExecution& host);
    AuraRing(const AuraRing&) = delete;
    ~AuraRing();

    /// False when one of that id circles already.
    bool Join(std::shared_ptr<const AbilityNextGen>);
    /// Follows the owner, who must be there, and touches.
    void Turn();
    void Age(float seconds) { touched.Age(seconds, variant.ratePerTarget); }

private:
    struct Group {
        std::shared_ptr<const AbilityNextGen> ability;
        std::vector<Ref<Object>> elements;
    };
    void Resize(Group&, std::size_t count, const std::shared_ptr<Template>& model);
    void Arrange();

    const AbilityExecution host;
    Ref<Object> holder;
    AuraCombinationSettingsVariant variant;
    std::vector<Group> groups;
    std::vector<Tween> glides;
    Touched touched;
    Disposables listed;
};
