/*
 * Switches a level's node between icons, at once through SetType or with tweens through
 * AnimateOpen and AnimatePass. Both animations shrink imageWrapper, put the next icon on
 * fadeImage, and let Uncover grow the wrapper back while statusImage fades out. statusImage keeps
 * its old icon meanwhile, so its opacity alone reveals the new one.
 */
#include "ui/screens/worlds/oldmap/MapLevelItem.h"

#include "ui/widgets/WidgetMoves.h"

std::shared_ptr<Icon> MapLevelItem::GetSpriteByType(MapLevelItemType type) const {
    switch (type) {
        case MapLevelItemType::Current:
            return current;
        case MapLevelItemType::Passed:
            return passed;
        case MapLevelItemType::Boss:
            return boss;
        case MapLevelItemType::LastBoss:
            return lastBoss;
        // Locked has no case of its own and ends here.
        default:
            return locked;
    }
}

void MapLevelItem::SetType(MapLevelItemType type) {
    indexLabel->Owner().SetActive(type != MapLevelItemType::Passed);
    statusImage->icon = GetSpriteByType(type);
    statusImage->SetNativeSize();
}

void MapLevelItem::ShowNextIconBelow(std::shared_ptr<Icon> next) {
    fadeImage->Owner().SetActive(true);
    fadeImage->icon = std::move(next);
    fadeImage->SetNativeSize();
}

void MapLevelItem::Uncover() {
    ScaleTo(*imageWrapper, 1, changeTypeDuration).Ease(Ease::OutBack);
    OpacityTo(*statusImage, 0, changeTypeDuration);
}

void MapLevelItem::AnimateOpen() {
    ShowNextIconBelow(current);
    ScaleTo(*imageWrapper, 0.8f, changeTypeDuration).Ease(Ease::InBack).OnComplete([this] {
        openOnIconFX->SetActive(true);
        Uncover();
    });
}

void MapLevelItem::AnimatePass() {
    ScaleTo(*imageWrapper, 0.9f, changeTypeDuration).Ease(Ease::InBack).OnComplete([this] {
        // Takes half the time, 0.15 s, so the number is gone before Uncover has finished.
        ScaleTo(indexLabel->Owner(), 0, changeTypeDuration / 2);
        glowImage->Owner().SetActive(true);
        ShowNextIconBelow(passed);
        Uncover();
    });
}
