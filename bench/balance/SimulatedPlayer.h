#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/Game.h"
#include "balance/PlainBattle.h"
#include "support/PlayersDevice.h"

/// Plays the whole game as somebody who comes twice a day and never pays. At each visit he claims rewards, opens
/// chests, spends by a plain rule, and fights up to four real battles, which aren't drawn: the four worlds in their
/// order, then the four hard ones. After two defeats he stops, and comes back stronger. On weekends he also uses his
/// attempts at the hero run.
class SimulatedPlayer {
public:
    static constexpr int worlds = 8;

    SimulatedPlayer(int seed, bool watchesAds) : seed(seed), watchesAds(watchesAds) {}

    /// What makes the player stronger, and how far he has come.
    struct Standing {
        int bestSection = 0;  ///< counted over both modes
        int level = 0, rank = 0, heroes = 0;
        int gearWorth = 0;  ///< grows with every piece, level and quality
        int coins = 0, gems = 0;
        std::string worn;
        std::vector<std::string> heroNames;  ///< the heroes that he has
        /// What the player can nearly have at the end of a visit, as a reason to come back: see `GoalsInReach`.
        int goalsInReach = 0;

        bool HasGrownSince(const Standing& before) const;
    };
    struct Visit {
        int claims = 0, chests = 0, gemChests = 0, battles = 0, stalls = 0;
        std::optional<double> partOfTrack;   ///< of the hero run's rewards, while that is open
        std::map<std::string, int> coinsBy;  ///< what he earned, by where it came from
        std::vector<std::string> winners;    ///< his save before each battle that won a world
        std::vector<int> discoveries;        ///< the section that he reached in his first battle in each world
        std::string save;                    ///< as he leaves
        Standing standing;
    };
    /// Starts the game at that time, plays, and closes it.
    Visit PlayVisit(std::int64_t wallClock);

    /// From his next visit on, he plays and raises the second hero that he has.
    void ChangeHero() { wantsAnotherHero = true; }

    int WorldsWon() const { return worldsWon; }

private:
    void UseMenu();
    void Claim();
    void Shop();
    void OpenChests();
    void Spend();
    /// Fights in the first world that he hasn't won yet. Returns whether he wins it now.
    bool FightForTheCampaign();
    bool FightForTheEvent();
    PlainBattle Fight(const std::string& source);
    Standing ReadStanding() const;
    std::string Save() const;

    void Wait(double seconds);
    void WaitUntil(const char* what, const std::function<bool()>& isThere);
    void CloseReveal();
    bool Buy(const std::string& id);
    /// Does something, and counts the coins that it brings under this source.
    void Earn(const std::string& source, const std::function<void()>& earning);

    const int seed;
    const bool watchesAds;
    bool wantsAnotherHero = false;
    PlayersDevice device;
    Game* game = nullptr;  // set during a visit
    Visit visit;
    int visits = 0, worldsWon = 0, worldsSeen = 0;
};
