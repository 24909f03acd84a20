#include "ui/screens/levelend/NearGoal.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"

constexpr int nearStages = 3;

static std::string Say(std::string_view term, std::initializer_list<std::string> values) {
    return FillIn(Engine::Terms().Find(term), values);
}

/// How far the boss is who waits in the last section. Empty if there is none.
static std::string BossGoal(const std::vector<SectionData>& sections, int stagesAway) {
    if (sections.empty()) return "";
    auto& enemies = sections.back().enemies;
    auto boss = std::ranges::find_if(enemies, [](auto& enemy) { return enemy && enemy->IsBoss(); });
    if (boss == enemies.end()) return "";
    auto name = Engine::Terms().Find("enemy.name." + (*boss)->BaseName);
    if (name.empty()) return "";
    if (stagesAway <= 0) return Say("levelend.goal.boss", {name});
    return Say(stagesAway == 1 ? "levelend.goal.onestage" : "levelend.goal.stages", {name, std::to_string(stagesAway)});
}

/// The hero's next level, if the player can pay it with the coins of this battle.
static std::string LevelGoal(int coinsWon) {
    auto& name = Runtime::PlayerSettings().Character();
    auto hero = PlayerSettings::GetCharacterRuntimeSettings(name);
    float coins = Runtime::ResourceSettings().coins->Value() + float(coinsWon);
    if (hero.Level() >= hero.MaxLevel() || coins < float(hero.ExpToNextLevel())) return "";
    return Say("levelend.goal.level", {HeroLocalizeFormatter::GetHeroName(name), std::to_string(hero.Level() + 1)});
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
    if (auto level = LevelGoal(data.coins); !level.empty()) return level;
    return data.isNewBest && !boss.empty() ? boss : BestGoal(data.currentChapter - 1);
}
