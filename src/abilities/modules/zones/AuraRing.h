#pragma once

#include "abilities/modules/zones/Touched.h"
#include "engine/flow/Tween.h"
#include "settings/catalogue/AuraCombinationSettings.h"

/// The ring of objects that circle a fighter. All abilities of type AuraCombination on the fighter share it; their
/// objects alternate.
class AuraRing {
public:
    /// `host` is the run to which all hits belong.
    explicit AuraRing(const AbilityExecution& host);
    AuraRing(const AuraRing&) = delete;
    ~AuraRing();

    /// Returns false when an ability of that id is in the ring already.
    bool Join(std::shared_ptr<const AbilityNextGen>);
    /// Moves the ring with its owner, which must exist, and hits what it touches.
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
