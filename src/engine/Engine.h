#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"

class Time;
class Random;
class Types;
class Assets;
class World;
class Scenes;
class Routines;
class Tweens;
class TreeVariables;
class Input;
class Physics;
class Navigation;
class Files;
class Preferences;
struct GameInfo;
class Http;
class Threads;
class Device;
class Ui;
class Theme;
class Screen;
class Font;
class Terms;
class Sounds;
class Sprites;

/// Settings for starting the engine. The programs fill them from their command line, tests by hand.
struct EngineOptions {
    std::filesystem::path data;                  ///< the player's data folder; empty: the default one
    std::vector<std::filesystem::path> content;  ///< folders with scenes, templates and assets
    bool window = false;                         ///< opens a window and plays sound; off: draws into memory when asked
    std::optional<std::int64_t> wallClock;  ///< milliseconds since 1970 to start from, instead of the device's clock
    std::optional<std::uint64_t> seed;
    bool settle = true;  ///< each frame first awaits all requests and threads, so that each run gives the same result
};

/// Owns all parts of the engine. Only one Engine exists at a time, and all code can reach its parts through it.
class Engine {
public:
    explicit Engine(const EngineOptions&);
    ~Engine();
    /// Raised when the engine ends, to release what belongs to no scene. The scenes are unloaded by then; the kept
    /// objects and the engine's parts still exist.
    static Signal<>& Ending();

    static ::Time& Time();
    static ::Random& Random();
    static ::Types& Types();
    static ::Assets& Assets();
    static ::World& World();
    static ::Scenes& Scenes();
    static ::Routines& Routines();
    static ::Tweens& Tweens();
    static ::TreeVariables& TreeVariables();  ///< the variables that all behaviour trees share
    static ::Input& Input();
    static ::Physics& Physics();
    static ::Navigation& Navigation();
    static ::Files& Files();
    static ::Preferences& Preferences();
    static const GameInfo& Game();
    static ::Http& Http();
    static ::Threads& Threads();
    static ::Device& Device();
    static ::Ui& Ui();
    static ::Theme& Theme();
    static ::Screen& Screen();
    static ::Font& Font();
    static ::Terms& Terms();
    static ::Sounds& Sounds();
    static ::Sprites& Sprites();

    /// Runs one frame, from input to drawing. Other code relies on the order of the steps in it.
    void Frame(float seconds);

private:
    struct Parts;
    static Parts* current;
    std::unique_ptr<Parts> parts;
};
