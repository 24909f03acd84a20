#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/sound/Synthesizer.h"
#include "measure/Loudness.h"

/// The loudness of one sound, or of a group of sounds: as people hear it, and through the speaker of a phone.
struct HeardPart {
    Loudness ear, phone{PhoneFilter()};
    bool isMusic = false, hasNotes = false;  ///< a sound with notes must not vary in pitch
    float vary = 0;                          ///< by how many semitones the game varies the pitch
    int times = 0;                           ///< how often the game started the sound
    static Filters PhoneFilter();
    void Add(std::span<const glm::vec2>);
};

/// Plays a whole battle with a hero who can't die, and records its sound from the first section to the reward screen.
struct HeardBattle {
    /// `world` is 0 to 3. The worlds 1 to 3 are played with the save of a player far in the game.
    explicit HeardBattle(int world);

    Synthesizer::Samples all;
    std::map<std::string, HeardPart, std::less<>> sounds;
    HeardPart whole, music, effects;
    Loudness musicsPower{Filters{}}, musicsBass{HighCut(200)};
    std::set<std::string> heroShots;  ///< names of the sounds of the hero's shots

    // The times of the boss's death and of the victory, in tenths of a second since the start of the recording
    std::size_t bossFalls = 0, isWon = 0;
    double Minutes() const { return double(whole.ear.tenths.size()) / 600; }

    /// By how many dB a sound is louder than all others on a phone, in the moments when it is heard best.
    double Clearness(const HeardPart&) const;

private:
    void Hear(std::map<std::string, Synthesizer::Samples, std::less<>>& frame);
};
