#include "abilities/bullets/BulletWorld.h"

#include <algorithm>
#include <cmath>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/addons/HeroAddOns.h"
#include "abilities/bullets/BulletEmission.h"
#include "abilities/bullets/BulletFlight.h"
#include "abilities/bullets/BulletStep.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/LookOfFriends.h"
#include "abilities/effects/ShipFX.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/GrowingShots.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "core/tools/AITools.h"
#include "core/variables/FloatVariable.h"
#include "engine/Engine.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/IconView.h"

/// Adds to the shots of the hero's own attack what his other abilities, and their number, add to their look.
static void Adorn(BulletEmitter& emitter) {
    auto* owner = emitter.run.Owner.Get();
    auto* growing = owner ? owner->Self().Find<GrowingShots>() : nullptr;
    if (!growing || !owner->Holds(emitter.run.Ability->id)) return;
    for (auto* mark : owner->Self().FindAllInChildren<MarksShots>())
        emitter.powers.push_back({mark->abilityId, mark->trailFx});
    const auto powers = emitter.powers.size();
    emitter.growth = growing->Size(emitter.shots, powers);
    if (emitter.growth > 1) emitter.powers.push_back({"GrowingShots", growing->Glow(powers), emitter.growth});
}

std::shared_ptr<BulletEmitter> BulletWorld::Add(const AbilityExecution& run) {
    auto* target = run.Target();
    auto& settings = run.Ability->bullet;
    BulletEmitter emitter{.run = run,
                          .settings = settings,
                          .emissions = settings.AllEmissions(),
                          .target = target,
                          .hasTarget = target != nullptr};
    UpdateOwnerAndTarget(emitter);
    emitter.isOwnerDie = false;  // even a dead owner fires the first shots
    emitter.ownerRotation = run.Rotation();
    emitter.DrawRandoms(20);
    Adorn(emitter);
    auto& kinds = settings.randomEnemy;
    emitter.enemy = kinds.empty() ? settings.enemy : AnyOf(kinds);
    return emitters.emplace_back(std::make_shared<BulletEmitter>(std::move(emitter)));
}

void BulletWorld::Attract(glm::vec3 place, float reach) {
    constexpr float radiansASecond = 4;
    for (auto& bullet : bullets)
        if (bullet.emission->side == &BattleSide::Player1() &&
            glm::distance(Flat(bullet.position), Flat(place)) < reach)
            TurnTowards(bullet, place, radiansASecond * Engine::Time().Delta());
}

void BulletWorld::OnFrame() {
    float seconds = Engine::Time().Delta();
    if (seconds == 0) return;
    for (auto& bullet : bullets) {
        bullet.overLifetime = bullet.currentLifeTime >= bullet.emission->settings.lifeTime;
        bullet.currentLifeTime += seconds;
    }
    // No iterators, since listeners may add emitters.
    for (std::size_t i = 0; i < emitters.size(); ++i) Step(*emitters[i], seconds);
    for (auto& bullet : bullets)
        if (bullet.emission->settings.hitsToBreak > 0) MeetShots(bullet);
    for (auto& bullet : bullets) Fly(bullet, seconds);
    std::erase_if(bullets, [](auto& bullet) { return bullet.isOver; });
    std::erase_if(emitters, [](auto& emitter) { return emitter->isOver; });
    for (auto& emitter : emitters) UpdateOwnerAndTarget(*emitter);
}

void BulletWorld::Step(BulletEmitter& emitter, float seconds) {
    emitter.currentDuration += seconds;
    if (Engine::Time().Frame() % 3 == 0) emitter.reboundNewTarget = nullptr;
    auto volley = TakeDueShots(emitter);
    if (volley.empty()) {
        emitter.isOver = emitter.emissions.empty() && emitter.inFlight == 0;
        return;
    }
    if (auto* owner = emitter.run.Owner.Get()) {
        auto& round = BattleEvents().BulletRoundEmission;
        round.Publish({.host = owner->Self(), .abilityName = emitter.run.Ability->id});
        for (auto& power : emitter.powers) round.Publish({.host = owner->Self(), .abilityName = power.ability});
    }
    for (auto& emission : volley) Fire(emitter, emission);
}

