#include "online/sync/DataSyncModule.h"

#include <fmt/format.h>

#include <cmath>

#include "core/time/Scheduler.h"
#include "engine/base/Log.h"

void DataSyncModule::SyncSchedule() {
    if (syncDisabledForSession) return;
    if (isSyncing)
        syncAgainPlease = true;
    else
        Run(Sync());
}

std::function<void()> DataSyncModule::AddSyncHook(Handle unsubscribeHook) {
    cancelSyncHooks += std::move(unsubscribeHook);
    return [this] { SyncSchedule(); };
}

void DataSyncModule::Dispose() {
    onSuccessSync.Clear();
    cancelSyncHooks.Dispose();
}

Routine DataSyncModule::Sync() {
    isSyncing = true;
    try {
        co_await FirebaseDataSyncAdapter::Sync(state, takeOver);
        isSyncing = false;
        anySyncDone = true;
        retryAttempt = 0;
        onSuccessSync.Raise();
        if (std::exchange(syncAgainPlease, false)) SyncSchedule();
    } catch (const std::exception& error) {
        isSyncing = false;
        Fail(error.what());
    }
}

void DataSyncModule::Fail(const char* reason) {
    Log::Warning(fmt::format("DataSync failed: {}", reason));
    if (!anySyncDone) {
        Log::Info("Data sync disabled for this session!");
        syncDisabledForSession = true;
        return;
    }
    ++retryAttempt;
    double seconds = retryAttempt <= 4 ? 0.5 : std::exp2(retryAttempt);
    retry += Scheduler::AfterRealtime(seconds * 1000, [this] { SyncSchedule(); });
}

Routine DataSyncModule::Erase() {
    syncDisabledForSession = true;
    co_await Until([this] { return !isSyncing; });
    try {
        co_await FirebaseDataSyncAdapter::ForceErase();
    } catch (...) {
        syncDisabledForSession = false;
        throw;
    }
}
