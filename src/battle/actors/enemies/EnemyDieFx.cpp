#include "battle/actors/enemies/EnemyDieFx.h"

#include "battle/actors/enemies/Enemy.h"
#include "engine/animation/Animator.h"
#include "engine/draw/ModelView.h"

void EnemyDieFx::OnCreate() {
    auto* enemy = Owner().Find<Enemy>();
    enemy->OnDie.Subscribe([this, enemy] {
        if (!enemy->overrideSilence) Run(Show(*enemy));
    });
}

Routine EnemyDieFx::Show(Enemy& enemy) {
    if (enemy.allowDieAnimation) {
        auto* animator = Owner().Find<Animator>();
        co_await Seconds(animator ? animator->ClipLength("Death") : 0.1f);
        for (auto* view : Owner().FindAllInChildren<ModelView>()) view->SetEnabled(false);
        if (effect) effect->Copy(&Owner());
        co_await Seconds(1);
    } else {
        co_await Until([&enemy] { return enemy.allowDieAnimation; });
    }
    enemy.dieFxComplete = true;
    Owner().SetActive(false);
}
