/*
 * Fills a receipt icon from the palette: the picture depends on the gear type, the two background
 * colours are the same for all types.
 */
#include "ui/widgets/shapes/ReceiptIcon.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "settings/catalogue/ConstantGameSettings.h"

void ReceiptIcon::Build(GearType nextType, float count, RectRadius nextRadius) {
    auto& palette = Runtime::ConstantGameSettings().palette;
    icon->icon = palette.GetIconByGearType(nextType);
    // A count of 0 or less shows no number.
    countText->SetValue(count > 0 ? fmt::format("{}", count) : "");
    countText->SetFontSize(nextRadius == RectRadius::XL ? 50 : nextRadius == RectRadius::L ? 30 : 28);
    gradient->backgroundColor = palette.receiptColorDeep;
    gradient->foregroundColor = palette.receiptColorAccent;
    // Comes after the colours, because BuildWith passes them on to the images.
    gradient->BuildWith(nextRadius);
}
