/*
 * Starts abilities: Execute() looks up the block for the type, copies the ability, registers the
 * run and starts a routine for it. The routine awaits the module and then calls Done(), which
 * leads to OnDone, where the end is published and the add-on destroyed. Cancelling only sets a
 * flag that the run shares with its caller; the module has to notice it and end by itself.
 */
#include "abilities/AbilityNextGen.h"

#include <fmt/format.h>

#include <algorithm>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityExecution.h"
#include "abilities/addons/CoreFn.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Error.h"

TYPE_OF_THIS_SOURCE(AbilityNextGen)

namespace {

/// For one type of ability: how the settings of its module are copied, and the routine that executes it.
struct AbilityBlock {
    AbilityType type;
    void (*copy)(AbilityNextGen& to, const AbilityNextGen& from);
    Routine (*run)(AbilityExecution);
};

// `block` is a template argument, so the lambda captures nothing and converts to the plain
// function pointer in AbilityBlock. The module needs a static Run() that takes an
// AbilityExecution.
template <auto block>
AbilityBlock BlockOf(AbilityType type) {
    using Module = std::remove_cvref_t<decltype(std::declval<AbilityNextGen>().*block)>;
    return {type, [](AbilityNextGen& to, const AbilityNextGen& from) { to.*block = from.*block; }, Module::Run};
}

// A type without an entry here makes Execute() throw. BulletAddition needs none, as Execute()
// returns before the search.
const AbilityBlock abilityBlocks[] = {
    BlockOf<&AbilityNextGen::bullet>(AbilityType::Bullet),
    BlockOf<&AbilityNextGen::enchantment>(AbilityType::Enchantment),
    BlockOf<&AbilityNextGen::melee>(AbilityType::Melee),
    BlockOf<&AbilityNextGen::explosion>(AbilityType::Explosion),
    BlockOf<&AbilityNextGen::aura>(AbilityType::Aura),
    BlockOf<&AbilityNextGen::meteorit>(AbilityType::Meteorit),
    BlockOf<&AbilityNextGen::lightningSpell>(AbilityType::LightningSpell),
    BlockOf<&AbilityNextGen::simpleDamage>(AbilityType::SimpleDamage),
    BlockOf<&AbilityNextGen::enemySpawn>(AbilityType::EnemySpawn),
    BlockOf<&AbilityNextGen::abilityChoice>(AbilityType::AbilityChoice),
    BlockOf<&AbilityNextGen::multiAbilityExecution>(AbilityType::MultiAbilityExecution),
    BlockOf<&AbilityNextGen::spawnModule>(AbilityType::Spawn),
    BlockOf<&AbilityNextGen::applyEnchantmentOnAnyTargetsModule>(AbilityType::ApplyEnchantmentOnAnyTargets),
    BlockOf<&AbilityNextGen::delayExecutionModule>(AbilityType::DelayExecution),
    BlockOf<&AbilityNextGen::abilityCustomCommandModule>(AbilityType::CustomCommand),
    BlockOf<&AbilityNextGen::auraCombination>(AbilityType::AuraCombination),
};

}  // namespace

std::function<void()> AbilityNextGen::Execute(const AbilityContext& given, IAbilityEnvironment& env,
                                              IAbilityEnemy& owner) const {
    bool onlyModifies = type == AbilityType::BulletAddition;
    // A dead owner can still start an ability that has a context of its own, or one whose given
    // context is a child. Otherwise the caller gets a function that does nothing, which he can
    // call like any other.
    if (onlyModifies || (owner.IsDead() && !context && !given.IsChild())) return [] {};
    auto* block = std::ranges::find(abilityBlocks, type, &AbilityBlock::type);
    if (block == std::end(abilityBlocks))
        throw Error(fmt::format("{}: abilities of type {} can't be run", Name(), NameOf(type)));

    // A copy, so that later changes to the ability don't affect this run.
    auto own = std::make_shared<AbilityNextGen>();
    own->Ability::operator=(*this);
    // Only the module of this type is copied; the others keep their defaults. Code that gets
    // `own`, such as MayLastForEver(), must therefore check the type before it reads a module.
    block->copy(*own, *this);
    if (!given.ability) given.ability = own;
    auto cancelled = std::make_shared<bool>(false);
    auto cancel = [cancelled] { *cancelled = true; };
    // Values in `given` win over those of the ability's own context, but the id is taken from the
    // own context if there is one.
    AbilityExecution run{(context ? context->Merge(given) : given).WithAbility(own), &env, &owner, own, cancelled};
    // Must come before Register(), since the controller's entry keeps its own copy of this flag.
    run.Context.isOfShot |= type == AbilityType::Bullet;
    env.Register(run.Context, own, cancel);
    Runtime::EventService().Battle.AbilityExecuted.Publish({owner.Self(), own->id});
    // The add-on is created here, at the start, and not when OnDone is called. It and the owner
    // may both be gone by the time the ability ends, hence the two checks.
    run.Context.OnDone = [owner = run.Owner, own, addOn = Ref<Object>(CreateAddOn(owner))] {
        if (owner) Runtime::EventService().Battle.AbilityFinished.Publish({owner->Self(), own->id});
        if (addOn) addOn->Destroy();
    };
    env.StartCoroutine(Run(std::move(run), block->run));
    return cancel;
}

Object* AbilityNextGen::CreateAddOn(IAbilityEnemy& owner) const {
    if (!additionFn) return nullptr;
    auto& addOn = additionFn->Root().Copy(&owner.Self());
    for (auto* script : addOn.FindAllInChildren<CoreFn>()) script->abilityId = id;
    return &addOn;
}

/// When the module throws, Done() isn't called, so the ability stays registered until all abilities are ended.
Routine AbilityNextGen::Run(AbilityExecution run, Routine (*block)(AbilityExecution)) {
    co_await block(run);
    run.Context.Done(*run.Env);
}

bool AbilityNextGen::NeedsTarget() const {
    // One entry that can do without a target is enough for false: LightningSpell with Bullet gives
    // false, two LightningSpells give true. An empty list gives true.
    if (type == AbilityType::MultiAbilityExecution)
        return std::ranges::all_of(multiAbilityExecution.executeAbilities,
                                   [](auto& entry) { return entry.ability->NeedsTarget(); });
    return type == AbilityType::LightningSpell || type == AbilityType::SimpleDamage ||
           type == AbilityType::ApplyEnchantmentOnAnyTargets;
}

bool AbilityNextGen::MayLastForEver() const {
    return (type == AbilityType::Enchantment && !enchantment.useLifeTime) ||
           (type == AbilityType::Aura && !aura.useLifeTime) || type == AbilityType::AuraCombination;
}

void AbilityNextGen::Modify(Ability& target) const {
    if (type == AbilityType::MultiAbilityExecution) multiAbilityExecution.Modify(target);
    // The target is changed in place, and only if it is a Bullet ability of this class.
    auto* other = dynamic_cast<AbilityNextGen*>(&target);
    if (other && type == AbilityType::BulletAddition && other->type == AbilityType::Bullet)
        bulletAddition.Modify(other->bullet);
}
