#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "settings/schema/CircularWidgetColors.h"

/// A round button beside the planet of the menu: a picture in a coloured ring, above a text or a small bar.
class CircularWidget : public Component {
public:
    static constexpr float maxFill = 156;  ///< the width of the bar when it is full

    std::shared_ptr<Icon> progIcon, mainIcon;
    CircularWidgetProgColor progColor = CircularWidgetProgColor::Blue;
    CircularWidgetBgColor bgColor = CircularWidgetBgColor::Black;

    /// Shows the pictures and colours that are set in the fields above.
    virtual void Build();
    virtual void SetText(const std::string&);
    virtual void SetIcon(std::shared_ptr<Icon>);
    virtual void SetProgIcon(std::shared_ptr<Icon>);
    virtual void SetProgressNormalized(float);
    virtual void SetProgressNormalized(double part) { SetProgressNormalized(float(part)); }

    void OnStart() override { Build(); }

private:
    Colour RingColour() const;
    Colour BarColour() const;

    Colour bgBlack, bgBlue, bgCyan, bgGold, bgOrange, bgPurple;
    Colour progBlue, progCyan, progGold, progOrange, progPurple;
    Ref<Image> fill, bg, progIconContainer, mainIconContainer;
    Ref<Text> mainText;
    Ref<Rectangle> progress;

public:
    FIELDS(CircularWidget, bgBlack, bgBlue, bgCyan, bgGold, bgOrange, bgPurple, progBlue, progCyan, progGold,
           progOrange, progPurple, fill, bg, progIconContainer, mainIconContainer, mainText, progress, progIcon,
           mainIcon, progColor, bgColor)
};
