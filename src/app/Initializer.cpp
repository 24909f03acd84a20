#include "app/Initializer.h"

#include <fmt/format.h>

#include <chrono>

#include "core/loading/LoadingProgressBar.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"

Initializer& Initializer::EnableDebug() {
    isDebug = true;
    return *this;
}
Initializer& Initializer::WithProgressBar(Ref<LoadingProgressBar> bar) {
    progressBar = bar;
    return *this;
}
Initializer& Initializer::Add(std::shared_ptr<InitializationService> service) {
    services.push_back(std::move(service));
    return *this;
}
void Initializer::Start() {
    context.Run(Process());
}

Routine Initializer::Process() {
    for (auto& service : services) {
        if (error.empty()) ShowProgress();
        while (service->WaitAllAsync() && awaitParallelTasksCount > 0) co_await NextFrame();
        if (!error.empty()) break;
        if (service->CanParallel())
            context.Run(ProcessBeside(*service));
        else
            co_await ProcessTask(*service);
    }
    while (awaitParallelTasksCount > 0) co_await NextFrame();
    if (error.empty())
        OnComplete.Raise();
    else
        OnError.Raise("Error: " + error);
}

Routine Initializer::ProcessBeside(InitializationService& service) {
    ++awaitParallelTasksCount;
    co_await ProcessTask(service);
    --awaitParallelTasksCount;
}

Routine Initializer::ProcessTask(InitializationService& service) {
    using Clock = std::chrono::steady_clock;
    Log(service, " <color=gray>::START::</color>");
    auto started = Clock::now();
    auto currentParallel = std::make_shared<float>(0.f);
    auto onProcess = [this, currentParallel](const std::string& text, float progress) {
        onChangeText.Raise(text);
        sumAllParallel += progress - std::exchange(*currentParallel, progress);
        ShowProgress();
    };
    try {
        co_await service.Init(*sharedData, onProcess);
    } catch (...) {
        Log::Caught(service.Title());
        error = "Failed init " + service.Title() + " service";
        advice = service.Advice();
    }
    double duration = std::chrono::duration<double>(Clock::now() - started).count();
    if (auto name = service.StageName(); !name.empty()) StageLoadingTimes[name] = {duration, Time::SinceProgramStart()};
    LogTiming(service, int(duration * 1000));
    sumAllParallel -= *currentParallel;
    ++currentIndex;
}

void Initializer::Log(const InitializationService& service, const std::string& text) {
    auto line = fmt::format("<color=green>{}</color> {}", service.Title(), text);
    onChangeText.Raise(line);
    if (isDebug) ::Log::Info(line);
}

void Initializer::LogTiming(const InitializationService& service, int ms) {
    Log(service, fmt::format("<color=gray>::INITIALIZATION::</color> took <color=white>{}ms</color>", ms));
}

void Initializer::ShowProgress() {
    if (progressBar) progressBar->SetValue((currentIndex + sumAllParallel) / float(services.size() + 1));
}
