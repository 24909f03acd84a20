#pragma once

#include <map>

#include "engine/sound/SoundBank.h"
#include "engine/sound/Synthesizer.h"

/// A sound that was checked and is ready to be played.
struct KnownSound : Sound {
    std::string name, bank;
    const KnownSound* original = nullptr;  ///< the sound whose samples are played: itself, or that of `like`
    double length = 0;                     ///< seconds at the sound's own pitch, without echoes

    bool HasSamples() const { return !layers.empty() || !tracks.empty(); }
};

/// All sounds of all banks. If a sound is invalid, an error with its file is logged, and the sound is silent. The book
/// never changes after its creation, so that other threads can read it.
class SoundBook {
public:
    SoundBook();
    SoundBook(const SoundBook&) = delete;

    const KnownSound* Find(std::string_view name) const;
    const std::map<std::string, KnownSound, std::less<>>& All() const { return sounds; }
    Synthesizer MakeSynthesizer() const;

private:
    void Check(const KnownSound&) const;
    void CheckWayDown(const KnownSound&, int depth) const;
    void Derive(KnownSound&, int depth);

    std::map<std::string, KnownSound, std::less<>> sounds;
};
