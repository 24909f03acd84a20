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

/// What a start can choose. The programs fill it from their command line, tests by hand.
struct EngineOptions {
    std::filesystem::path data;                  ///< the player's own folder; empty: the usual one
    std::vector<std::filesystem::path> content;  ///< folders with scenes, templates and assets
    bool window = false;                         ///< a window and sound, or drawing into memory in silence
    std::optional<std::int64_t> wallClock;  ///< milliseconds since 1970 to start from, instead of the device's clock
    std::optional<std::uint64_t> seed;
    bool settle = true;  ///< a frame first waits for the requests and threads under way: so each run goes the same way
};

/// Owns all that the engine layer runs on. There is one at a time; its parts are reached from everywhere.
class Engine {
public:
    explicit Engine(const EngineOptions&);
    ~Engine();
    /// Raised when the last scene has gone and all else still stands: what lives outside the world lets go then.
    static Signal<>& Ending();

    static ::Time& Time();
    static ::Random& Random();
    static ::Types& Types();
    static ::Assets& Assets();
    static ::World& World();
    static ::Scenes& Scenes();
    static ::Routines& Routines();
    static ::Tweens& Tweens();
    static ::TreeVariables& TreeVariables();  ///< those that all behaviour trees share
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

    /// One frame, from input to picture, in the order that everything relies on.
    void Frame(float seconds);

private:
    struct Parts;
    static Parts* current;
    std::unique_ptr<Parts> parts;
};
