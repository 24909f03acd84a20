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

/// The boss who waits in the last section. Empty if there is none.
static std::string NameOfBoss(const std::vector<SectionData>& sections) {
    if (sections.empty()) return "";
    auto& enemies = sections.back().enemies;
    auto boss = std::ranges::find_if(enemies, [](auto& enemy) { return enemy && enemy->IsBoss(); });
    return boss == enemies.end() ? "" : Engine::Terms().Find("enemy.name." + (*boss)->BaseName);
}

/// The first stage of this world that the player hasn't reached yet. If he has reached all, the boss is left.
static std::string NextStage(int level, const std::string& boss) {
    auto& levels = Runtime::LevelSettingsProvider().Current();
    if (level < 0 || level >= std::ssize(levels.SectionCountByLevel())) return "";
    auto [first, count] = levels.SectionCountByLevel()[std::size_t(level)];
    int next = std::max(levels.MaxSection() - first + 2, 2);
    if (next <= count) return Say("levelend.goal.next", {std::to_string(next), std::to_string(count)});
    return boss.empty() ? "" : Say("levelend.goal.again", {boss, std::to_string(count)});
}

std::string NearGoal(const LevelCompleteData& data) {
    auto* map = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController.Get() : nullptr;
    int stagesAway = map ? map->LastSectionIndex() + 1 - data.stageReached : 0;
    if (auto health = stagesAway <= 0 ? HealthGoal() : ""; !health.empty()) return health;
    auto boss = map ? NameOfBoss(map->GetAllSectionData()) : "";
    bool isNear = stagesAway > 0 && (stagesAway <= nearStages || data.isNewBest);
    if (boss.empty() || !isNear) return NextStage(data.currentChapter - 1, boss);
    auto* term = stagesAway == 1            ? "levelend.goal.onestage"
                 : stagesAway <= nearStages ? "levelend.goal.stages"
                                            : "levelend.goal.farstages";
    return Say(term, {boss, std::to_string(stagesAway)});
}
