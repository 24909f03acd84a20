#pragma once

#include "engine/base/Disposable.h"
#include "engine/base/Signal.h"
#include "online/sync/FirebaseDataSyncAdapter.h"

/// Syncs the player's state with its copy in the hosted database while the game runs. When the very first sync fails,
/// there is none until the game's next start; later failures are retried.
class DataSyncModule : public RoutineOwner {
public:
    DataSyncModule(PlayerState& state, FirebaseDataSyncAdapter::TakeOver takeOver)
        : state(state), takeOver(std::move(takeOver)) {}

    /// Starts a sync; called after each save. If one is running, another follows it.
    void SyncSchedule();
    /// The returned function starts a sync. Dispose() disposes `unsubscribeHook`, which ends the caller's subscription.
    std::function<void()> AddSyncHook(Handle unsubscribeHook);
    Handle SubscribeSuccessSync(std::function<void()> action) { return onSuccessSync.Subscribe(std::move(action)); }
    void Dispose();
    bool IsSyncing() const { return isSyncing; }
    /// Deletes the copy and stops syncing for this run of the game. Throws when the copy can't be deleted.
    Routine Erase();

    std::string Describe() const override { return "the sync of the player's state"; }

private:
    Routine Sync();
    void Fail(const char* reason);

    PlayerState& state;
    FirebaseDataSyncAdapter::TakeOver takeOver;
    bool isSyncing = false, syncAgainPlease = false;
    bool anySyncDone = false, syncDisabledForSession = false;
    int retryAttempt = 0;
    Disposables retry, cancelSyncHooks;
    Signal<> onSuccessSync;
};
