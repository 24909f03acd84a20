#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

class Mixer;

/// Hears the running game as its player would, and leaves a sound file when he goes.
class Listener {
public:
    explicit Listener(std::filesystem::path file) : file(std::move(file)) { Begin(); }
    Listener(const Listener&) = delete;
    ~Listener();

    /// Also when the game has started again.
    void Begin();
    void Hear(float seconds);

private:
    std::filesystem::path file;
    Mixer* mixer;
    std::vector<std::int16_t> samples;  // left and right in turn
};
