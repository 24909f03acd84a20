#include "battle/actors/enemies/EnemyDieFx.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/flow/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/world/Layers.h"

void EnemyDieFx::OnCreate() {
    for (auto* picture : Owner().FindAllInChildren<IconView>(Object::Look::All)) attire.emplace_back(picture);
    for (auto* particles : Owner().FindAllInChildren<ParticleView>(Object::Look::All))
        if (particles->loop) attire.emplace_back(particles);
    auto* enemy = Owner().Find<Enemy>();
    enemy->OnDie.Subscribe([this, enemy] {
        if (enemy->overrideSilence) return;
        if (Owner().IsActive())
            Run(Show(*enemy));
        else
            enemy->dieFxComplete = true;  // an inactive enemy has no death animation that others could wait for
    });
}

Routine EnemyDieFx::Show(Enemy& enemy) {
    if (enemy.allowDieAnimation) {
        auto* animator = Owner().Find<Animator>();
        if (!animator && Owner().Find<EnemyAnimationController>()) Log::Error("Broken animator in " + Owner().name);
        const bool isBoss = enemy.IsBoss();
        const float falls = animator ? animator->ClipLength("Death") : 0.1f;
        if (!isBoss)
            ThrowBody(enemy);
        else if (chainEffect)
            Run(BurstInChain(falls));
        co_await Seconds(falls);
        for (auto* view : Owner().FindAllInChildren<ModelView>()) view->SetEnabled(false);
        ShowWhereItLies(isBoss ? bossDieFX : enemyDieFx);
        co_await Seconds(1);
    } else {
        co_await Until([&enemy] { return enemy.allowDieAnimation; });
    }
    enemy.dieFxComplete = true;
    Owner().SetActive(false);
}

void EnemyDieFx::ShowWhereItLies(const std::shared_ptr<Template>& effect) {
    if (!effect) return;
    auto& root = effect->Root();
    root.CopyAt(Owner().World().PointOut(root.Local().position) + thrown, Owner().Rotation(), &Owner());
}

/// Throws the body away from the attacker, up to the next wall. It darkens soon and fades on its way, so that nobody
/// takes it for one of the living or loses sight of them behind it. Its attire would stay where he died, and warn of a
/// danger that is over.
void EnemyDieFx::ThrowBody(const Enemy& enemy) {
    for (auto& view : attire)
        if (view) view->SetEnabled(false);
    constexpr float struck = 0.05f, seconds = 0.42f, breadth = 1, opacity = 0.35f;
    const Colour shade{0.7f, 0.62f, 0.84f};
    glm::vec3 way(0);
    if (enemy.lastAttacker) way = Normalized(Flat(Owner().Position() - enemy.lastAttacker->Owner().Position()));
    float length = way == glm::vec3(0) ? 0 : 2;
    const glm::vec3 from = Flat(Owner().Position()) + glm::vec3(0, 0.5f, 0);
    const unsigned walls = Layers::Mask({"Wall", "LevelWall"});
    if (auto wall = length > 0 ? Engine::Physics().Ray(from, way, length + breadth, walls) : std::nullopt)
        length = std::max(glm::distance(from, wall->point) - breadth, 0.f);
    // One of them may belong to an effect, such as ice around the body, which ends with the enemy's life. The body
    // itself may still be hidden by such an effect.
    std::vector<Ref<ModelView>> views;
    for (auto* view : Owner().FindAllInChildren<ModelView>(Object::Look::All)) {
        TweenTo(*view, view->light, shade, 0.12f).Delay(struck);
        TweenTo(*view, view->opacity, opacity, seconds).Delay(struck);
        views.emplace_back(view);
    }
    TweenBetween(*this, 0.f, 1, seconds,
                 [this, views, way = way * length, height = std::max(length * 0.3f, 0.5f)](float part) {
                     const glm::vec3 now = way * part + glm::vec3(0, height * 4 * part * (1 - part), 0);
                     for (auto& view : views)
                         if (view) view->Owner().SetPosition(view->Owner().Position() + now - thrown);
                     thrown = now;
                 })
        .Ease(Ease::OutQuad);
}

/// Makes explosions from the feet up, left and right in turn, while the boss falls.
Routine EnemyDieFx::BurstInChain(float seconds) {
    Bounds body = Owner().Find<Collider>()->Bounds();
    for (int i = 0; i < chainLength; ++i) {
        float part = float(i) / float(chainLength), side = i % 2 ? 1 : -1;
        glm::vec3 off{side * (1 - 0.6f * part), 1.6f * part - 0.6f, -0.5f};
        chainEffect->Root().CopyAt(body.centre + off * body.extents, {1, 0, 0, 0}, &Owner());
        for (auto* view : Owner().FindAllInChildren<ModelView>()) TweenTo(*view, view->flash, 0, 0.12f).From(1);
        BattleEvents().CameraShake.Publish(CamShakeType::Default);
        co_await Seconds(seconds / float(chainLength));
    }
}
