#pragma once

#include "core/StartOptions.h"
#include "online/account/FirebaseAccount.h"
#include "support/TestEngine.h"

/// Runs the engine until the task has ended. If the task throws, this function throws the same exception.
template <class T>
T Finish(Task<T> task, TestEngine& engine) {
    for (int frames = 0; frames < 600 && !task.IsOver(); ++frames) engine.Frames();
    return task.Result();
}

/// Signs in like a game that was started with `--server`.
inline void SignInAt(const std::string& server, TestEngine& engine) {
    StartOptions options;
    options.server = server;
    StartOptions::SetCurrent(options);
    Engine::Ending().Subscribe([] { StartOptions::SetCurrent({}); });
    Finish(FirebaseAccount::Initialize(), engine);
}
