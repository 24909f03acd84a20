/*
 * Each fighter keeps its own `hp`, which is tied in both directions to one common pool. When one
 * of three fighters drops from 100 to 90, its `hp` sets the pool to 90, and the pool sets the
 * other two.
 */
#include "battle/actors/superboss/SharedHealth.h"

#include "battle/actors/combat/Combat.h"

void SharedHealth::Share(const std::vector<Combat*>& fighters, float health) {
    auto pool = std::make_shared<RuntimeFloatVariable>(IFloatVariable::RoundModeType::Trunk);
    pool->SyncValue(health);
    for (auto* fighter : fighters) fighter->Owner().Add<SharedHealth>().Join(*fighter, pool);
}

const IFloatVariable& SharedHealth::PoolOf(const Combat& fighter) {
    auto* shared = fighter.Owner().Find<SharedHealth>();
    if (shared && shared->pool) return *shared->pool;
    return fighter.hp;
}

static Handle Follow(IFloatVariable& follower, IFloatVariable& leader) {
    return leader.OnUpdate.Subscribe([&follower, &leader] {
        // The comparison ends the circle: the change comes back to the variable where it began,
        // which already has that value.
        if (follower.Value() != leader.Value()) follower.SetValue(leader.Value());
    });
}

void SharedHealth::Join(Combat& fighter, std::shared_ptr<IFloatVariable> shared) {
    pool = std::move(shared);
    // Set before the subscriptions exist, so the starting value isn't passed back to the pool from
    // here.
    fighter.hp.SyncValue(pool->InitialValue);
    disposables += Follow(fighter.hp, *pool);
    disposables += Follow(*pool, fighter.hp);
}
