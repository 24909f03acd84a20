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

/// The samples of a sound, left and right in turn. Another thread may still be rendering them; until they are `ready`,
/// the sound is silent.
struct Recording {
    std::vector<std::int16_t> samples;
    std::atomic<bool> ready = false;
};

/// Mixes all sounds that are playing. The sound device calls Mix() on its own thread.
class Mixer {
public:
    struct Tone {
        float volume = 1;
        float side = 0;   ///< direction of the sound: -1 is left, 1 is right
        float speed = 1;  ///< a faster sound is also higher
        bool operator==(const Tone&) const = default;
    };

    /// Starts a voice. Returns its number for the functions below. The text `name` must exist as long as the voice.
    int Play(std::shared_ptr<const Recording>, Tone, bool loop, float fadeIn, std::string_view name = {});
    /// Changes a voice; the volume changes gradually. Has no effect if the voice has ended.
    void Change(int voice, Tone);
    void Stop(int voice, float fadeOut);

    /// Writes the next `pairs` pairs of samples, left and right, between -1 and 1.
    void Mix(float* out, int pairs);

    // ---- for scripts and benchmarks, which run faster than real time

    /// Waits until the samples of all voices are rendered. Otherwise, new sounds would start with a delay that is
    /// different in each run.
    void AwaitRecordings();
    /// If set, called for each voice, with its name and its own samples before they are mixed with the others.
    std::function<void(std::string_view, std::span<const float>)> hearEach;

private:
    struct Voice {
        int number;
        std::string_view name;
        std::shared_ptr<const Recording> recording;
        Tone tone;
        bool loop;
        float level, levelStep;  // volume of the fade, 0 to 1, and its change with each sample
        double place = 0;
        glm::vec2 volume{-1};  // left and right; moves towards that of `tone`; negative: not started yet
    };
    static bool Add(Voice&, float* out, int pairs);
    static glm::vec2 GlideOf(Voice&, int pairs);

    std::mutex mutex;
    std::vector<Voice> voices;
    int lastNumber = 0;
};
