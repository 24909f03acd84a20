/*
 * Starts a further ability from a running one, after a delay and with parts of the context
 * replaced, and reads and writes lists of such entries. Starting happens in a coroutine, so the
 * caller gets a cancelling function before there is an ability to cancel; a small shared state
 * connects the two.
 */
#include "abilities/modules/ExecuteAdditionAbility.h"

#include "core/tools/Common.h"
#include "engine/world/Placement.h"

std::function<void()> ExecuteAdditionAbility::Execute(const AbilityExecution& run, IAbilityEnemy* target,
                                                      glm::vec3 position, glm::vec3 vector,
                                                      const std::optional<DamageValue>& damage) const {
    AbilityContext context = run.Context;
    if (switchTarget) context = context.WithTargetOverride(target);
    if (switchAttackSpawn) context = context.WithAttackSpawnOverride(position);
    if (switchRotation) context = context.WithRotationOverride(LookAlong(vector, {0, 0, 1}));
    if (switchDamage && damage) context = context.WithDamage(*damage);

    struct Cancelling {
        bool wanted = false;
        std::function<void()> cancel;  // empty until the ability has been started
    };
    auto state = std::make_shared<Cancelling>();
    // The lambda captures nothing and takes everything as parameters: these are copied into the
    // coroutine, while captures would vanish with the lambda at the end of this statement.
    run.Env->StartCoroutine(
        [](auto ability, AbilityContext context, AbilityExecution run, auto state, float delay) -> Routine {
            // Even without a delay, the start waits for the end of the frame, so it doesn't happen
            // in the middle of the caller's work.
            co_await (delay > 0 ? Seconds(delay) : EndOfFrame());
            if (!run.Owner) co_return;
            state->cancel = ability->Execute(context, *run.Env, *run.Owner);
            // A cancellation during the wait found `cancel` still empty, so it is carried out now.
            if (state->wanted) state->cancel();
        }(ability, std::move(context), run, state, delay));
    return [state] {
        state->wanted = true;
        if (state->cancel) state->cancel();
    };
}

void ExecuteByChance(const std::vector<ExecuteAdditionAbility>& all, const AbilityExecution& run, IAbilityEnemy* target,
                     glm::vec3 position, glm::vec3 vector, const std::optional<DamageValue>& damage) {
    // Each entry gets its own roll, so several can start, or none. Execute itself ignores
    // `percent`, and the cancelling functions are dropped here.
    for (auto& addition : all)
        if (Common::IsRandom(addition.percent)) addition.Execute(run, target, position, vector, damage);
}

Type Describe<std::vector<ExecuteAdditionAbility>>::Make() {
    using List = std::vector<ExecuteAdditionAbility>;
    Type type = described::Common<List>(Type::Kind::Custom, "abilities");
    type.read = [](void* place, const Value& from, Reading& how) {
        List list;
        for (auto& item : from.AsList()) {
            ReadInto(item, &list.emplace_back(), TypeOf<ExecuteAdditionAbility>(), how);
            // Entries without a usable ability are removed again, so code that runs the list can
            // rely on `ability`. A problem is reported here only if the key is missing altogether.
            if (list.back().ability) continue;
            list.pop_back();
            if (!item.Find("ability")) how.Problem(item, "an entry without \"ability\" is left out");
        }
        *static_cast<List*>(place) = std::move(list);
    };
    type.write = [](const void* place) -> Value {
        Value::List items;
        for (auto& entry : *static_cast<const List*>(place)) items.push_back(Write(entry));
        return items;
    };
    return type;
}
