#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

class Mixer;

/// Records the sound of the running game, and writes it to a file when the Listener is destroyed.
class Listener {
public:
    explicit Listener(std::filesystem::path file) : file(std::move(file)) { Begin(); }
    Listener(const Listener&) = delete;
    ~Listener();

    /// Call this again after each restart of the game.
    void Begin();
    void Hear(float seconds);

private:
    std::filesystem::path file;
    Mixer* mixer;
    std::vector<std::int16_t> samples;  // samples for the left and right side in turn
};
