#pragma once

#include "engine/base/Disposable.h"
#include "engine/base/Signal.h"
#include "online/sync/FirebaseDataSyncAdapter.h"

/// Keeps the player's state and its copy in the hosted database in step while the game runs. When the very first sync
/// fails, the game goes on without until its next start; later failures are tried again.
class DataSyncModule : public RoutineOwner {
public:
    DataSyncModule(PlayerState& state, FirebaseDataSyncAdapter::TakeOver takeOver)
        : state(state), takeOver(std::move(takeOver)) {}

    /// Asks for a sync, after each save. During one, the next follows it.
    void SyncSchedule();
    /// For a caller that keeps its own way to ask for a sync; Dispose() cuts it off through its handle.
    std::function<void()> AddSyncHook(Handle unsubscribeHook);
    Handle SubscribeSuccessSync(std::function<void()> action) { return onSuccessSync.Subscribe(std::move(action)); }
    void Dispose();
    bool IsSyncing() const { return isSyncing; }
    /// Removes the copy, and lets nothing of this game be written there any more. Throws when it is still there.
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
