#pragma once

#include <utility>

#include "engine/world/Component.h"
#include "tutorial/TutorialService.h"

/// Pauses all tutorials from its first activation until it is deactivated or destroyed; later activations have no
/// effect. Every popup has one, except for those that a tutorial leads through.
class TutorialInterruptionSource : public Component {
public:
    void OnEnable() override { Interrupt(); }
    void OnStart() override { Interrupt(); }
    void OnDisable() override { CancelInterrupt(); }
    void OnDestroy() override { CancelInterrupt(); }

    FIELDS(TutorialInterruptionSource)

private:
    void Interrupt() {
        if (regExecuted || cancelExecuted || !IsEnabled()) return;
        service = TutorialService::Find();
        regExecuted = bool(service);
        if (service) service->RegisterInterruptionSource(identity);
    }
    void CancelInterrupt() {
        if (!std::exchange(cancelExecuted, true) && service) service->UnregisterInterruptionSource(identity);
    }

    const std::int64_t identity = Id();
    Ref<TutorialService> service;
    bool regExecuted = false, cancelExecuted = false;
};
