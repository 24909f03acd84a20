#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/sound/Synthesizer.h"
#include "measure/Loudness.h"

/// Some of what was heard: to the ear, and through a phone's speaker.
struct HeardPart {
    Loudness ear, phone{PhoneFilter()};
    bool isMusic = false, hasNotes = false;  ///< notes stay in tune
    float vary = 0;                          ///< semitones
    int times = 0;                           ///< that the game asked for it
    static Filters PhoneFilter();
    void Add(std::span<const glm::vec2>);
};

/// A whole battle as its player hears it, from its first section to the screen of rewards. The hero can't fall.
struct HeardBattle {
    /// In the worlds 0 to 3. Later ones are for a hero who has come far.
    explicit HeardBattle(int world);

    Synthesizer::Samples all;
    std::map<std::string, HeardPart, std::less<>> sounds;
    HeardPart whole, music, effects;
    Loudness musicsPower{Filters{}}, musicsBass{HighCut(200)};
    std::set<std::string> heroShots;  ///< the names of their sounds

    // In tenths of a second
    std::size_t bossFalls = 0, isWon = 0;
    double Minutes() const { return double(whole.ear.tenths.size()) / 600; }

    /// How far one of them stands out at its clearest, on a phone, in dB.
    double Clearness(const HeardPart&) const;

private:
    void Hear(std::map<std::string, Synthesizer::Samples, std::less<>>& frame);
};
