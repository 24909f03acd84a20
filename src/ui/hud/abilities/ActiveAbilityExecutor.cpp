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
#include "ui/hud/LevelProgressView.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/widgets/WidgetMoves.h"

void ActiveAbilityExecutor::OnCreate() {
    SetCanvasGroupAlpha(0);
    disposables += BattleEvents().BossSectionStart.Subscribe([this](Enemy&) {
        isBossFight = true;
        EndRoutines();
        if (activateAbilityInfoPanel) FadeBanner(0);
    });
    disposables += BattleEvents().BossSectionSuccess.Subscribe([this] { isBossFight = false; });
    disposables += BattleEvents().SectionClean.Subscribe([this](auto&) { isGateOpen = true; });
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto& section) {
        isGateOpen = false;
        cutShort.reset();
        if (explainingDrops) explainingDrops->Dispose();
        explainingDrops = Run(ExplainDropsOf(section));
    });
}

/// Some abilities lie in a section from the start, to be used on its enemies. The player reads what a new one does
/// before the hero fetches it, and after what he is reading now. In a boss's section, the boss is introduced instead,
/// which ends this routine.
Routine ActiveAbilityExecutor::ExplainDropsOf(const SectionData& section) {
    co_await Seconds(0.5f);
    co_await Until([this] { return !activateAbilityInfoPanel || activateAbilityInfoPanel->opacity == 0; });
    if (isGateOpen) co_return;
    for (auto& any : section.drop) {
        auto* drop = dynamic_cast<AbilityDrop*>(any.Get());
        auto ability = drop ? drop->nextGenAbility : nullptr;
        if (!ability || !ability->dropRules.anyAliveEnemy || !CanBeAnnounced(*ability)) continue;
        if (isBossFight || !IsNew(ability->id)) co_return;
        announced = ability->id;  // so its name doesn't rise over the hero beside the banner when he fetches it
        Explain(*ability);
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
    const bool isBannerFree = !activateAbilityInfoPanel || activateAbilityInfoPanel->opacity == 0;
    if (isBannerFree) Announce(ability);  // otherwise the next use explains it: the player is reading something else
    return true;
}

void ActiveAbilityExecutor::SetCanvasGroupAlpha(float value) {
    if (activateAbilityInfoPanel) activateAbilityInfoPanel->opacity = value;
    if (levelProgress) levelProgress->SetAlpha(1 - value);
}

bool ActiveAbilityExecutor::CanBeAnnounced(const Ability& ability) const {
    return activateAbilityInfoPanel && !ability.icon.empty() && !GetAbilityTitle(ability.id).empty();
}

void ActiveAbilityExecutor::Announce(const Ability& ability) {
    if (!CanBeAnnounced(ability)) return;
    const bool isRepeated = std::exchange(announced, ability.id) == ability.id;
    if (!isBossFight && IsNew(ability.id)) return Explain(ability);
    if (!isRepeated)
        BattleEvents().CustomHitText.Publish(
            {*CurrentMap().Player(), GetAbilityTitle(ability.id), CustomHitTextStyle::LikeHeal});
}

void ActiveAbilityExecutor::Explain(const Ability& ability) {
    constexpr float secondsToRead = 2.5f;
    const bool isReading = showingBanner && !showingBanner->IsOver();
    if (isReading && shownFor < secondsToRead) cutShort = explained;
    Explain({IconOf(ability), UpperCase(GetAbilityTitle(ability.id)), GetAbilityDescription(ability.id)});
}

void ActiveAbilityExecutor::Explain(const Explanation& explanation) {
    explained = explanation;
    activateAbilityImage->icon = explained.icon;
    activateAbilityName->SetValue(explained.title);
    if (activateAbilityDesc) activateAbilityDesc->SetValue(explained.words);
    if (showingBanner) showingBanner->Dispose();  // it would hide this banner too early
    FadeInvitation(0);
    showingBanner = Run(ShowBanner());
}

void ActiveAbilityExecutor::Invite(const Ability& ability) {
    if (!isBossFight) return Announce(ability);
    if (!CanBeAnnounced(ability) || std::exchange(announced, ability.id) == ability.id) return;
    Invite(GetAbilityTitle(ability.id));
}

void ActiveAbilityExecutor::Invite(std::string words) {
    if (!isBossFight) return;
    isInviting = true;
    Run(RepeatInvitation(std::move(words)));
}

Routine ActiveAbilityExecutor::RepeatInvitation(std::string title) {
    constexpr float secondsToRead = 2.8f;
    constexpr int times = 2;
    co_await Until([] { return !CurrentMap().Player() || CurrentMap().Player()->Enabled(); });
    if (invitation) invitation->SetValue(UpperCase(title));
    auto isNeeded = [this] { return isInviting && isBossFight && CurrentMap().Player(); };
    for (int i = 0; i < times && isNeeded(); ++i) {
        FadeInvitation(1);
        for (float shown = 0; shown < secondsToRead && isNeeded(); shown += Engine::Time().Delta())
            co_await NextFrame();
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

/// Whether the ability is announced for the first time on this device. From then on it isn't new.
bool ActiveAbilityExecutor::IsNew(const std::string& ability) {
    constexpr const char* key = "ExplainedAbilities";
    auto& preferences = Engine::Preferences();
    std::string explained = " ";  // the ids of explained abilities, each between two spaces
    Guarded("what was explained", [&] { explained = preferences.Text(key, explained); });
    if (explained.find(" " + ability + " ") != std::string::npos) return false;
    Guarded("remembering what was explained", [&] { preferences.Set(key, explained + ability + " "); });
    return true;
}

/// If this banner has replaced another one before the player could read it, that one comes again.
Routine ActiveAbilityExecutor::ShowBanner() {
    shownFor = 0;
    FadeBanner(1);
    co_await ScaleBanner(1.5f);
    co_await ScaleBanner(1);
    for (; shownFor < (isGateOpen ? 1.f : 5.f); shownFor += Engine::Time().Delta()) co_await NextFrame();
    if (cutShort && !isGateOpen) {
        Explain(*std::exchange(cutShort, {}));
        co_return;
    }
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
