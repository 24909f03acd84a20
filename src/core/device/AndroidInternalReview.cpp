/*
 * Runs the store's review flow as a routine: it creates the manager, requests the flow, launches
 * it, then logs the outcome and tells the callback whether all steps succeeded.
 */
#include "core/device/AndroidInternalReview.h"

#include "core/time/Scheduler.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

AndroidInternalReview::NewManager& AndroidInternalReview::Store() {
    // The default throws when it is called, not when Store() is. Review() calls it inside its try,
    // so a device without a store gives the callback false.
    struct OfThisDevice {
        NewManager create = []() -> std::unique_ptr<IReviewManager> {
            throw Error("this device has no store that could ask");
        };
    };
    return EngineLocal<OfThisDevice>().create;
}

static void Say(const std::string& text) {
    Log::Info("AndroidInternalReview: " + text);
}

static Routine Review(std::function<void(bool)> callback) {
    Say("Start");
    std::string result = "Exception: ";  // if the next step fails, its error is added to this
    bool isDone = false;
    try {
        auto manager = AndroidInternalReview::Store()();
        // The prefix is set before each step, so the log shows which one failed: "Error, " stands
        // for the request, "Error 2, " for the launch.
        result = "Error, ";
        co_await manager->RequestReviewFlow();
        result = "Error 2, ";
        co_await manager->LaunchReviewFlow();
        result = "Success!";
        isDone = true;
    } catch (const std::exception& error) {
        result += error.what();
    }
    Say(result);
    // Outside the try, so that an error thrown by the callback isn't taken for a failed review.
    if (callback) callback(isDone);
}

void AndroidInternalReview::RequestReviewAndroid(std::function<void(bool)> callback) {
    Scheduler::StartRoutine(Review(std::move(callback)));
}
