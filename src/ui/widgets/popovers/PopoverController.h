#pragma once

#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Template.h"
#include "ui/widgets/popovers/Popover.h"

/// Explains its object: a tap on the object opens a popover, the next tap anywhere closes it.
///
///     PopoverController: {viewPrefab: Popover, header: heroes.attack, text: heroes.attack.about}
class PopoverController : public Component, public IPointerClick {
public:
    Origin anchorOrigin = Origin::TopCenter, transformOrigin = Origin::BottomCenter;
    float gap = 77;
    std::string header, text;  ///< the terms of the texts in the popover

    /// Passes the origins and the gap to the popover. They take effect at its next Build.
    void UpdateOrigins();
    void UpdateTexts();
    /// Shows other terms, without storing them in `header` and `text`. A term without a translation shows nothing.
    void UpdateTexts(const std::string& nextHeader, const std::string& nextText);
    void SetHeader(const std::string& plain) { viewInstance->SetHeader(plain); }
    void SetText(const std::string& plain) { viewInstance->SetText(plain); }
    void RaiseClick();
    Popover* View() const { return viewInstance.Get(); }

    void OnPointerClick(PointerEvent&) override { RaiseClick(); }
    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override { Close(); }

private:
    Routine Open();
    void Close();

    std::shared_ptr<Template> viewPrefab;
    Ref<Popover> viewInstance;
    bool isOpen = false;

public:
    FIELDS(PopoverController, viewPrefab, anchorOrigin, transformOrigin, gap, header, text)
    CALLS(RaiseClick)
};
