#include "ui/widgets/buttons/PricePlate.h"

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

void PricePlate::ShowBehind(Object& nextPrice) {
    price = &nextPrice;
    Owner().SetActive(true);
}

/// The layout that holds the price and its icon arranges them anew whenever one of them changes, so the plate follows
/// them in every frame.
void PricePlate::OnLateFrame() {
    constexpr float padding = 10;
    if (!price) return;
    Object* first = price.Get();
    for (auto& piece : price->Parent()->Children()) {
        if (&*piece == price.Get()) break;
        if (&*piece != &Owner() && piece->IsActive() && piece->Find<Image>()) first = &*piece;
    }
    auto &plate = Rectangle::On(Owner()), &start = Rectangle::On(*first), &end = Rectangle::On(*price);
    glm::vec2 left(start.OffsetMin().x - padding, plate.OffsetMin().y),
        right(end.OffsetMax().x + padding, plate.OffsetMax().y);
    if (glm::distance(left, plate.OffsetMin()) + glm::distance(right, plate.OffsetMax()) > 0.5f)
        plate.SetOffsets(left, right);
}
