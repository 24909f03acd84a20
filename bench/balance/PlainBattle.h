#pragma once

#include <set>
#include <string>
#include <vector>

class Engine;

/// Fights a battle with the script word `fight`, and tells how it went.
struct PlainBattle {
    enum class Style { Dodges, Stands, DodgesAndWatchesAds };
    struct Section {
        std::string name;
        double seconds = 0, damage = 0;
        double longestWait = 0;       ///< seconds without a kill while enemies were left
        std::string awaited;          ///< the kind whose death ended that wait
        int killed = 0, atOnce = 0;   ///< enemies: all killed, and the most alive at once
        std::set<std::string> kinds;  ///< of the killed enemies
    };
    std::vector<Section> sections;  ///< those that the hero reached
    int choices = 0;                ///< abilities chosen on wheels
    double health = 0;              ///< the hero's, at the start
    bool isWon = false;
    bool isStalled = false;  ///< the hero neither left a section nor died for three minutes

    double Seconds() const;
    double Damage() const;

    /// Waits until the battle that was just started has loaded its map.
    static void AwaitMap(Engine&);
    /// Fights the battle, without drawing it, until it is won or the hero dies for the first time.
    static PlainBattle Fight(Engine&, Style = Style::Dodges);
};
