#include "ui/hud/BossIntro.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "engine/text/Terms.h"

void BossIntro::OnCreate() {
    disposables += Runtime::EventService().Battle.BossSectionStart.Subscribe([this](Enemy& boss) {
        if (!boss.isDie) Run(SetupBossSection(&boss));
    });
}

Routine BossIntro::SetupBossSection(Ref<Enemy> boss) {
    title->SetValue("\"" + Engine::Terms().FindOrSame("enemy.name." + boss->BaseName) + "\"");
    band->SetActive(true);
    ScaleTo(*band, {1, 1, 1}, 0.25f).From({1, 0, 1}).Ease(Ease::OutBack);
    ScaleTo(title->Owner(), 1, 0.35f).From(glm::vec3(1.8f)).Ease(Ease::OutBack);
    DisableGamePlay();
    co_await Seconds(0.4);
    StartEnemyHello();
    co_await Seconds(1.2);
    EnableGamePlay();
    co_await ScaleTo(*band, {1, 0, 1}, 0.15f);
    band->SetActive(false);
}

void BossIntro::DisableGamePlay() {
    auto& level = *Runtime::OnBattle().LevelController;
    for (auto* fighter : level.GetAllEnemies())
        if (auto* enemy = dynamic_cast<Enemy*>(fighter)) {
            if (enemy->Owner().IsActive()) enemy->Enable(false);
            enemy->denyAutoEnable = true;  // some are still on their way in
            toEnableBack.push_back(enemy);
        }
    level.Player()->Enable(false);
}

void BossIntro::StartEnemyHello() {
    for (auto& enemy : toEnableBack)
        if (enemy) enemy->DoHello();
}

void BossIntro::EnableGamePlay() {
    for (auto& enemy : std::exchange(toEnableBack, {}))
        if (enemy) {
            enemy->denyAutoEnable = false;
            if (enemy->Owner().IsActive()) enemy->Enable(true);
        }
    if (auto* hero = Runtime::OnBattle().LevelController->Player()) hero->Enable(true);
}
