#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/loading/InitializationService.h"
#include "engine/base/Signal.h"
#include "engine/data/OrderedMap.h"
#include "engine/world/Ref.h"

class LoadingProgressBar;

/// Runs the stages of the start in order, some of them in parallel, and stops at the first that fails. When its owner
/// is destroyed before the end, it reports nothing.
class Initializer {
public:
    Initializer(RoutineOwner& context, std::shared_ptr<InitializationSharedData> initData)
        : context(context), sharedData(std::move(initData)) {}

    Initializer& EnableDebug();  ///< also writes the text of each stage to the log
    Initializer& WithProgressBar(Ref<LoadingProgressBar>);
    Initializer& Add(std::shared_ptr<InitializationService>);
    void Start();

    Signal<const std::string&> OnError, onChangeText;
    Signal<> OnComplete;
    std::string advice;  ///< what the player can do about the failed stage

    struct LoadingTime {
        /// Seconds that the stage took; seconds from the start of the program to the end of the stage.
        double duration, fromStart;
    };
    OrderedMap<std::string, LoadingTime> StageLoadingTimes;

private:
    Routine Process();
    Routine ProcessTask(InitializationService&);
    Routine ProcessBeside(InitializationService&);
    void Log(const InitializationService&, const std::string& text);
    void LogTiming(const InitializationService&, int ms);
    void ShowProgress();

    RoutineOwner& context;
    std::shared_ptr<InitializationSharedData> sharedData;
    std::vector<std::shared_ptr<InitializationService>> services;
    Ref<LoadingProgressBar> progressBar;
    bool isDebug = false;
    int awaitParallelTasksCount = 0;
    float currentIndex = 1;    // 1 + the number of stages that have ended
    float sumAllParallel = 1;  // 1 + the progress of all running stages, each from 0 to 1
    std::string error;
};
