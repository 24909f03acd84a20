/*
 * Lays the rewards out along a bar and fills it up to the player's highest section. Build clears
 * everything, places one item and one milestone per reward, then adds a fill per world and scrolls
 * to the next reward. AddEntry records in `offsetMap` which section lies where, and
 * GetOffsetDistance reads it, so all entries must be added before the progress is computed. The
 * fills likewise need the finished `worldStart` and `worldEnd`.
 */
#include "ui/screens/herorun/track/ProgressReward.h"

#include <algorithm>

#include "core/GameServices.h"
#include "meta/events/GameEventsModule.h"

constexpr float barStart = 3;

void ProgressReward::OnStart() {
    Build();
    disposables += GameServices::HeroRun().OnRecordChange.Subscribe([this] { Build(); });
}

void ProgressReward::Clear() {
    auto destroy = [](auto& views) {
        for (auto& view : std::exchange(views, {})) view->Owner().Destroy();
    };
    destroy(rewardItems);
    destroy(milestoneItems);
    destroy(fills);
    // The mark for section 0 must exist before the first entry, as AddEntry takes the start of a
    // world from the last mark.
    offsetMap = {{0, barStart}};
    worldStart.clear();
    worldEnd.clear();
}

void ProgressReward::Build() {
    Clear();
    auto& track = GameServices::HeroRun().RewardsModule->Rewards();
    barRect->Owner().SetActive(!track.empty());
    // Without this return, size() - 1 below would wrap around to a huge number.
    if (track.empty()) return;
    // Ends exactly at the last reward: with the default distances, 3 rewards give 184 + 184 * 2 =
    // 552.
    float width = firstMilestoneDistance + milestoneDistance * float(track.size() - 1);
    barRect->SetLength(0, width);
    mainRect->SetLength(0, width + milestoneDistance * 0.5f + padding * 2);
    for (int i = 0; auto& entry : track) AddEntry(entry, firstMilestoneDistance + milestoneDistance * float(i++));
    float progress = GetOffsetDistance(HeroRunModule::MyData().maxSection);
    AddFills(progress);
    auto next = GameServices::HeroRun().RewardsModule->NextReward();
    // With no reward left to head for, the view goes to the player's own progress.
    ScrollTo(next.IsDefault() ? progress : GetOffsetDistance(next.MaxSection));
}

void ProgressReward::AddEntry(const HeroRunRewardModel& entry, float x) {
    // Has to run before the new mark is added, while back() is still the previous reward.
    // try_emplace keeps the start from the world's first reward, whereas the end is overwritten
    // until its last one.
    worldStart.try_emplace(entry.World, offsetMap.back().second);  // each world begins where the one before ends
    worldEnd[entry.World] = x;
    offsetMap.emplace_back(entry.MaxSection, x);

    auto& item = *fabRewardIcon->Copy(itemsContainer.Get()).Find<ProgressRewardItem>();
    item.Build(entry);
    item.OnPress.Subscribe([this, &item](auto& model) { HandleRewardClick(model, item); });
    Rectangle::On(item.Owner()).SetPosition({x, 0});
    rewardItems.emplace_back(&item);

    auto& milestone = *fabMileStone->Copy(itemsContainer.Get()).Find<ProgressRewardMilestone>();
    milestone.Build(entry.MaxSection, entry.World, HeroRunModule::MyData().maxSection >= entry.MaxSection);
    Rectangle::On(milestone.Owner()).SetPosition({x, 0});
    milestoneItems.emplace_back(&milestone);
}

void ProgressReward::AddFills(float progress) {
    for (auto [world, start] : worldStart) {
        auto& fill = *fabFill->Copy(fillContainer.Get()).Find<ProgressFill>();
        fill.Build(world, start, worldEnd[world]);
        // Each fill gets the same position and limits it to its own world.
        fill.SetX(progress);
        fills.emplace_back(&fill);
    }
}

/// Scrolls until the position `x` is a third of the way into the view.
void ProgressReward::ScrollTo(float x) {
    float view = Rectangle::On(*mainRect->Owner().Parent()).Size().x;
    // The outer max wins if the content is narrower than the view, which then stays at 0. With a
    // content of 784, a view of 600 and x = 552, 70 + 552 - 200 = 422 is cut to 184, so the
    // content moves to -184.
    mainRect->SetPosition({-std::max(0.f, std::min(padding + x - view / 3, mainRect->Size().x - view)), 0});
}

float ProgressReward::GetOffsetDistance(int section) const {
    // Looks for the first mark beyond the section. The one before it is at or below the section,
    // so the divisor at the end is greater than 0. With marks (5, 184) and (10, 368), section 7
    // gives 184 + 184 * 2 / 5 = 257.6. Sections past the last mark stay at its position.
    auto next = std::ranges::find_if(offsetMap, [section](auto& mark) { return mark.first > section; });
    if (next == offsetMap.begin()) return offsetMap.front().second;
    if (next == offsetMap.end()) return offsetMap.back().second;
    auto [from, x] = *std::prev(next);
    return x + (next->second - x) * ((float(section) - float(from)) / (float(next->first) - float(from)));
}

void ProgressReward::HandleRewardClick(const HeroRunRewardModel& model, ProgressRewardItem& tapped) {
    bool isClaimed = model.ClaimIntent().Success;
    tapped.ShowClaim(isClaimed);
    if (!isClaimed) return;
    for (auto& item : rewardItems) item->UpdateView();
}
