#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/rewards/slides/ChestSlide.h"
#include "ui/widgets/motion/RadialGradientAnimation.h"

struct PrefabByRewardType {
    RewardType type{};
    std::shared_ptr<Template> pref;
    bool IsEmpty() const { return !pref; }
    FIELDS(PrefabByRewardType, type, pref)
};

/// Shows how many rewards are still in the chest.
class SlideCounter : public Component {
public:
    int Count() const { return count; }
    void SetCount(int value) { countText->SetValue(std::to_string(count = value)); }

private:
    Ref<Text> countText;
    int count = 0;

public:
    FIELDS(SlideCounter, countText)
};

/// Publishes AfterResourcesReward when its screen has closed.
class ReportResourcesReward : public Component {
public:
    void OnDestroy() override;
    FIELDS(ReportResourcesReward)
};

/// Shows rewards that the player has already been granted: the chest, a slide for each reward and, if there are
/// several, a last slide with all of them. Without a chest it only shows the last slide. A tap ends a slide.
class ResourceRewardPopup : public Component {
public:
    static constexpr const char* PopupId = "ResourceReward";
    Signal<> OnFinish;

    /// `lootBoxId` is empty if the rewards don't come from a chest.
    void Build(const RewardList& data, const std::string& lootBoxId);
    void RevealSlide(int id);
    void HandleFinishSlide(int id);
    void UpdateActionText(bool lastSlide);
    void HandleClose();
    void OpenChess() { RevealSlide(0); }
    Sequence AnimateIn();

private:
    void AddChestSlide(const std::string& lootBoxId);
    void AddRewardSlide(const IRewardData&);
    void AddResultSlide(const RewardList&);
    void Add(IRewardSlide&);
    void ShowWithoutChest();
    int SlideCount() const { return int(slides.size()); }

    std::vector<PrefabByRewardType> newChestPrefs;
    std::shared_ptr<Template> prefChestSlide, prefResultSlide;
    Ref<RadialGradientSequenceAnimation> bgAnimator;
    Ref<Image> bg;
    Ref<FadeGroup> globalCanvas;
    Ref<Object> dataSlideContainer, lootBoxContainer, gift;
    Ref<SlideCounter> counter;
    Ref<Text> titleText, actionText;

    std::vector<Ref<IRewardSlide>> slides;  // the slides; the Id of each is its index
    Ref<ChestSlide> chestSlide;
    Handle chestFinish;
    int rewardSlideCount = 0;
    bool isClosed = false;

public:
    FIELDS(ResourceRewardPopup, bgAnimator, newChestPrefs, prefChestSlide, prefResultSlide, dataSlideContainer,
           globalCanvas, counter, bg, titleText, actionText, lootBoxContainer, gift)
    CALLS(HandleClose, OpenChess)
};
