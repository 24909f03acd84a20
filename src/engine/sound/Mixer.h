#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <mutex>
#include <span>
#include <string_view>
#include <vector>

/// The samples of one sound, left and right in turn. They may still be in the making: then it is heard once it is
/// ready.
struct Recording {
    std::vector<std::int16_t> samples;
    std::atomic<bool> ready = false;
};

/// Mixes all sounds that play at once. The sound device calls Mix on a thread of its own.
class Mixer {
public:
    struct Tone {
        float volume = 1;
        float side = 0;   ///< -1 left to 1 right
        float speed = 1;  ///< and with it the pitch
        bool operator==(const Tone&) const = default;
    };

    /// Starts a voice and returns its number, for the functions below. `name` must outlive the voice.
    int Play(std::shared_ptr<const Recording>, Tone, bool loop, float fadeIn, std::string_view name = {});
    /// Changes a voice's tone, its volume smoothly. Does nothing once the voice has ended.
    void Change(int voice, Tone);
    void Stop(int voice, float fadeOut);

    /// Writes the next pairs of samples, left and right, from -1 to 1.
    void Mix(float* out, int pairs);

    // ---- for scripts and benchmarks, which run faster than real time

    /// Waits until the samples of everything that plays are made. Otherwise new sounds would start late, and at another
    /// moment in each run.
    void AwaitRecordings();
    /// Called for each voice, with its name and its share of the samples before they are mixed.
    std::function<void(std::string_view, std::span<const float>)> hearEach;

private:
    struct Voice {
        int number;
        std::string_view name;
        std::shared_ptr<const Recording> recording;
        Tone tone;
        bool loop;
        float level, levelStep;  // how far it is faded in, and how that changes with each sample
        double place = 0;
        glm::vec2 volume{-1};  // left and right, gliding towards those of `tone`; below 0: not heard yet
    };
    static bool Add(Voice&, float* out, int pairs);
    static glm::vec2 GlideOf(Voice&, int pairs);

    std::mutex mutex;
    std::vector<Voice> voices;
    int lastNumber = 0;
};
