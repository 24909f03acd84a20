#include "abilities/AbilityNextGen.h"

#include <fmt/format.h>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityExecution.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Error.h"

TYPE_OF_THIS_SOURCE(AbilityNextGen)

std::function<void()> AbilityNextGen::Execute(const AbilityContext& context, IAbilityEnvironment& env,
                                              IAbilityEnemy& owner) const {
    bool onlyModifies = type == AbilityType::BulletAddition;
    if (onlyModifies || (owner.IsDead() && !context.IsChild())) return [] {};
    auto own = std::make_shared<const AbilityNextGen>(*this);  // what changes the ability later doesn't reach this run
    auto cancelled = std::make_shared<bool>(false);
    auto cancel = [cancelled] { *cancelled = true; };
    env.Register(context, own, cancel);
    Runtime::EventService().Battle.AbilityExecuted.Publish({owner.Self(), own->id});
    env.StartCoroutine(Run({context.AsChild(), &env, &owner, own, cancelled}));
    return cancel;
}

/// A run that fails ends here without a word, and stays registered until all are ended.
Routine AbilityNextGen::Run(AbilityExecution run) {
    co_await RunBlock(run);
    if (run.Owner) Runtime::EventService().Battle.AbilityFinished.Publish({run.Owner->Self(), run.Ability->id});
    run.Env->RegisterComplete(run.Context);
}

Routine AbilityNextGen::RunBlock(AbilityExecution run) {
    auto type = run.Ability->type;
    switch (type) {
        case AbilityType::Bullet:
            return BulletModule::Run(std::move(run));
        case AbilityType::Enchantment:
            return EnchantmentModule::Run(std::move(run));
        case AbilityType::Melee:
            return MeleeModule::Run(std::move(run));
        case AbilityType::Explosion:
            return ExplosionModule::Run(std::move(run));
        default:
            throw Error(fmt::format("{}: abilities of type {} can't be run", run.Ability->Name(), NameOf(type)));
    }
}

void AbilityNextGen::Modify(Ability& target) const {
    auto* other = dynamic_cast<AbilityNextGen*>(&target);
    if (other && type == AbilityType::BulletAddition && other->type == AbilityType::Bullet)
        bulletAddition.Modify(other->bullet);
}
