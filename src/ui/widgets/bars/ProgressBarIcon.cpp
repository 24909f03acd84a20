/*
 * Shows, hides and sizes the icon according to its sprite.
 */
#include "ui/widgets/bars/ProgressBarIcon.h"

#include "ui/widgets/layouts/RectTransformExtensions.h"

void ProgressBarIcon::OnCreate() {
    if (sprite) SetSprite(sprite, setNativeSize);
}

void ProgressBarIcon::SetSprite(std::shared_ptr<Icon> nextSprite, bool native) {
    // Tested before the move below, which leaves nextSprite empty.
    nextSprite ? Show() : Hide();
    image->icon = sprite = std::move(nextSprite);
    if (!sprite) return;
    // A fitted icon leaves the layout element as it was.
    if (!native) return ImageExtensions::SetBoundingSize(*image, targetSize.x, targetSize.y);
    layoutElement->width = sprite->NativeSize().x;
    layoutElement->height = sprite->NativeSize().y;
    layoutElement->Refresh();
}