/// How large an enemy's shot is shown: the more of its target's health it takes, the larger, up to twice its size.
/// There are only a few sizes, since each must be painted.
static float SizeByDamage(const BulletEmitter& emitter) {
    auto* owner = emitter.run.Owner.Get();
    auto* target = emitter.target.Get();
    const float health = target ? target->HP().InitialValue : 0;
    if (!owner || health <= 0 || emitter.side == &BattleSide::Player1()) return 1;
    auto damage = emitter.run.Context.GetDamage(emitter.settings.damageType, emitter.settings.damageCoefficient);
    const float lost = damage.Points(owner->AttackPower().Value(), health) / health;
    return 1 + std::min(std::round(lost * 20), 4.f) / 4;
}

// How large the hero's shot may be shown, with its trails: about half as large as he is, so that enemies and their
// shots are still seen behind it.
constexpr float mostGrowth = 1.3f, longestTrail = 1.9f;

/// The wanted factor for the size of a trail, or less if its picture would be too long.
static float SizeOfTrail(const Object& trail, float wanted) {
    auto* picture = trail.FindInChildren<IconView>(Object::Look::All);
    if (!picture || !picture->icon) return wanted;
    const glm::vec2 drawn = picture->icon->Box().size;
    return std::min(wanted, longestTrail / (picture->width * std::max(1.f, drawn.y / drawn.x)));
}

void BulletWorld::Fire(BulletEmitter& emitter, const Emission& emission) {
    auto& bullet = bullets.emplace_back(FireBullet(emitter, emission));
    ++emitter.inFlight;
    auto show = [&](auto& thing) -> Object* {
        return thing ? &emitter.run.Env->TakeFromPool(thing, bullet.position, bullet.rotation) : nullptr;
    };
    if (emitter.enemy)
        bullet.thrownEnemy = ThrownEnemy(*emitter.enemy, *emitter.side, bullet.position);
    else
        bullet.model = show(LookFor(*emitter.side, emitter.settings.model));
    // What is thrown, or hits all around it, has its true size already.
    const bool hasTrueSize = bullet.FliesToPoint() || emitter.settings.collisionByVolumeEnabled;
    if (bullet.model)
        bullet.model->SetLocalScale(emitter.settings.model->Root().Local().scale *
                                    (hasTrueSize ? 1 : SizeByDamage(emitter) * std::min(emitter.growth, mostGrowth)));
    bullet.trail = show(emitter.settings.trailFx);
    // The more powers improve a shot, and the more shots there are, the smaller are the trails: together they cover no
    // more than those of three powers on three shots would, so that the enemies' shots can still be seen. They grow
    // with the shot, which would hide them otherwise.
    auto& powers = emitter.powers;
    const auto trails = std::ranges::count_if(powers, [](auto& power) { return power.trailFx != nullptr; });
    const float size = std::sqrt(3.f / float(std::max<std::ptrdiff_t>(trails, 3)) * 3.f /
                                 float(std::max<std::size_t>(emitter.shots, 3)));
    for (auto& power : powers) {
        auto* trail = bullet.powerTrails.emplace_back(show(power.trailFx)).Get();
        if (!trail) continue;
        const float seen = SizeOfTrail(*trail, size * emitter.growth * power.size);
        trail->SetLocalScale(power.trailFx->Root().Local().scale * seen);
    }
    FireEffectOnce(*emitter.run.Env, LookFor(*emitter.side, emitter.settings.spawnFx), bullet.position,
                   bullet.rotation);
    if (bullet.model)
        BattleEvents().BulletEmission.Publish({.host = *bullet.model, .abilityName = emitter.run.Ability->id});
}

/// Ends the other side's shots that touch this one, and at last this one, too.
void BulletWorld::MeetShots(Bullet& bullet) {
    constexpr float leastSize = 0.6f;
    auto& settings = bullet.emission->settings;
    const float reach = settings.collisionByVolume.x + AITools::shotRadius;
    for (auto& shot : bullets) {
        if (shot.emission->side == bullet.emission->side || shot.FliesToPoint() || shot.overLifetime) continue;
        if (bullet.overLifetime || glm::distance(Flat(shot.position), Flat(bullet.position)) > reach) continue;
        shot.overLifetime = true;
        bullet.overLifetime = ++bullet.timesHit >= settings.hitsToBreak;
        const float size = glm::mix(1.f, leastSize, float(bullet.timesHit) / float(settings.hitsToBreak));
        if (bullet.model) bullet.model->SetLocalScale(settings.model->Root().Local().scale * size);
    }
}

void BulletWorld::Fly(Bullet& bullet, float seconds) {
    if (bullet.overLifetime || EndsItsShots(*bullet.emission))
        EndInFlight(bullet);
    else
        BulletStep(bullet, seconds).Take();
    if (bullet.bouncedTimes + bullet.reboundTimes > 0) ShowSpent(bullet);
    if (bullet.isOver)
        TakeAway(bullet);
    else
        Show(bullet);
}

