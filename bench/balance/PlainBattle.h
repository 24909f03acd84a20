#pragma once

#include <set>
#include <string>
#include <vector>

class Engine;

/// How a battle went for the plain player.
struct PlainBattle {
    enum class Style { Dodges, Stands, DodgesAndWatchesAds };
    struct Section {
        std::string name;
        double seconds = 0, damage = 0;
        int killed = 0, atOnce = 0;   ///< enemies: all who fell, and the most who stood against him together
        std::set<std::string> kinds;  ///< of those who fell
    };
    std::vector<Section> sections;  ///< as far as he came
    int choices = 0;                ///< that wheels gave him
    double health = 0;              ///< his own, at the start
    bool isWon = false;
    bool isStalled = false;  ///< he neither got on nor fell in three minutes

    double Seconds() const;
    double Damage() const;

    /// Waits for the battle that was just started to stand.
    static void AwaitMap(Engine&);
    /// Fights it, undrawn, until it is won or the hero falls for the first time.
    static PlainBattle Fight(Engine&, Style = Style::Dodges);
};
