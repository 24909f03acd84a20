/*
 * Runs the introduction of a boss when his section starts. SetupBossSection() waits for loading to
 * end, points the camera at the boss, locks the joystick and triggers the animator, then turns the
 * boss to the hero until the clip is over. Meanwhile the clip's events call the other methods,
 * which stop and release the fighters and show the name. Camera and joystick are given back at the
 * end.
 */
#include "ui/hud/BossIntro.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "core/loading/LoadingListener.h"
#include "engine/animation/Animator.h"
#include "engine/flow/Moves.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "ui/hud/Joystick.h"

void BossIntro::OnEnable() {
    listening += BattleEvents().BossSectionStart.Subscribe([this](Enemy& boss) {
        if (!boss.isDie) Run(SetupBossSection(&boss));
    });
}

Routine BossIntro::SetupBossSection(Ref<Enemy> boss) {
    // A resumed battle may begin before the boss.
    while (LoadingListener::Instance && LoadingListener::Instance->IsLoadingNow()) co_await NextFrame();
    // The boss may have been destroyed during the wait.
    if (!boss) co_return;
    title->SetValue("\"" + Engine::Terms().FindOrSame("enemy.name." + boss->BaseName) + "\"");
    Ref<ArenaCamera> camera = Engine::Scenes().FindFirst<ArenaCamera>();
    if (camera) camera->visit = &boss->Owner();
    Joystick::Allow(false);
    playableDirector->Trigger("Play");
    // The animator may not have entered "Intro" yet just after the trigger, so the loop also goes
    // on while the "Play" flag is still set.
    do {
        if (auto* hero = CurrentMap().Player(); hero && boss)
            boss->Owner().SetRotation(LookAlong(Flat(hero->Owner().Position() - boss->Owner().Position())));
        co_await EndOfFrame();
    } while (playableDirector->Flag("Play") || playableDirector->State() == "Intro");
    if (camera) camera->visit = {};
    Joystick::Allow(true);
}

void BossIntro::ShowTitle(bool shown) {
    if (!band) return;  // the band is gone when the scene is being unloaded
    band->SetActive(true);
    if (!shown) return void(ScaleTo(*band, {1, 0, 1}, 0.15f).OnComplete([this] { band->SetActive(false); }));
    // The band unfolds from zero height, while the title shrinks from 1.8 times its size.
    ScaleTo(*band, {1, 1, 1}, 0.25f).From({1, 0, 1}).Ease(Ease::OutBack);
    ScaleTo(title->Owner(), 1, 0.35f).From(glm::vec3(1.8f)).Ease(Ease::OutBack);
}

/// Stops the hero and all enemies (true), or lets them fight again (false). Inactive enemies haven't arrived yet: they
/// begin to fight when they do.
void BossIntro::DisableGamePlay(bool value) {
    // The list is made only when stopping, so that the later call with false releases the same
    // enemies.
    if (value) {
        toEnableBack.clear();
        for (auto* fighter : CurrentMap().GetAllEnemies())
            if (auto* enemy = dynamic_cast<Enemy*>(fighter)) toEnableBack.push_back(enemy);
    }
    for (auto& enemy : toEnableBack) {
        if (!enemy) continue;
        // Set for inactive enemies too, so that the flag already holds when they arrive.
        enemy->denyAutoEnable = value;
        if (enemy->Owner().IsActive()) enemy->Enable(!value);
    }
    // A hero who has died stays disabled when the fight goes on.
    if (auto* hero = CurrentMap().Player()) hero->Enable(!value && !hero->isDie);
}

void BossIntro::StartEnemyHello() {
    for (auto* fighter : CurrentMap().GetEnemies(BattleSide::Enemy()))
        if (auto* enemy = dynamic_cast<Enemy*>(fighter); enemy && enemy->Owner().IsActive()) enemy->DoHello();
}
