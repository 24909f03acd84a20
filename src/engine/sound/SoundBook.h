#pragma once

#include <map>

#include "engine/sound/SoundBank.h"
#include "engine/sound/Synthesizer.h"

/// A sound of the book, checked and ready to be played.
struct KnownSound : Sound {
    std::string name, bank;
    const KnownSound* original = nullptr;  ///< whose samples it plays: itself, unless it is like another
    double length = 0;                     ///< seconds at its own pitch, without echoes

    bool HasSamples() const { return !layers.empty() || !tracks.empty(); }
};

/// All sounds of all banks. One that can't be played is logged with its file, and is silence from then on. The book
/// never changes, so that threads may read it.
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
