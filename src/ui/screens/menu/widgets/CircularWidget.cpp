/*
 * Puts the colours and pictures chosen in the widget's fields onto its graphics. Build does this
 * in one go through the colour lookups and the icon setters, while the text and the progress are
 * set separately. The text and both icon containers may be absent, but `fill`, `bg` and `progress`
 * must be set.
 */
#include "ui/screens/menu/widgets/CircularWidget.h"

#include <algorithm>

Colour CircularWidget::RingColour() const {
    switch (bgColor) {
        case CircularWidgetBgColor::Black:
            return bgBlack;
        case CircularWidgetBgColor::Blue:
            return bgBlue;
        case CircularWidgetBgColor::Gold:
            return bgGold;
        case CircularWidgetBgColor::Orange:
            return bgOrange;
        case CircularWidgetBgColor::Purple:
            return bgPurple;
        // Values without a case of their own get cyan, here and in BarColour.
        default:
            return bgCyan;
    }
}

Colour CircularWidget::BarColour() const {
    switch (progColor) {
        case CircularWidgetProgColor::Blue:
            return progBlue;
        case CircularWidgetProgColor::Gold:
            return progGold;
        case CircularWidgetProgColor::Orange:
            return progOrange;
        case CircularWidgetProgColor::Purple:
            return progPurple;
        default:
            return progCyan;
    }
}

void CircularWidget::Build() {
    fill->colour = BarColour();
    bg->borderColour = RingColour();
    SetIcon(mainIcon);
    SetProgIcon(progIcon);
}

void CircularWidget::SetText(const std::string& text) {
    if (mainText) mainText->SetValue(text);
}

void CircularWidget::SetIcon(std::shared_ptr<Icon> sprite) {
    if (!mainIconContainer) return;
    // Tested before the move below, which leaves `sprite` null.
    mainIconContainer->Owner().SetActive(sprite != nullptr);
    mainIconContainer->icon = std::move(sprite);
}

void CircularWidget::SetProgIcon(std::shared_ptr<Icon> sprite) {
    if (!progIconContainer) return;
    progIconContainer->Owner().SetActive(sprite != nullptr);
    // Without an icon, only the container is hidden; its old picture and the text's margin stay.
    if (!sprite) return;
    // Makes room for the icon: one 40 wide gives a left margin of 20.
    if (mainText) mainText->SetMargins({.left = sprite->NativeSize().x / 2});
    progIconContainer->icon = std::move(sprite);
    progIconContainer->SetNativeSize();
}

void CircularWidget::SetProgressNormalized(float part) {
    // A part of 0.25 gives a length of 39; 1.5 is cut to 156 and a negative part to 0.
    progress->SetLength(0, std::clamp(part * maxFill, 0.f, maxFill));
}
