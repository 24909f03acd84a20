/*
 * Runs the entries one at a time from the front of `callbacks`, and only while the menu is open
 * and isn't being left. ProcessQueue schedules the front entry, RunHead runs it, UnQueue removes
 * it, and ProcessQueue is then called for the next. A plain task is removed just before it runs,
 * an awaited one when it reports completion, and a popup when its scene is unloaded or it is
 * skipped. Nothing runs before OnMenuStart has been called.
 */
#include "ui/screens/menu/PopupQueue.h"

#include <fmt/format.h>

#include "core/Constants.h"
#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Log.h"
#include "engine/world/Scenes.h"
#include "ui/screens/popups/Popup.h"

constexpr const char *TASK_QUEUE_FLAG = "TaskQueue", *AWAIT_TASK_QUEUE_FLAG = "AwaitTaskQueue";

PopupQueue& PopupQueue::Instance() {
    return EngineLocal<PopupQueue>();
}

PopupQueue::PopupQueue() {
    disposables += Engine::Scenes().unloaded.Subscribe([this](Scene& scene) { CheckPopupQueue(scene); });
    // The result is dropped: when a scene loads, the check serves only to log a popup that opened
    // out of turn.
    disposables +=
        Engine::Scenes().loaded.Subscribe([this](Scene& scene) { ValidateCurrentTask(scene.Name(), currentTaskId); });
}

void PopupQueue::OnMenuStart(const Action& startUp) {
    SetLeaving(false);
    // The exchange sets the flag before ProcessQueue is reached, which would otherwise refuse to
    // run anything.
    if (std::exchange(hasStarted, true)) return OnEnd.Raise();
    ProcessQueue();
    startUp();
}

void PopupQueue::SetLeaving(bool is) {
    isLeaving = is;
    ProcessQueue();
}

void PopupQueue::Restart() {
    callbacks.clear();
    subQueue.clear();
    hasStarted = isLeaving = isAwaiting = false;
    // With the list now empty, this cancels a pending delay and clears currentTaskId.
    ProcessQueue();
}

bool PopupQueue::IsOnMainScene() const {
    auto* active = Engine::Scenes().Active();
    return !isLeaving && active && active->Name() == Constants::SceneNames::Main;
}

// ---- adding entries

void PopupQueue::Add(const std::string& sceneName, Action action) {
    // The id is noted before Append, which may call ProcessQueue at once; that looks in subQueue
    // to tell a popup from a task.
    subQueue[sceneName].push_back(++lastId);
    Append({sceneName, std::move(action), {}, lastId, 0});
}

void PopupQueue::AddTask(Action action, float delay) {
    Append({TASK_QUEUE_FLAG, std::move(action), {}, ++lastId, delay});
}

void PopupQueue::AddTask(AwaitAction awaitAction, float delay) {
    Append({AWAIT_TASK_QUEUE_FLAG, {}, std::move(awaitAction), ++lastId, delay});
}

void PopupQueue::Append(Callback entry) {
    callbacks.push_back(std::move(entry));
    // Only an entry that is now at the front needs a start. Later ones are reached as those before
    // them leave.
    if (callbacks.size() == 1) ProcessQueue();
}

// ---- running the entries

void PopupQueue::ProcessQueue() {
    // Makes callbacks scheduled earlier stale: one that holds 4 does nothing once the timer is 5.
    // The popup branch needs this, as its callback isn't kept in `delay` and so isn't cancelled by
    // the next line.
    int mine = ++timer;
    delay.Dispose();
    if (callbacks.empty()) return currentTaskId.reset();
    if (!hasStarted || isAwaiting || !IsOnMainScene()) return;
    bool isPopup = subQueue.contains(callbacks.front().sceneName);
    auto whenDue = [this, mine, isPopup] {
        if (mine != timer || !IsOnMainScene()) return;
        if (isPopup && Popup::Top()) return ProcessQueue();  // tries again until the player has closed the popup on top
        RunHead();
    };
    if (isPopup)
        Scheduler::AfterFrame(whenDue, 1);
    else
        delay += Scheduler::AfterRealtime(callbacks.front().delay, whenDue);
}

void PopupQueue::RunHead() {
    auto head = callbacks.front();  // copied, since its action may add entries to the queue
    if (head.sceneName == TASK_QUEUE_FLAG) {
        UnQueue(head.sceneName, head.taskId);
        // The action may be empty; the entry is then a mere pause.
        if (head.action) head.action();
        ProcessQueue();
    } else if (head.sceneName == AWAIT_TASK_QUEUE_FLAG) {
        isAwaiting = true;
        head.awaitAction([this, id = head.taskId] {
            // A `complete` that comes twice, or after a Restart, is ignored. Restart doesn't reset
            // lastId, so an old id can't match a new entry.
            if (callbacks.empty() || callbacks.front().taskId != id) return;
            isAwaiting = false;
            UnQueue(AWAIT_TASK_QUEUE_FLAG, id);
            ProcessQueue();
        });
    } else {
        // Set before the action, so that the handlers for loaded and unloaded scenes can match the
        // popup. The entry stays in front until then.
        currentTaskId = head.taskId;
        head.action();
    }
}

void PopupQueue::Skip() {
    // The queue must hold an entry here, as it does while a popup's action runs.
    auto skipped = callbacks.front();
    UnQueue(skipped.sceneName, skipped.taskId);
    ProcessQueue();
}

void PopupQueue::CheckPopupQueue(const Scene& unloaded) {
    auto finished = ValidateCurrentTask(unloaded.Name(), currentTaskId);
    if (!finished) return;
    UnQueue(unloaded.Name(), *finished);
    ProcessQueue();
}

/// Returns the id of the queue's first entry, if that is the popup of this scene and has been opened. Otherwise, the
/// player has opened this scene himself while the queue still holds an entry for it, which stays.
PopupQueue::TaskId PopupQueue::ValidateCurrentTask(const std::string& sceneName, TaskId targetTaskId) {
    auto waiting = subQueue.find(sceneName);
    if (waiting == subQueue.end() || waiting->second.empty()) return {};
    int first = waiting->second.front();
    // Popup ids enter and leave both containers together, so there is a front entry whenever
    // `waiting` holds an id. With ids 7 and 8 waiting, 7 is returned only if it was opened last
    // and is in front.
    if (first == targetTaskId && first == callbacks.front().taskId) return first;
    Log::Error(fmt::format("Unexpected task handler for scene {}: {} but expected {}", sceneName, first,
                           currentTaskId ? std::to_string(*currentTaskId) : ""));
    return {};
}

void PopupQueue::UnQueue(const std::string& sceneName, int taskId) {
    if (auto waiting = subQueue.find(sceneName); waiting != subQueue.end()) std::erase(waiting->second, taskId);
    std::erase_if(callbacks, [taskId](auto& entry) { return entry.taskId == taskId; });
}
