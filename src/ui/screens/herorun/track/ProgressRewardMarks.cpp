/*
 * Draws the numbered milestones and the coloured fills of the bar. Both choose their look by
 * world, and a fill keeps the range from Build so that SetX can be given any position on the bar.
 */
#include "ui/screens/herorun/track/ProgressRewardMarks.h"

#include <algorithm>

#include "ui/widgets/WidgetMoves.h"

void ProgressRewardMilestone::Build(int section, int world, bool isActive) {
    // The index is the world: 2 and 3 share red, and any world outside 0 to 3 gets mileStoneEmpty.
    const std::shared_ptr<Icon> byWorld[] = {mileStoneYellow, mileStoneOrange, mileStoneRed, mileStoneRed};
    level->SetValue(std::to_string(section));
    if (isActive) activeImage->icon = world >= 0 && world < std::ssize(byWorld) ? byWorld[world] : mileStoneEmpty;
    activeImage->Owner().Find<FadeGroup>()->opacity = isActive ? 1 : 0;
}

void ProgressRewardMilestone::AnimateOpen() {
    OpacityTo(*activeImage->Owner().Find<FadeGroup>(), 1, 0.15f);
    ScaleTo(Owner(), 1.1f, 0.15f).OnComplete([this] { ScaleTo(Owner(), 1, 0.2f).Ease(Ease::InBack); });
}

void ProgressFill::Build(int world, float startX, float endX) {
    auto& colours = colorConfig.at(std::size_t(world) % colorConfig.size());
    gradient->SetStartColor(colours.startColor);
    gradient->SetEndColor(colours.endColor);
    rect->SetPosition({startX, 4});
    minX = startX;
    maxX = endX;
}

void ProgressFill::SetX(float x) {
    // For a range from 184 to 552, x = 257.6 gives a length of 73.6, x = 100 gives 0 and x = 700
    // gives 368.
    rect->SetLength(0, std::max(std::min(x, maxX), minX) - minX);
}
