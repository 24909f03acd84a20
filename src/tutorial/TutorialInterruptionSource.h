#pragma once

#include <utility>

#include "engine/world/Component.h"
#include "tutorial/TutorialService.h"

/// Pauses the tutorials until it is switched off or destroyed, once in its life. Every popup carries one, unless a
/// tutorial leads through it.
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
