#pragma once

#include "core/StartOptions.h"
#include "online/account/FirebaseAccount.h"
#include "support/TestEngine.h"

/// Steps the engine until the task is over; throws what it threw.
template <class T>
T Finish(Task<T> task, TestEngine& engine) {
    for (int frames = 0; frames < 600 && !task.IsOver(); ++frames) engine.Frames();
    return task.Result();
}

/// Signs in as a game that is started with `--server` does.
inline void SignInAt(const std::string& server, TestEngine& engine) {
    StartOptions options;
    options.server = server;
    StartOptions::SetCurrent(options);
    Engine::Ending().Subscribe([] { StartOptions::SetCurrent({}); });
    Finish(FirebaseAccount::Initialize(), engine);
}
