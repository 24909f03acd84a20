#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

class Engine;

/// Fights a battle with the script command `fight`, and keeps its figures.
struct PlainBattle {
    enum class Style { Dodges, Stands, DodgesAndWatchesAds };
    struct Section {
        std::string name;
        double seconds = 0, damage = 0;
        double longestWait = 0;       ///< seconds without a kill while enemies were left
        std::string awaited;          ///< the kind of enemy whose death ended the longest wait
        double lastFew = 0;           ///< seconds from when three enemies were left in the last wave to the last kill
        int killed = 0, atOnce = 0;   ///< enemies killed in this section, and the most that were alive at once
        std::set<std::string> kinds;  ///< the behaviours of those killed here: enemies in costumes share one
    };
    std::vector<Section> sections;  ///< the sections that the hero reached
    /// What each attack of each kind of enemy took at once, as parts of the hero's full health.
    std::map<std::string, std::vector<double>> blows;
    int choices = 0;    ///< abilities chosen on wheels
    double health = 0;  ///< the hero's health at the start
    bool isWon = false;
    bool isStalled = false;  ///< the hero neither left a section nor died for three minutes

    double Seconds() const;
    double Damage() const;

    /// Waits until the battle that was just started has loaded its map.
    static void AwaitMap(Engine&);
    /// Fights the battle, without drawing it, until it is won or the hero dies for the first time.
    static PlainBattle Fight(Engine&, Style = Style::Dodges);
};
