#include "tutorial/actions/StepActions.h"

#include <algorithm>

#include "engine/flow/SkipFrames.h"
#include "tutorial/actions/GearTiles.h"
#include "ui/screens/heroes/cards/HeroPreviewCard.h"
#include "ui/widgets/layouts/CanvasPositioningExt.h"
#include "ui/widgets/layouts/ScrollToCenter.h"

void ScrollToUpgradeableEquipGear::Execute() {
    if (auto* tile = GearTiles::Upgradeable(*m_container)) Run(ScrollTo(Rectangle::Of(&tile->Owner())));
}

bool ScrollToUpgradeableEquipGear::NeedScroll(const Rectangle& target) {
    glm::vec2 middle = glm::abs(CanvasPositioningExt::GetRect(target).Centre());
    return middle.x > 0.8f || middle.y > 0.8f;
}

/// Whether the tile's centre is outside the visible part of the list. The list creates one row more than it shows; the
/// tab bar covers that row, so a block on a tile there could never be ended by a tap.
bool ScrollToUpgradeableEquipGear::IsCutOff(const Rectangle& tile) const {
    auto& window = m_scrollRect->viewport ? *m_scrollRect->viewport : Rectangle::On(m_scrollRect->Owner());
    return !CanvasPositioningExt::GetRect(window).Contains(CanvasPositioningExt::GetRect(tile).Centre());
}

/// Scrolls twice, since the list may still be changing.
Routine ScrollToUpgradeableEquipGear::ScrollTo(Ref<Rectangle> tile) {
    constexpr float seconds = 0.5f;
    co_await SkipFrames(15);
    if (!tile || !(NeedScroll(*tile) || IsCutOff(*tile))) co_return;
    ScrollToCenter(*m_scrollRect, *tile, seconds, Ease::InOutCubic);
    co_await Seconds(seconds);
    if (tile) ScrollToCenter(*m_scrollRect, *tile, seconds, Ease::InOutCubic);
}

void SelectFirstHero::Execute() {
    auto cards = Owner().FindAllInChildren<HeroPreviewCard>();
    auto first = std::ranges::min_element(cards, {}, [](auto* card) { return card->Owner().SiblingIndex(); });
    if (first != cards.end()) (*first)->HandleClick();
}
