/*
 * Gets the time on another thread, hands it to `TimeUtils`, and repeats that with a timer that
 * `ScheduleUpdate` renews. `busy` is set by `UpdateTime` and cleared at the end of `Ask`, after
 * success and failure alike. It prevents a second request meanwhile, and `Init` waits for it.
 */
#include "online/time/TrustedTimeService.h"

#include "core/StartOptions.h"
#include "core/time/ClockTimeServer.h"
#include "core/time/Scheduler.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/system/Threads.h"
#include "online/time/TimeServer.h"
#include "settings/catalogue/ConstantGameSettings.h"

void TrustedTimeService::ScheduleUpdate() {
    UpdateTime();
    currentScheduled.Dispose();
    // Nine tenths of the limit leave the next answer some time to arrive before the limit is
    // reached.
    currentScheduled += Scheduler::AfterRealtime(0.9 * double(TimeUtils::maxTrustTimeDeltaWithoutInternet.count()),
                                                 [this] { ScheduleUpdate(); });
}

void TrustedTimeService::UpdateTime() {
    if (std::exchange(busy, true)) return;
    Ask(this);
}

/// The time server's address as "host:port", from the start options or else from the content.
static std::string ServerAddress() {
    auto& chosen = StartOptions::Current().timeServer;
    return chosen.empty() ? LoadAsset<ConstantGameSettings>("ConstantGameSettings")->timeServer : chosen;
}

/// Returns the function that gets the time. It must run on another thread, because it waits for the server's answer.
static std::function<std::int64_t()> Question(std::string address) {
    if (address != ClockTimeServer::address) return [address] { return GetNTPServerTime(address); };
    if (ClockTimeServer::Instance().isSilent) throw Error("the time server is silent");
    // The clock is read here, before the other thread starts.
    return [now = TimeUtils::Now()] { return now; };
}

Task<> TrustedTimeService::Ask(Ref<TrustedTimeService> self) {
    try {
        // `Question` is called inside the `try`, so a silent test server is logged like a failed
        // request.
        auto time = co_await OnThread(Question(ServerAddress()));
        TimeUtils::SetTrustedUTCNow(TimeUtils::GetTimeFromStamp(double(time)));
    } catch (const std::exception& error) {
        Log::Warning(std::string("no network time: ") + error.what());
    }
    // The service may have been destroyed during the wait; the time has been set nevertheless.
    if (!self) co_return;
    // Cleared before the signal, so that a subscriber can call `UpdateTime` at once.
    self->busy = false;
    self->onUpdateTime.Raise();
}

Routine TrustedTimeService::Init(InitializationSharedData&, Process) {
    const double limit = Engine::Time().Real() + 1;
    while (busy && Engine::Time().Real() < limit) co_await NextFrame();
}
