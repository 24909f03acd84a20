/*
 * Sets a button's icon and makes its layout element reserve the matching space.
 */
#include "ui/widgets/buttons/ButtonIcon.h"

#include "engine/world/Object.h"

void ButtonIcon::OnCreate() {
    if (sprite) SetSprite(sprite, setNativeSize);
}

void ButtonIcon::SetSprite(std::shared_ptr<Icon> nextSprite, bool native) {
    image->icon = sprite = std::move(nextSprite);
    setNativeSize = native;
    // Without a sprite the target size is used, even if the native size was asked for.
    glm::vec2 size = native && sprite ? sprite->NativeSize() : targetSize;
    layoutElement->width = layoutElement->minWidth = size.x;
    layoutElement->height = layoutElement->minHeight = size.y;
    layoutElement->Refresh();
    // Tests the field, since nextSprite was moved from above.
    sprite ? Show() : Hide();
}

void ButtonIcon::Hide() {
    image->Owner().SetActive(false);
}

void ButtonIcon::Show() {
    image->Owner().SetActive(true);
}
