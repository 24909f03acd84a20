/*
 * Keeps one hidden copy of a popover template and shows or hides it on input. A click starts a
 * routine that opens it a frame later; a release noticed in OnFrame, or disabling the component,
 * closes it. `isOpen` links the two paths: RaiseClick does nothing while it is set, and Close does
 * nothing while it isn't.
 */
#include "ui/widgets/popovers/PopoverController.h"

#include "engine/input/Input.h"
#include "engine/text/Terms.h"

void PopoverController::OnCreate() {
    viewInstance = viewPrefab->Copy(&Owner()).Find<Popover>();
    viewInstance->Owner().SetActive(false);
    UpdateOrigins();
    UpdateTexts();
    // A language change brings back the stored terms, even if UpdateTexts had shown others. With
    // an empty `text` neither text is touched, so plain ones that were set directly stay.
    disposables += Engine::Terms().languageChanged.Subscribe([this] {
        if (!text.empty()) UpdateTexts();
    });
}

void PopoverController::UpdateOrigins() {
    if (!viewInstance) return;
    viewInstance->anchorOrigin = anchorOrigin;
    viewInstance->transformOrigin = transformOrigin;
    viewInstance->gap = gap;
}

void PopoverController::UpdateTexts() {
    if (!viewInstance) return;
    SetHeader(Engine::Terms().FindOrSame(header));
    SetText(Engine::Terms().FindOrSame(text));
}

void PopoverController::UpdateTexts(const std::string& nextHeader, const std::string& nextText) {
    if (!viewInstance) return;
    SetHeader(Engine::Terms().Find(nextHeader));
    SetText(Engine::Terms().Find(nextText));
}

void PopoverController::RaiseClick() {
    if (!isOpen) Run(Open());
}

/// Waits a frame: the release that opens the popover would also close it.
Routine PopoverController::Open() {
    co_await NextFrame();
    isOpen = true;
    viewInstance->Show();
}

void PopoverController::OnFrame() {
    if (Engine::Input().WasReleased()) Close();
}

void PopoverController::Close() {
    // Reading the flag also clears it, so releases in later frames don't start the fade again.
    if (std::exchange(isOpen, false) && viewInstance) viewInstance->Hide();
}
