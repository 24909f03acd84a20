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

/// Whether the tile's centre is outside the visible part of the list. The list creates one row more than it shows, and
/// the tab bar covers that row. Without scrolling, the player couldn't tap a tile there, and input would stay blocked.
bool ScrollToUpgradeableEquipGear::IsCutOff(const Rectangle& tile) const {
    auto& window = m_scrollRect->viewport ? *m_scrollRect->viewport : Rectangle::On(m_scrollRect->Owner());
    return !CanvasPositioningExt::GetRect(window).Contains(CanvasPositioningExt::GetRect(tile).Centre());
}

/// Scrolls a second time, since the list may have changed during the first.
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
