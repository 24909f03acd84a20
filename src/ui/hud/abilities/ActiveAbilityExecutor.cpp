#include "ui/hud/abilities/ActiveAbilityExecutor.h"

#include <utility>

#include "abilities/AbilityTexts.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Guarded.h"
#include "engine/base/Letters.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/system/Preferences.h"
#include "settings/catalogue/Ability.h"
#include "ui/hud/IsSeen.h"
#include "ui/hud/LevelProgressView.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/widgets/WidgetMoves.h"

void ActiveAbilityExecutor::OnCreate() {
    SetCanvasGroupAlpha(0);
    disposables += BattleEvents().BossSectionStart.Subscribe([this](Enemy&) {
        isBossFight = true;
        waiting.reset();
        EndRoutines();
        if (activateAbilityInfoPanel) FadeBanner(0);
    });
    disposables += BattleEvents().BossSectionSuccess.Subscribe([this] { isBossFight = false; });
    disposables += BattleEvents().SectionClean.Subscribe([this](auto&) {
        isGateOpen = true;
        waiting.reset();
        EndOffer();
    });
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto& section) {
        isGateOpen = false;
        enteredAt = Engine::Time().Game();
        waiting.reset();
        if (explainingDrops) explainingDrops->Dispose();
        explainingDrops = Run(ExplainDropsOf(section));
    });
}

void ActiveAbilityExecutor::OnFrame() {
    if (waiting && !IsExplaining()) Explain(*std::exchange(waiting, {}));
}

/// Some abilities lie in a section from the start, to be used on its enemies. The player reads what a new one does
/// before the hero fetches it. In a boss's section, the boss is introduced instead, which ends this routine.
Routine ActiveAbilityExecutor::ExplainDropsOf(const SectionData& section) {
    co_await Seconds(0.5f);
    if (isGateOpen || isBossFight) co_return;
    for (auto& any : section.drop) {
        auto* drop = dynamic_cast<AbilityDrop*>(any.Get());
        auto ability = drop ? drop->nextGenAbility : nullptr;
        if (!ability || !ability->dropRules.anyAliveEnemy || !CanBeAnnounced(*ability)) continue;
        if (IsNew(ability->id)) ExplainLater(*ability);
        co_return;
    }
}

bool ActiveAbilityExecutor::CanPickup(const Ability& ability) const {
    return CurrentMap().Player()->Attack()->CanPickup(ability);
}

bool ActiveAbilityExecutor::Pickup(std::shared_ptr<const Ability> ability, std::optional<glm::vec3> place) {
    if (!CurrentMap().Player()->Attack()->PickupAbility(ability, place)) return false;
    Announce(*ability);
    return true;
}

bool ActiveAbilityExecutor::Execute(const Ability& ability) {
    if (!CurrentMap().Player()->Attack()->ExecuteAbility(ability)) return false;
    announced = ability.id;  // the player has just tapped it, so it needs no name, only an explanation if it is new
    // If the player reads something else, or is about to read what he can use here, the next use explains it.
    constexpr double secondsForArena = 1;
    if (!IsExplaining() && !waiting && Engine::Time().Game() - enteredAt > secondsForArena) Announce(ability);
    return true;
}

void ActiveAbilityExecutor::SetCanvasGroupAlpha(float value) {
    if (activateAbilityInfoPanel) activateAbilityInfoPanel->opacity = value;
    if (levelProgress) levelProgress->SetAlpha(1 - value);
}

bool ActiveAbilityExecutor::CanBeAnnounced(const Ability& ability) const {
    return activateAbilityInfoPanel && !ability.icon.empty() && !GetAbilityTitle(ability.id).empty();
}

bool ActiveAbilityExecutor::IsExplaining() const {
    return activateAbilityInfoPanel && activateAbilityInfoPanel->opacity > 0;
}

void ActiveAbilityExecutor::Announce(const Ability& ability) {
    if (!CanBeAnnounced(ability)) return;
    const bool isRepeated = std::exchange(announced, ability.id) == ability.id;
    if (waiting && waiting->ability == ability.id) waiting.reset();
    if (IsExplaining() && explained.ability == ability.id) return EndOffer();
    if (!isBossFight && IsNew(ability.id)) {
        // What needs an enemy goes off as soon as the hero takes it.
        auto next = ExplanationOf(ability, ability.dropRules.anyAliveEnemy ? Subject::Used : Subject::Skill);
        if (!IsExplaining() || explained.subject != Subject::Offer) return Explain(next);
        if (next.subject == Subject::Skill && (!waiting || waiting->subject == Subject::Skill)) waiting = next;
    }
    if (!isRepeated) Name(ability);
}

void ActiveAbilityExecutor::Name(const Ability& ability) {
    BattleEvents().CustomHitText.Publish(
        {*CurrentMap().Player(), GetAbilityTitle(ability.id), CustomHitTextStyle::ForPlayer});
}

ActiveAbilityExecutor::Explanation ActiveAbilityExecutor::ExplanationOf(const Ability& ability, Subject subject) {
    return {ability.id, IconOf(ability), UpperCase(GetAbilityTitle(ability.id)), GetAbilityDescription(ability.id),
            subject};
}

void ActiveAbilityExecutor::ExplainLater(const Ability& ability) {
    if (IsExplaining() && explained.ability == ability.id) return;
    auto next = ExplanationOf(ability, Subject::Offer);
    if (IsExplaining() && explained.subject != Subject::Offer) return Explain(next);
    waiting = std::move(next);
}

