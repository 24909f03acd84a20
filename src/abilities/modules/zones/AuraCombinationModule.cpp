/*
 * The first run on a fighter becomes the host: it builds the ring, leaves a weak pointer to it in
 * the fighter's data and turns it each frame. A later run that finds the pointer alive adds its
 * ability and then only waits. The host's coroutine owns the ring, so when it ends, the pointer
 * expires and the waiting runs end too.
 */
#include "abilities/modules/zones/AuraCombinationModule.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/modules/zones/AuraRing.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"

/// The name under which a fighter keeps his ring.
static const char* const ringKey = "AuraCombinationModule.AppendAura";

static Routine HostRing(AbilityExecution run) {
    auto ring = std::make_shared<AuraRing>(run);
    run.Owner->SetData(ringKey, std::weak_ptr(ring));
    ring->Join(run.Ability);
    while (!run.IsCancel() && run.Owner) {
        ring->Turn();
        co_await EndOfFrame();
        ring->Age(Engine::Time().Delta());
    }
}

static Routine JoinRing(std::weak_ptr<AuraRing> ring, AbilityExecution run) {
    if (!ring.lock()->Join(run.Ability)) co_return;
    while (!ring.expired()) co_await EndOfFrame();
}

Routine AuraCombinationModule::Run(AbilityExecution run) {
    auto ring = run.Owner->GetData(ringKey, std::weak_ptr<AuraRing>());
    return ring.expired() ? HostRing(std::move(run)) : JoinRing(ring, std::move(run));
}
