#pragma once

#include <functional>
#include <string>

/// Everything that the surrounding game passes to the squad road.
struct RozizuzuZizizodRunData {
    struct {
        std::function<void(bool isWin)> OnComplete;
    } Events = {};
    struct {
        std::function<void()> HapticLight, HapticSuccess, HapticHard;
    } HapticImplementation = {};
    struct {
        bool IsSFXOn, IsHapticOn;
    } MediaSettings = {};
    int SceneNum = 0;  ///< the level to play, as an index in `Run::Scenes`
    /// Plays a random level instead of `SceneNum`. Despite the name, that can also be the first level.
    bool IsRandomExceptFirst = false;
};

struct RozizuzuZizizodRunResultData {
    /// Starts unloading the scene; the returned function tells whether that is done.
    std::function<std::function<bool()>()> IsUnloadDone;
    std::string LevelId;  ///< the name of the level's scene
};
