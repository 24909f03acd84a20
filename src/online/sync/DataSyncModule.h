#pragma once

#include "engine/base/Disposable.h"
#include "engine/base/Signal.h"
#include "online/sync/FirebaseDataSyncAdapter.h"

/// Syncs the player's state with its copy in the hosted database. If the first sync of a run fails, there are no more
/// until the next start of the game. After later failures it tries again.
class DataSyncModule : public RoutineOwner {
public:
    DataSyncModule(PlayerState& state, FirebaseDataSyncAdapter::TakeOver takeOver)
        : state(state), takeOver(std::move(takeOver)) {}

    /// Starts a sync. Called each time the state was saved. If a sync is running, another one follows.
    void SyncSchedule();
    /// Returns a function that starts a sync. The caller subscribes it to an event; `unsubscribeHook`, which ends this
    /// subscription, is disposed by Dispose().
    std::function<void()> AddSyncHook(Handle unsubscribeHook);
    Handle SubscribeSuccessSync(std::function<void()> action) { return onSuccessSync.Subscribe(std::move(action)); }
    void Dispose();
    bool IsSyncing() const { return isSyncing; }
    /// Deletes the copy, and stops syncing, since the next sync would upload the state again. Throws if the copy can't
    /// be deleted, and goes on syncing.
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
