/*
 * Collects the mixed sound in memory and writes it to a WAV file when the listener is destroyed.
 * Begin() must come before Hear(), which needs the mixer.
 */
#include "engine/script/Listener.h"

#include <fmt/format.h>

#include <cmath>
#include <fstream>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/sound/Sounds.h"
#include "engine/sound/Synthesizer.h"

void Listener::Begin() {
    mixer = &Engine::Sounds().OpenWithoutDevice();
}

void Listener::Hear(float seconds) {
    // Two samples, left and right, for each moment; Mix() gets the number of pairs.
    std::vector<float> heard(2 * std::size_t(std::lround(seconds * Synthesizer::rate)));
    mixer->AwaitRecordings();
    mixer->Mix(heard.data(), int(heard.size() / 2));
    for (float sample : heard) samples.push_back(std::int16_t(sample * 32767));
}

/// Returns the header of a WAV file. Its numbers have two or four bytes, the lowest byte first.
static std::string HeadFor(std::uint32_t bytes) {
    std::string head;
    auto add = [&](std::uint32_t number, int size) {
        for (; size > 0; --size, number >>= 8) head += char(number & 255);
    };
    constexpr std::uint32_t pair = 2 * sizeof(std::int16_t);
    // The size counts what follows it: 4 bytes for "WAVE", 24 for the format and 8 before the
    // samples make 36.
    head += "RIFF", add(36 + bytes, 4);
    head += "WAVEfmt ", add(16, 4), add(1, 2), add(2, 2);
    add(Synthesizer::rate, 4), add(Synthesizer::rate * pair, 4), add(pair, 2), add(16, 2);
    head += "data", add(bytes, 4);
    return head;
}

Listener::~Listener() {
    // The header contains the size, so it can only be written once all samples are known.
    auto bytes = samples.size() * sizeof(std::int16_t);
    std::ofstream out(file, std::ios::binary);
    out << HeadFor(std::uint32_t(bytes));
    if (!out.write(reinterpret_cast<const char*>(samples.data()), std::streamsize(bytes)))
        Log::Error(fmt::format("{} can't be written", file.string()));
}
