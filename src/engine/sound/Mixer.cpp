#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/sound/Synthesizer.h"

/// Returns how much a fade changes with each sample. A fade takes at least 0.01 seconds, since a shorter one would
/// click.
static float FadeStep(float seconds) {
    return 1 / (std::max(seconds, 0.01f) * Synthesizer::rate);
}

int Mixer::Play(std::shared_ptr<const Recording> recording, Tone tone, bool loop, float fadeIn, std::string_view name) {
    std::lock_guard lock(mutex);
    // Loops always fade in. They begin with echoes of their end, which would click.
    float step = fadeIn > 0 || loop ? FadeStep(fadeIn) : 0;
    voices.push_back({++lastNumber, name, std::move(recording), tone, loop, step > 0 ? 0.f : 1.f, step});
    return lastNumber;
}

void Mixer::Change(int number, Tone tone) {
    std::lock_guard lock(mutex);
    for (auto& voice : voices)
        if (voice.number == number) voice.tone = tone;
}

void Mixer::Stop(int number, float fadeOut) {
    std::lock_guard lock(mutex);
    for (auto& voice : voices)
        if (voice.number == number) voice.levelStep = -FadeStep(fadeOut);
}

/// Limits a sample to 0.85. Below 0.6 nothing changes; louder samples are compressed smoothly. The limit isn't 1, since
/// the signal between two samples can be higher than both.
static float Soften(float sample) {
    float size = std::abs(sample);
    return size < 0.6f ? sample : std::copysign(0.6f + 0.25f * std::tanh((size - 0.6f) / 0.25f), sample);
}

void Mixer::Mix(float* out, int pairs) {
    std::fill(out, out + 2 * pairs, 0.f);
    {
        std::lock_guard lock(mutex);
        std::vector<float> share(hearEach ? std::size_t(2 * pairs) : 0);
        std::erase_if(voices, [&](Voice& voice) {
            if (!hearEach) return !Add(voice, out, pairs);
            std::ranges::fill(share, 0.f);
            bool goesOn = Add(voice, share.data(), pairs);
            hearEach(voice.name, share);
            std::ranges::transform(share, std::span(out, share.size()), out, std::plus());
            return !goesOn;
        });
    }
    std::transform(out, out + 2 * pairs, out, Soften);
}

void Mixer::AwaitRecordings() {
    std::lock_guard lock(mutex);
    for (auto& voice : voices) voice.recording->ready.wait(false);
}

/// Returns how much a voice's volume changes with each pair of samples. A change takes at least a tenth of a second, so
/// that music gets quieter gradually when a popup opens.
glm::vec2 Mixer::GlideOf(Voice& voice, int pairs) {
    constexpr float breath = 0.1f * Synthesizer::rate;
    glm::vec2 wanted = voice.tone.volume / 32767 * FromSide(voice.tone.side);
    if (voice.volume.x < 0) voice.volume = wanted;
    return (wanted - voice.volume) / std::max(float(pairs), breath);
}

/// Adds a voice's samples to `out`. Returns false if the voice has ended.
bool Mixer::Add(Voice& voice, float* out, int pairs) {
    if (!voice.recording->ready) return voice.levelStep >= 0;
    auto& samples = voice.recording->samples;
    auto length = samples.size() / 2;
    if (length == 0) return false;
    const glm::vec2 glide = GlideOf(voice, pairs);
    for (int i = 0; i < pairs; ++i) {
        auto here = std::size_t(voice.place), next = here + 1 < length ? here + 1 : voice.loop ? 0 : here;
        float part = float(voice.place - double(here));
        voice.volume += glide;
        auto sample = [&](std::size_t side) {
            return std::lerp(float(samples[2 * here + side]), float(samples[2 * next + side]), part);
        };
        out[2 * i] += voice.level * voice.volume.x * sample(0);
        out[2 * i + 1] += voice.level * voice.volume.y * sample(1);
        voice.level = std::min(voice.level + voice.levelStep, 1.f);
        voice.place += voice.tone.speed;
        if (voice.level <= 0 && voice.levelStep < 0) return false;
        if (voice.place >= double(length)) {
            if (!voice.loop) return false;
            voice.place -= double(length);
        }
    }
    return true;
}
