#pragma once

#include "abilities/modules/zones/Touched.h"
#include "engine/flow/Tween.h"
#include "settings/catalogue/AuraCombinationSettings.h"

/// The ring of objects that circle around a fighter. All his abilities of type AuraCombination share one ring, in
/// which their objects alternate.
class AuraRing {
public:
    /// All hits of the ring belong to `host`, the first ability in it.
    explicit AuraRing(const AbilityExecution& host);
    AuraRing(const AuraRing&) = delete;
    ~AuraRing();

    /// Returns false when the ring already has an ability with the same id.
    bool Join(std::shared_ptr<const AbilityNextGen>);
    /// Moves the ring together with its owner, who must exist, and damages what it touches.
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
