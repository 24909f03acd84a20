#include "ui/screens/levelend/NearGoal.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "battle/level/waves/BossLevel.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"

constexpr int nearStages = 3;

static std::string Say(std::string_view term, std::initializer_list<std::string> values) {
    return FillIn(Engine::Terms().Find(term), values);
}

/// The health that the boss has left, as the bar above the battle shows it. Empty if the section has no boss.
static std::string HealthGoal() {
    auto* fight = Engine::Scenes().FindFirst<BossLevel>();
    auto name = fight ? Engine::Terms().Find("enemy.name." + fight->Boss()) : "";
    if (name.empty()) return "";
    int percent = std::clamp(int(std::ceil(100 * fight->HealthLeft())), 1, 100);
    return Say("levelend.goal.boss", {name, std::to_string(percent)});
}

/// How far the boss is who waits in the last section. Empty if there is none.
static std::string BossGoal(const std::vector<SectionData>& sections, int stagesAway) {
    if (sections.empty()) return "";
    if (stagesAway <= 0) return HealthGoal();
    auto& enemies = sections.back().enemies;
    auto boss = std::ranges::find_if(enemies, [](auto& enemy) { return enemy && enemy->IsBoss(); });
    if (boss == enemies.end()) return "";
    auto name = Engine::Terms().Find("enemy.name." + (*boss)->BaseName);
    if (name.empty()) return "";
    return Say(stagesAway == 1 ? "levelend.goal.onestage" : "levelend.goal.stages", {name, std::to_string(stagesAway)});
}

/// The best stage of this world so far.
static std::string BestGoal(int level) {
    auto& levels = Runtime::LevelSettingsProvider().Current();
    if (level < 0 || level >= std::ssize(levels.SectionCountByLevel())) return "";
    auto [first, count] = levels.SectionCountByLevel()[std::size_t(level)];
    int best = std::clamp(levels.MaxSection() - first + 1, 1, std::max(1, count));
    return Say("levelend.goal.best", {std::to_string(best), std::to_string(count)});
}

std::string NearGoal(const LevelCompleteData& data) {
    auto* map = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController.Get() : nullptr;
    int stagesAway = map ? map->LastSectionIndex() + 1 - data.stageReached : 0;
    auto boss = map ? BossGoal(map->GetAllSectionData(), stagesAway) : "";
    if (!boss.empty() && stagesAway <= nearStages) return boss;
    return data.isNewBest && !boss.empty() ? boss : BestGoal(data.currentChapter - 1);
}
