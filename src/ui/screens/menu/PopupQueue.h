#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

class Scene;

/// Opens the popups that the player sees when the game starts, one after another. It pauses outside the menu.
class PopupQueue {
public:
    using Action = std::function<void()>;
    using AwaitAction = std::function<void(Action complete)>;

    /// Raised each time the menu opens: the first time after the special offers, if there are any, and later at once.
    static inline Signal<> OnEnd;

    static PopupQueue& Instance();
    PopupQueue();

    /// Called when the menu opens. The first time, `startUp` fills the queue; later the queue continues where it has
    /// paused.
    void OnMenuStart(const Action& startUp);
    /// True when the player begins to leave the menu, false if that fails. No popup opens in between.
    void SetLeaving(bool);

    /// Adds a popup. `action` opens the scene `sceneName`; the next entry follows when that scene is closed.
    void Add(const std::string& sceneName, Action action);
    /// For the `action` of a popup that is no longer wanted: the next entry follows at once.
    void Skip();
    /// Calls `action` when its turn comes, after `delay` milliseconds.
    void AddTask(Action action, float delay);
    /// Like AddTask above, but the next entry follows only when `awaitAction` calls its `complete`.
    void AddTask(AwaitAction awaitAction, float delay);
    /// Empties the queue. The next time the menu opens, `startUp` fills it again, as at the start of the game.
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
    std::map<std::string, std::vector<int>> subQueue;  // the ids of the popups that are waiting, by their scene
    TaskId currentTaskId;                              // the id of the popup that was opened last
    int lastId = 0;
    int timer = 0;  // number of the newest delay; when an older one ends, it is ignored
    bool hasStarted = false, isLeaving = false, isAwaiting = false;
    Disposables delay, disposables;
};
