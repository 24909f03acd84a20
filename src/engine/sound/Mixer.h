#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

/// The samples of one sound, left and right in turn. They may still be in the making: then it is heard once it is
/// ready.
struct Recording {
    std::vector<std::int16_t> samples;
    std::atomic<bool> ready = false;
};

/// Adds up all that sounds at once. The sound device calls Mix on a thread of its own.
class Mixer {
public:
    struct Tone {
        float volume = 1;
        float side = 0;   ///< -1 left to 1 right
        float speed = 1;  ///< and with it the pitch
        bool operator==(const Tone&) const = default;
    };

    /// Returns a number for the functions below.
    int Play(std::shared_ptr<const Recording>, Tone, bool loop, float fadeIn);
    /// Glides there. Nothing happens to a voice that has ended.
    void Change(int voice, Tone);
    void Stop(int voice, float fadeOut);

    /// The next pairs of samples, left and right, from -1 to 1.
    void Mix(float* out, int pairs);

private:
    struct Voice {
        int number;
        std::shared_ptr<const Recording> recording;
        Tone tone;
        bool loop;
        float level, levelStep;  // of its fading in or out
        double place = 0;
        float left = -1, right = -1;  // where the volume has glided to; -1: not heard yet
    };
    static bool Add(Voice&, float* out, int pairs);

    std::mutex mutex;
    std::vector<Voice> voices;
    int lastNumber = 0;
};
