#include "tutorial/actions/StepActions.h"

#include <algorithm>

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

/// Twice, since the list may still be settling.
Routine ScrollToUpgradeableEquipGear::ScrollTo(Ref<Rectangle> tile) {
    constexpr float seconds = 0.5f;
    for (int frames = 15; frames > 0; --frames) co_await NextFrame();
    if (!tile || !NeedScroll(*tile)) co_return;
    ScrollToCenter(*m_scrollRect, *tile, seconds, Ease::InOutCubic);
    co_await Seconds(seconds);
    if (tile) ScrollToCenter(*m_scrollRect, *tile, seconds, Ease::InOutCubic);
}

void SelectFirstHero::Execute() {
    auto cards = Owner().FindAllInChildren<HeroPreviewCard>();
    auto first = std::ranges::min_element(cards, {}, [](auto* card) { return card->Owner().SiblingIndex(); });
    if (first != cards.end()) (*first)->HandleClick();
}
