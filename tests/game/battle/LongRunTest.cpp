#include <fmt/format.h>
#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "engine/flow/Tween.h"
#include "engine/world/World.h"
#include "game/PlayedGame.h"
#include "settings/balance/DataReader.h"
#include "state/records/PlayerState.h"

using testing::ElementsAreArray;

namespace {

/// The position and health of each fighter, and the resources that would be saved.
std::vector<std::string> Outcome() {
    auto& level = *Runtime::OnBattle().LevelController;
    std::vector<Combat*> fighters = level.GetEnemies(BattleSide::Enemy());
    fighters.push_back(level.Player());
    std::vector<std::string> lines;
    for (auto* fighter : fighters) {
        glm::vec3 at = fighter->Owner().Position();
        lines.push_back(
            fmt::format("{} at {} {} {} with {}", fighter->Owner().name, at.x, at.y, at.z, fighter->hp.Value()));
    }
    lines.push_back(DataReader::Serialize(Runtime::PlayerState()));
    return lines;
}

/// The number of objects, routines and tweens. They must not increase by a battle.
std::vector<std::size_t> Living() {
    return {Engine::World().ObjectCount(), Engine::Routines().Count(), Engine::Tweens().Count()};
}

}  // namespace

TEST_F(PlayedGame, ABattleRepeatsItselfFromTheSameSeed) {
    std::vector<std::string> outcomes[2];
    for (auto& outcome : outcomes) {
        StartAnew();
        Play(R"(
            expect scene Main within 5
            open world_1
            wait 2
            fight 40
        )");
        outcome = Outcome();
    }
    EXPECT_THAT(outcomes[1], ElementsAreArray(outcomes[0]));
}

/// If a battle left objects behind, their number would grow with each battle. Pools don't make this test fail, because
/// they only grow in a battle that needs more objects than any before.
TEST_F(PlayedGame, BattlesLeaveNothingBehind) {
    Play("expect scene Main within 5");
    Runtime::PlayerState().hardMode.maxSection = 1;  // else the last wins would lead on to the hard worlds
    std::vector<std::vector<std::size_t>> living;
    for (int battle = 0; battle < 6; ++battle) {
        Play(R"(
            open EveryHazard
            wait 1
            fight 60
            expect scene LevelSuccess within 9
            wait 4
            tap Anywhere
            expect scene Main within 3
            wait 1
        )");
        if (battle >= 3) living.push_back(Living());  // now the player has reached the last world
    }
    EXPECT_NE(std::ranges::adjacent_find(living), living.end());
}
