/*
 * Shows one reward and passes taps on, without claiming anything itself. Build stores the model
 * and UpdateView derives the whole look from it and the player's highest section. A tap raises
 * OnPress with the model; the owner of the item tries the claim and reports the result through
 * ShowClaim.
 */
#include "ui/screens/herorun/track/ProgressRewardItem.h"

#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "meta/events/HeroRunModule.h"
#include "sound/SoundsManager.h"
#include "ui/screens/herorun/HeroRunEventPopup.h"
#include "ui/widgets/cards/Card.h"
#include "ui/widgets/layouts/RectTransformExtensions.h"

/// The text of a reward: its amount or, for gear, the pips of its quality.
static std::string CaptionOf(const CommonRewardModel& bundle) {
    if (bundle.hasChest()) return "";
    // The first amount above 0 wins, in this order: 0 soft, 5 hard and 2 keys give "5".
    for (int amount : {bundle.SoftAmount, bundle.HardAmount, bundle.KeysAmount, bundle.receiptsAmount})
        if (amount > 0) return std::to_string(amount);
    auto gears = bundle.Gears();
    return gears.empty() ? "" : Card::Pips(int(gears[0].gearQuality));
}

void ProgressRewardItem::OnCreate() {
    disposables += Owner().Find<Button>()->onClick.Subscribe([this] { OnPress.Raise(model); });
}

void ProgressRewardItem::Build(const HeroRunRewardModel& reward) {
    model = reward;
    UpdateView();
}

void ProgressRewardItem::UpdateView() {
    // Reaching the reward's section exactly is enough to unlock it.
    bool isLocked = HeroRunModule::MyData().maxSection < model.MaxSection;
    lockIcon->SetActive(isLocked);
    checkIcon->SetActive(model.IsClaimed());
    readySign->SetActive(model.CanClaim());
    rewardIcon->icon = model.GetIcon();
    rewardIcon->Owner().SetActive(rewardIcon->icon != nullptr);
    ImageExtensions::SetBoundingSize(*rewardIcon, 80);
    countText->SetValue(CaptionOf(model.CommonRewardModel));
    // Locked and claimed rewards both get a dim background, so the ones to be claimed stand out.
    // The icon is dimmed just for locked ones.
    backgroundCanvasGroup->opacity = model.CanClaim() ? 1 : 0.5f;
    iconCanvasGroup->opacity = isLocked ? 0.5f : 1;
}

void ProgressRewardItem::ShowClaim(bool isClaimed) {
    if (!isClaimed) {
        Runtime::SoundsManager().UI.PlayRefusal();
        // Starts tilted by 12 degrees. OutBack overshoots its target, so the face swings slightly
        // past upright before it rests.
        TurnLocalTo(*face, FromAngles({0, 0, 0}), 0.4f).From(FromAngles({0, 0, 12})).Ease(Ease::OutBack);
        return;
    }
    ScaleTo(*face, 1, 0.4f).From(glm::vec3(1.4f)).Ease(Ease::OutBack);
    if (auto* page = Owner().FindInParents<HeroRunEventPopup>()) page->ShowGain({model.CommonRewardModel}, Owner());
}