/// A shot that flies on after a hit or a bounce does so without its trails, and if the hero has powers, it is also
/// smaller: many such shots would cover the whole arena, and hide those of the enemies.
void BulletWorld::ShowSpent(Bullet& bullet) {
    constexpr float size = 0.6f;
    auto& settings = bullet.emission->settings;
    TakeAway(*bullet.emission, std::exchange(bullet.powerTrails, {}));
    if (bullet.model && !bullet.emission->powers.empty())
        bullet.model->SetLocalScale(settings.model->Root().Local().scale * (bullet.isOver ? 1 : size));
}

void BulletWorld::EndInFlight(Bullet& bullet) {
    auto& run = bullet.emission->run;
    bullet.isOver = true;
    FireEffectOnce(*run.Env, LookFor(*bullet.emission->side, bullet.emission->settings.collisionFx), bullet.position,
                   bullet.rotation);
    if (bullet.model)
        BattleEvents().BulletCollision.Publish({.host = *bullet.model,
                                                .abilityName = run.Ability->id,
                                                .bouncedTimes = bullet.bouncedTimes + bullet.reboundTimes + 1});
}

/// Returns where the shot is shown. The camera looks down at 45°, so a point that lies farther away and lower by the
/// same amount has the same place on the screen, but is drawn earlier. That way the hero's shots don't cover him where
/// he fires them, and the enemies' shots can be seen among his own.
static glm::vec3 PlaceOfView(const Bullet& bullet) {
    constexpr float widthOfHero = 1.2f;
    const glm::vec3 farther{0, -1, 1};
    if (bullet.emission->side != &BattleSide::Player1()) return bullet.position - farther;
    bool hasLeftHero = glm::distance(bullet.position, bullet.startPosition) > widthOfHero;
    return hasLeftHero ? bullet.position : bullet.position + farther;
}

void BulletWorld::Show(Bullet& bullet) {
    const glm::vec3 place = PlaceOfView(bullet);
    for (auto* shown : {bullet.model.Get(), bullet.trail.Get()})
        if (shown) shown->SetWorld({place, bullet.rotation, shown->Local().scale});
    ShowPowers(bullet);
    bullet.thrownEnemy.Place(bullet.position, bullet.rotation);
    auto& emitter = *bullet.emission;
    if (!emitter.settings.showCircleOnGround || !bullet.FliesToPoint()) return;
    if (bullet.circleOnGround)
        emitter.run.Env->UpdateCircleOnGround(bullet.circleOnGround, bullet.destinationPoint, bullet.progress);
    else
        bullet.circleOnGround = emitter.run.Env->CreateCircleOnGround(
            bullet.destinationPoint, emitter.run.Context.GetRadius(emitter.settings.circleOnGroundRadius), false,
            emitter.run.Owner.Get());
}

/// The small offset in a trail's template places the trail a little farther from the camera than the shot, so that it
/// is drawn under the shot.
void BulletWorld::ShowPowers(Bullet& bullet) {
    for (std::size_t i = 0; i < bullet.powerTrails.size(); ++i)
        if (auto* shown = bullet.powerTrails[i].Get()) {
            glm::vec3 behind = bullet.emission->powers[i].trailFx->Root().Local().position;
            shown->SetWorld({PlaceOfView(bullet) + behind, bullet.rotation, shown->Local().scale});
        }
}

void BulletWorld::TakeAway(Bullet& bullet) {
    auto& emitter = *bullet.emission;
    --emitter.inFlight;
    auto* env = emitter.run.Env;
    if (bullet.circleOnGround) env->RemoveCircleOnGround(bullet.circleOnGround);
    if (emitter.destroyNow)
        // When an ability is cancelled, the enemies that it throws must not land and fight.
        bullet.thrownEnemy.Vanish();
    else
        bullet.thrownEnemy.SetFree();
    bullet.powerTrails.insert(bullet.powerTrails.end(), {bullet.model, bullet.trail});
    TakeAway(emitter, bullet.powerTrails);
}

void BulletWorld::TakeAway(BulletEmitter& emitter, const std::vector<Ref<Object>>& views) {
    for (auto& shown : views) {
        if (!shown) continue;
        auto giveBack = [env = emitter.run.Env, shown] {
            if (shown) env->ReleaseToPool(*shown);
        };
        if (auto* exit = shown->Find<IBulletControllSupport>())
            exit->Release(giveBack);
        else
            giveBack();
    }
}
