#include "abilities/AbilityNextGen.h"

#include <fmt/format.h>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityExecution.h"
#include "core/EventService.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"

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
    throw Error(fmt::format("{}: abilities of type {} can't be run", run.Ability->Name(), NameOf(run.Ability->type)));
    co_return;
}

void AbilityNextGen::Modify(Ability&) const {}
