#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

class Scene;

/// Opens the popups for the start of the game one after another. It pauses outside the menu.
class PopupQueue {
public:
    using Action = std::function<void()>;
    using AwaitAction = std::function<void(Action complete)>;

    static inline Signal<> OnEnd;  ///< raised in the menu, after the start's special offers if there are any

    static PopupQueue& Instance();
    PopupQueue();

    /// Called when the menu opens. The first time in a run `startUp` fills the queue; later the queue goes on where it
    /// paused.
    void OnMenuStart(const Action& startUp);
    /// Set when the player begins to leave the menu, and cleared if he stays after all. No popup opens in between.
    void SetLeaving(bool);

    /// `action` opens that scene. The next entry follows when the scene is closed.
    void Add(const std::string& sceneName, Action action);
    /// Calls `action` when its turn comes, after `delay` milliseconds.
    void AddTask(Action action, float delay);
    /// The same, but the next entry follows only when `awaitAction` calls its `complete`.
    void AddTask(AwaitAction awaitAction, float delay);
    /// Empties the queue. The next menu counts as the first of a run again.
    void Restart();
    bool IsEmpty() const { return callbacks.empty(); }
    /// Whether the player is in the menu and isn't leaving it.
    bool IsOnMainScene() const;

private:
    using TaskId = std::optional<int>;
    struct Callback {
        std::string sceneName;
        Action action;
        AwaitAction awaitAction;
        int taskId = 0;
        float delay = 0;
    };
    void Append(Callback);
    void ProcessQueue();
    void RunHead();
    void CheckPopupQueue(const Scene& unloaded);
    TaskId ValidateCurrentTask(const std::string& sceneName, TaskId targetTaskId);
    void UnQueue(const std::string& sceneName, int taskId);

    std::vector<Callback> callbacks;
    std::map<std::string, std::vector<int>> subQueue;  // the ids of the waiting popups, by scene
    TaskId currentTaskId;                              // the id of the popup that was opened last
    int lastId = 0;
    int timer = 0;  // number of the newest delay; older ones do nothing when they end
    bool hasStarted = false, isLeaving = false, isAwaiting = false;
    Disposables delay, disposables;
};
