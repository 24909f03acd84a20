#include "battle/actors/enemies/EnemyDieFx.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Tween.h"
#include "engine/physics/Collider.h"

void EnemyDieFx::OnCreate() {
    auto* enemy = Owner().Find<Enemy>();
    enemy->OnDie.Subscribe([this, enemy] {
        if (enemy->overrideSilence) return;
        if (Owner().IsActive())
            Run(Show(*enemy));
        else
            enemy->dieFxComplete = true;  // an inactive enemy has no death animation that others could wait for
    });
}

static bool IsAnyBossLeft() {
    return std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()),
                               [](auto* enemy) { return !enemy->isDie && enemy->IsBoss(); });
}

Routine EnemyDieFx::Show(Enemy& enemy) {
    if (enemy.allowDieAnimation) {
        auto* animator = Owner().Find<Animator>();
        if (!animator && Owner().Find<EnemyAnimationController>()) Log::Error("Broken animator in " + Owner().name);
        const bool isBoss = enemy.IsBoss(), splits = isBoss && bossSplitFX && IsAnyBossLeft();
        const bool isChained = isBoss && !splits && chainEffect && chainLength > 0;
        // The animation runs so slowly that the boss falls only after the explosions.
        if (animator && isChained) animator->playbackSpeed = 0.1f;
        if (isChained) co_await BurstInChain();
        if (animator) animator->playbackSpeed = 1;
        co_await Seconds(animator ? animator->ClipLength("Death") : 0.1f);
        for (auto* view : Owner().FindAllInChildren<ModelView>()) view->SetEnabled(false);
        if (auto& effect = splits ? bossSplitFX : isBoss ? bossDieFX : enemyDieFx) effect->Copy(&Owner());
        co_await Seconds(1);
    } else {
        co_await Until([&enemy] { return enemy.allowDieAnimation; });
    }
    enemy.dieFxComplete = true;
    Owner().SetActive(false);
}

/// Makes explosions from the feet up, left and right in turn, at ever shorter intervals.
Routine EnemyDieFx::BurstInChain() {
    Bounds body = Owner().Find<Collider>()->Bounds();
    for (int i = 0; i < chainLength; ++i) {
        float part = float(i) / float(chainLength), side = i % 2 ? 1 : -1;
        glm::vec3 off{side * (1 - 0.6f * part), 1.6f * part - 0.6f, -0.5f};
        chainEffect->Root().CopyAt(body.centre + off * body.extents, {1, 0, 0, 0}, &Owner());
        for (auto* view : Owner().FindAllInChildren<ModelView>()) TweenTo(*view, view->flash, 0, 0.12f).From(1);
        BattleEvents().CameraShake.Publish(CamShakeType::Default);
        co_await Seconds(glm::mix(0.24f, 0.1f, part));
    }
}
