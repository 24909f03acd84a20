#pragma once

#include <functional>
#include <string>

/// All that the squad road learns of its host.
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
    int SceneNum = 0;                  ///< in `Run::Scenes`
    bool IsRandomExceptFirst = false;  ///< any of them instead, the first too
};

struct RozizuzuZizizodRunResultData {
    /// Begins to unload the scene, and gives the test whether that is done.
    std::function<std::function<bool()>()> IsUnloadDone;
    std::string LevelId;  ///< the scene's name
};
