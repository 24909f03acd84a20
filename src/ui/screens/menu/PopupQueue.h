#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

class Scene;

/// The popups that want the screen when the menu first opens get it one after the other. Outside the menu it rests.
class PopupQueue {
public:
    using Action = std::function<void()>;
    using AwaitAction = std::function<void(Action complete)>;

    static inline Signal<> OnEnd;  ///< the menu is free, as far as the start is concerned; popups may still wait

    static PopupQueue& Instance();
    PopupQueue();

    /// The first time in a run `startUp` fills the queue; later it goes on where it rested.
    void OnMenuStart(const Action& startUp);
    /// The player is on his way out of the menu, or stays after all.
    void SetLeaving(bool);

    /// `action` opens that scene; the next one has its turn when the scene is closed.
    void Add(const std::string& sceneName, Action action);
    /// After so many milliseconds of its turn.
    void AddTask(Action action, float delay);
    /// The next one has its turn when this one says so.
    void AddTask(AwaitAction awaitAction, float delay);
    /// Nothing waits any more, and the next menu is the first of a run again.
    void Restart();
    bool IsEmpty() const { return callbacks.empty(); }
    /// And not on his way out of it.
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
    std::map<std::string, std::vector<int>> subQueue;  // the popups' ids, by scene
    TaskId currentTaskId;                              // of the popup that was opened last
    int lastId = 0;
    int timer = 0;  // only the newest one counts
    bool hasStarted = false, isLeaving = false, isAwaiting = false;
    Disposables delay, disposables;
};
