/*
 * Shows rewards as a row of slides: the chest, one slide for each reward that has a template, and
 * a result slide. Build creates them all in advance and reveals the first. Each slide raises
 * OnFinish with its id, and HandleFinishSlide reveals the next one or closes the popup after the
 * last. The ids are positions in `slides`, so the order in which slides are added is the order in
 * which they appear.
 */
#include "ui/screens/rewards/ResourceRewardPopup.h"

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "core/events/EventService.h"
#include "state/currencies/ChestsFormatter.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/rewards/ByRewardType.h"
#include "ui/screens/rewards/slides/ResultSlide.h"
#include "ui/widgets/WidgetMoves.h"

void ReportResourcesReward::OnDestroy() {
    // The event is skipped if the runtime doesn't exist at the time of destruction.
    if (Runtime::IsCreated()) Runtime::EventService().Meta.AfterResourcesReward.Publish();
}

// ---- creating the slides

void ResourceRewardPopup::Build(const RewardList& data, const std::string& lootBoxId) {
    if (lootBoxId.empty()) {
        ShowWithoutChest();
    } else {
        AddChestSlide(lootBoxId);
        for (auto& item : data)
            if (item) AddRewardSlide(*item);
    }
    UpdateActionText(data.size() == 1);
    // A chest with a single reward needs no summary. If all slides can be built, a chest with
    // three rewards gives five slides, and one with a single reward gives two.
    if (lootBoxId.empty() || data.size() != 1) AddResultSlide(data);
    RevealSlide(0);
}

void ResourceRewardPopup::ShowWithoutChest() {
    bgAnimator->Owner().SetActive(false);
    bg->colour = {0, 0, 0, 0.8f};
    gift->SetActive(true);
}

void ResourceRewardPopup::Add(IRewardSlide& slide) {
    // The id must be taken before the slide is stored, so that it equals the slide's index.
    slide.Id = SlideCount();
    slides.push_back(&slide);
}

void ResourceRewardPopup::AddChestSlide(const std::string& lootBoxId) {
    auto& slide = *prefChestSlide->Copy(dataSlideContainer.Get()).Find<ChestSlide>();
    // A chest slide that can't be built is destroyed and not added; the next slide then gets id 0,
    // and `chestSlide` isn't set.
    if (!slide.Build(lootBoxId, *lootBoxContainer)) return slide.Owner().Destroy();
    titleText->SetValue(ChestsFormatter::GetShopOpenedTitle(lootBoxId));
    disposables += chestFinish = slide.OnFinish.Subscribe([this](int id) { HandleFinishSlide(id); });
    chestSlide = &slide;
    Add(slide);
}

void ResourceRewardPopup::AddRewardSlide(const IRewardData& item) {
    auto* entry = EntryFor(newChestPrefs, item.Type());
    // A type without a template is left out, and isn't counted in rewardSlideCount either.
    if (!entry) return;
    auto& slide = *entry->pref->Copy(dataSlideContainer.Get()).Find<RewardSlideWithData>();
    slide.Build(item);
    disposables += slide.OnFinish.Subscribe([this](int id) {
        // The chest doesn't play if just one slide is left. With ids 0 to 4 it plays after slides
        // 1 and 2, but not after 3, which leads to the result.
        if (chestSlide && SlideCount() != id + 2) chestSlide->PlayRewardAnimation();
        HandleFinishSlide(id);
    });
    ++rewardSlideCount;
    Add(slide);
}

void ResourceRewardPopup::AddResultSlide(const RewardList& data) {
    auto& slide = *prefResultSlide->Copy(dataSlideContainer.Get()).Find<ResultSlide>();
    slide.Build(data);
    disposables += slide.OnFinish.Subscribe([this](int id) { HandleFinishSlide(id); });
    Add(slide);
}

// ---- showing the slides

/// Mixes violet into pale colours, since a grey background doesn't look festive.
static Colour DeepSky(Colour colour) {
    // The share of violet grows with the weakest channel: 0.2 gives 0.3, and from two thirds on it
    // is 1.
    return Mix(colour, ReadColour("frame"), std::min(1.f, 1.5f * std::min({colour.r, colour.g, colour.b})));
}

void ResourceRewardPopup::RevealSlide(int id) {
    // This also closes the popup if there are no slides at all, since Build asks for slide 0 in
    // any case.
    if (id < 0 || id >= SlideCount()) return HandleClose();
    auto& slide = *slides[std::size_t(id)];
    slide.AnimateIn().OnComplete([] { Haptic::Hap(HapticTypes::LightImpact); });
    bgAnimator->SetColors(slide.ForegroundColor(), DeepSky(slide.BackgroundColor()));
    auto& popup = *Owner().Find<Popup>();
    popup.mainButton = popup.closeButton = slide.Owner().FindChild("Next");  // Return and Escape show the next slide
    // Counts the rewards still to come: with three, slide 1 shows 2, slide 2 shows 1, and from
    // slide 3 on the counter is hidden. It is hidden on the chest, too.
    counter->SetCount(chestSlide && id > 0 ? std::max(0, rewardSlideCount - id) : 0);
    counter->Owner().SetActive(counter->Count() > 0);
}

void ResourceRewardPopup::HandleFinishSlide(int id) {
    if (id >= SlideCount() - 1) return HandleClose();
    // The text is for the slide that comes next, hence the 2: of five slides, finishing id 3 leads
    // to the last one.
    UpdateActionText(id + 2 >= SlideCount());
    // The chest stays visible. Neither its animation, which may still run, nor a tap on it may show the second slide
    // again.
    if (id == 0 && chestSlide) {
        chestFinish->Dispose();
        chestSlide->Owner().FindChild("Next")->SetActive(false);
    }
    RevealSlide(id + 1);
}

void ResourceRewardPopup::UpdateActionText(bool lastSlide) {
    actionText->SetTerm(lastSlide ? "common.taptoclose" : "common.taptontinue");
}

void ResourceRewardPopup::HandleClose() {
    // Several paths lead here, but OnFinish must be raised only once. It is raised before the
    // scene is closed.
    if (std::exchange(isClosed, true)) return;
    OnFinish.Raise();
    GameSceneManager::ClosePopupByName(PopupId);
}

Sequence ResourceRewardPopup::AnimateIn() {
    return Sequence(*this).Append(OpacityTo(*globalCanvas, 1, 0.2f));
}
