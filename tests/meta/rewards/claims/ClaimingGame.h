#pragma once

#include <fmt/format.h>

#include "core/GameServices.h"
#include "core/time/TimeUtils.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/saving/PlayerStateFile.h"
#include "ui/screens/menu/PlayedMenu.h"

/// The game in its menu, and the four modules whose rewards can be claimed there.
class ClaimingGame : public PlayedMenu {
protected:
    static GameServices& Services() { return GameServices::Instance(); }
    static DailyRewardsModule& Daily() { return *Services().dailyRewardsModule; }
    static IdleRewardsModule& Idle() { return *Services().idleRewardsModule; }
    static AchievementsModule& Feats() { return *Services().achievementsModule; }
    static StageRewardsModule& Stages() { return *Services().stageRewardsModule; }
    static AchievementsSequenceModel& Chain(const std::string& id) {
        return **std::ranges::find(Feats().AchievementsSequenceModels, id, &AchievementsSequenceModel::id);
    }
    static int Coins() { return int(Runtime::ResourceSettings().coins->Value()); }
    static int Gems() { return int(Runtime::ResourceSettings().gems->Value()); }

    /// Sends the game to the background for `hours`, and then waits until it has received the network time again.
    void Away(double hours) { Play(fmt::format("away {}\nwait 0.1", hours)); }
    /// Taps until everything that a claim gives has been revealed.
    void SeeAll() {
        Play("expect scene ResourceReward within 2");
        for (int taps = 0; taps < 60 && IsOpen("ResourceReward"); ++taps) Play("tap ResourceReward/Next\nwait 0.3");
        ASSERT_FALSE(IsOpen("ResourceReward"));
    }
};
