#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

class Mixer;

/// Records the sound of the running game, and writes it to a file when it is destroyed.
class Listener {
public:
    explicit Listener(std::filesystem::path file) : file(std::move(file)) { Begin(); }
    Listener(const Listener&) = delete;
    ~Listener();

    /// Call it again when the game has started anew.
    void Begin();
    void Hear(float seconds);

private:
    std::filesystem::path file;
    Mixer* mixer;
    std::vector<std::int16_t> samples;  // left and right in turn
};
