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

/// Plays the whole game as a player who starts it twice a day and never pays. At each visit he claims rewards, opens
/// chests, spends his coins by a simple rule, and fights up to four real battles, which aren't drawn. He plays the four
/// worlds in their order, then the same four in hard mode. After two defeats he stops until the next visit. On weekends
/// he also plays the hero run.
class SimulatedPlayer {
public:
    static constexpr int worlds = 8;

    /// The player comes for the first time, so the game holds most ads back.
    SimulatedPlayer(int seed, bool watchesAds) : seed(seed), watchesAds(watchesAds) {
        device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}})");
    }

    /// What makes the player stronger, and how far he has come.
    struct Standing {
        int bestSection = 0;  ///< the best sections of the normal and of the hard mode, added up
        int level = 0, rank = 0, heroes = 0;
        int gearWorth = 0;  ///< a sum that grows with each piece of gear, its level and its quality
        int coins = 0, gems = 0;
        std::string worn;
        std::vector<std::string> heroNames;  ///< the heroes that the player has unlocked
        /// How many purchases and rewards the player has nearly reached at the end of a visit, as reasons to come back:
        /// see `GoalsInReach`.
        int goalsInReach = 0;

        bool HasGrownSince(const Standing& before) const;
    };
    struct Visit {
        int claims = 0, chests = 0, gemChests = 0, battles = 0, stalls = 0, ads = 0;
        std::optional<double> partOfTrack;   ///< how much of the hero run's track is claimed, 0 to 1, if one is open
        std::map<std::string, int> coinsBy;  ///< the coins earned in this visit, by their source
        std::vector<std::string> winners;    ///< for each world won in this visit, the save from before that battle
        std::vector<int> discoveries;        ///< for each world, the section reached in the player's first battle there
        std::string save;                    ///< the saved state at the end of the visit
        Standing standing;
    };
    /// Starts the game at the time `wallClock`, plays, and closes the game.
    Visit PlayVisit(std::int64_t wallClock);

    /// From the next visit on, the player plays and raises his second hero.
    void ChangeHero() { wantsAnotherHero = true; }

    /// Spends so many coins on another hero of a saved player, who then plays that hero. Returns the new save.
    static std::string RaiseHero(const std::string& save, const std::string& hero, int coins);

    int WorldsWon() const { return worldsWon; }

private:
    void UseMenu();
    void Claim();
    void Shop();
    void OpenChests();
    void Spend();
    /// Fights in the first world that isn't won yet. Returns whether this battle wins it.
    bool FightForTheCampaign();
    bool FightForTheEvent();
    PlainBattle Fight(const std::string& source);
    Standing ReadStanding() const;
    std::string Save() const;

    void Wait(double seconds);
    void WaitUntil(const char* what, const std::function<bool()>& isThere);
    void WatchAd(const std::function<void(std::function<void(bool)> onOver)>& intent);
    void CloseReveal();
    bool Buy(const std::string& id);
    /// Runs `earning`, and adds the coins that it brings to this source in `visit.coinsBy`.
    void Earn(const std::string& source, const std::function<void()>& earning);

    const int seed;
    const bool watchesAds;
    bool wantsAnotherHero = false;
    PlayersDevice device;
    Game* game = nullptr;  // nullptr between visits
    Visit visit;
    int visits = 0, worldsWon = 0, worldsSeen = 0;
};
