#pragma once

#include <memory>
#include <string>

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "settings/schema/Origin.h"

/// A speech bubble whose tail points at the popover's own rectangle, which lies on what it explains.
class Popover : public Visual {
public:
    static constexpr float Offset = 80;  ///< how far a bubble is shifted sideways if its tail is at a corner

    Origin anchorOrigin = Origin::TopCenter;        ///< the point of the popover's rectangle at which the tail points
    Origin transformOrigin = Origin::BottomCenter;  ///< the point of the bubble at which the tail is
    float gap = 77;

    const std::string& Text() const { return mainText->Value(); }
    void SetText(std::string text) { mainText->SetValue(std::move(text)); }
    const std::string& Header() const { return headerText->Value(); }
    void SetHeader(const std::string&);  ///< shows the header in capitals

    /// The `transformOrigin` for a bubble below `target`: near an edge of the screen the tail is at a corner.
    static Origin TailBelow(const Rectangle&);
    /// Places the bubble and its tail. Call it after changing the origins or the gap.
    void Build();
    Sequence Show();
    Sequence Hide();

    void OnStart() override { Build(); }
    void Enter(Surroundings&) override;

private:
    void BuildTail();
    void StayOnScreen();
    Sequence Begin();

    Ref<::Text> mainText, headerText;
    Ref<FadeGroup> mainTextCanvas, headerTextCanvas, canvas;
    Ref<Rectangle> container, tail;
    Ref<Image> tailImage;
    std::shared_ptr<Icon> tailTop, tailRight, tailBottom, tailLeft;
    Sequence activeSequence;

public:
    FIELDS(Popover, mainText, headerText, mainTextCanvas, headerTextCanvas, canvas, container, tail, tailImage, tailTop,
           tailRight, tailBottom, tailLeft, anchorOrigin, transformOrigin, gap)
};
