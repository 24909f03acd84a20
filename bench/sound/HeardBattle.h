#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/sound/Synthesizer.h"
#include "measure/Loudness.h"

/// The loudness of a part of the sound: for the ear, and through a phone's speaker.
struct HeardPart {
    Loudness ear, phone{PhoneFilter()};
    bool isMusic = false, hasNotes = false;  ///< a sound with notes has to stay in tune
    float vary = 0;                          ///< by how many semitones its pitch varies
    int times = 0;                           ///< how often the game asked for it
    static Filters PhoneFilter();
    void Add(std::span<const glm::vec2>);
};

/// Plays a whole battle and records its sound, from the first section to the reward screen. The hero can't die.
struct HeardBattle {
    /// `world` is 0 to 3. All but the first are played with the save of a player far in the game.
    explicit HeardBattle(int world);

    Synthesizer::Samples all;
    std::map<std::string, HeardPart, std::less<>> sounds;
    HeardPart whole, music, effects;
    Loudness musicsPower{Filters{}}, musicsBass{HighCut(200)};
    std::set<std::string> heroShots;  ///< the names of their sounds

    // When that was, in tenths of a second
    std::size_t bossFalls = 0, isWon = 0;
    double Minutes() const { return double(whole.ear.tenths.size()) / 600; }

    /// How far a sound stands out from the rest where it is clearest, on a phone, in dB.
    double Clearness(const HeardPart&) const;

private:
    void Hear(std::map<std::string, Synthesizer::Samples, std::less<>>& frame);
};