void ActiveAbilityExecutor::EndOffer() {
    if (explained.subject == Subject::Offer) explained.subject = Subject::Used;
}

void ActiveAbilityExecutor::Explain(const Explanation& next) {
    if (showingBanner) {
        const bool wasUnread = !showingBanner->IsOver() && IsNew(explained.ability);
        if (wasUnread && !waiting && explained.subject == Subject::Skill) waiting = explained;
        showingBanner->Dispose();  // it would hide this banner too early
    }
    explained = next;
    announced = next.ability;  // so its name doesn't rise over the hero when he fetches it now
    activateAbilityImage->icon = explained.icon;
    activateAbilityName->SetValue(explained.title);
    if (activateAbilityDesc) activateAbilityDesc->SetValue(explained.words);
    FadeInvitation(0);
    showingBanner = Run(ShowBanner());
}

void ActiveAbilityExecutor::Invite(const Ability& ability) {
    if (!CanBeAnnounced(ability)) return;
    if (!isBossFight) {
        if (IsNew(ability.id)) return ExplainLater(ability);
        if (!IsExplaining()) Name(ability);
        return;
    }
    if (std::exchange(announced, ability.id) == ability.id) return;
    Invite(GetAbilityTitle(ability.id));
}

void ActiveAbilityExecutor::Invite(std::string words) {
    isInviting = true;
    ShowAboveBoss(std::move(words), 2, true);
}

void ActiveAbilityExecutor::Warn(std::string words) {
    ShowAboveBoss(std::move(words), 1, false);
}

void ActiveAbilityExecutor::ShowAboveBoss(std::string words, int times, bool endsWithUse) {
    if (!isBossFight) return;
    if (showingInvitation) showingInvitation->Dispose();  // it would hide these words too early
    showingInvitation = Run(RepeatInvitation(std::move(words), times, endsWithUse));
}

void ActiveAbilityExecutor::EndInvitation(const Ability& used) {
    isInviting = false;
    if (waiting && waiting->ability == used.id) waiting.reset();
    if (explained.ability == used.id) EndOffer();
}

Routine ActiveAbilityExecutor::RepeatInvitation(std::string title, int times, bool endsWithUse) {
    constexpr float secondsShown = 2.8f;
    co_await Until([] { return !CurrentMap().Player() || CurrentMap().Player()->Enabled(); });
    if (invitation) invitation->SetValue(UpperCase(title));
    auto isNeeded = [&] { return (isInviting || !endsWithUse) && isBossFight && CurrentMap().Player(); };
    for (int i = 0; i < times && isNeeded(); ++i) {
        FadeInvitation(1);
        for (float shown = 0; shown < secondsShown && isNeeded(); shown += Engine::Time().Delta()) co_await NextFrame();
        FadeInvitation(0);
        co_await Seconds(0.7f);
    }
}

void ActiveAbilityExecutor::FadeInvitation(float opacity) {
    if (!invitation) return;
    OpacityTo(*invitation->Owner().Find<FadeGroup>(), opacity, 0.2f);
    if (opacity == 0) return;
    invitation->Owner().SetLocalScale(glm::vec3(0.5f));
    ScaleTo(invitation->Owner(), 1, 0.4f).Ease(Ease::OutBack);
}

constexpr const char* explainedAbilities = "ExplainedAbilities";

/// The ids of the abilities that were explained on this device, each between two spaces.
static std::string ExplainedAbilities() {
    std::string ids = " ";
    Guarded("what was explained", [&] { ids = Engine::Preferences().Text(explainedAbilities, ids); });
    return ids;
}

bool ActiveAbilityExecutor::IsNew(const std::string& ability) {
    return ExplainedAbilities().find(" " + ability + " ") == std::string::npos;
}

static void Remember(const std::string& ability) {
    Guarded("remembering what was explained",
            [&] { Engine::Preferences().Set(explainedAbilities, ExplainedAbilities() + ability + " "); });
}

Routine ActiveAbilityExecutor::ShowBanner() {
    constexpr float secondsToNotice = 0.6f, secondsToRead = 3, secondsForSkill = 5;  // after the banner has grown
    FadeBanner(1);
    co_await ScaleBanner(1.5f);
    co_await ScaleBanner(1);
    co_await Seconds(secondsToNotice);
    const bool wasSeen = IsSeen(activateAbilityInfoPanel->Owner());  // it fades out before enemies
    if (wasSeen && IsNew(explained.ability)) Remember(explained.ability);
    auto secondsShown = [this] {
        if (isGateOpen || (waiting && explained.subject == Subject::Used)) return 1.f;
        return explained.subject == Subject::Skill && !waiting ? secondsForSkill : secondsToRead;
    };
    for (float shown = secondsToNotice; shown < secondsShown(); shown += Engine::Time().Delta()) co_await NextFrame();
    FadeBanner(0);
}

/// The frame grows together with its words and the icon, so that they never stick out of it.
Tween ActiveAbilityExecutor::ScaleBanner(float scale) {
    return ScaleTo(activateAbilityInfoPanel->Owner(), scale, 0.2f).Ease(Ease::OutBack);
}

void ActiveAbilityExecutor::FadeBanner(float opacity) {
    Engine::Tweens().Kill(*this);
    TweenBetween(*this, activateAbilityInfoPanel->opacity, opacity, 0.3f,
                 [this](float now) { SetCanvasGroupAlpha(now); });
}
