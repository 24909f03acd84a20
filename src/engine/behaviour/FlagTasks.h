#pragma once

#include "engine/behaviour/TreeTask.h"

/// Succeeds if a variable has the given value: `FlagIs: {flag: $Hit}`.
class FlagIs : public TreeTask {
public:
    TaskStatus OnTick() override { return *flag == value ? TaskStatus::Success : TaskStatus::Failure; }

private:
    Shared<bool> flag;
    bool value = true;

public:
    FIELDS(FlagIs, flag, value)
};

/// Sets a variable to true or false: `SetFlag: {flag: $Hit, value: false}`.
class SetFlag : public TreeTask {
public:
    void OnStart() override { flag.Set(value); }

private:
    Shared<bool> flag;
    bool value = true;

public:
    FIELDS(SetFlag, flag, value)
};
