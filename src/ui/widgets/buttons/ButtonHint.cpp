/*
 * Stores a hint's text and shows it in the popover for a limited time.
 */
#include "ui/widgets/buttons/ButtonHint.h"

#include "core/time/Scheduler.h"
#include "engine/text/Terms.h"

void ButtonHint::SetTerm(std::string next) {
    term = std::move(next);
    Show(Engine::Terms().FindOrSame(term));
}

void ButtonHint::SetText(std::string text) {
    term = std::move(text);
    Show(term);
}

void ButtonHint::Show(const std::string& text) {
    // While the button is inactive the text is stored but not shown.
    if (!Owner().IsActive()) return;
    popover->SetText(text);
    popover->Show();
    // Holds its own reference and tests it, as the popover may be gone by then.
    auto hide = [shown = popover] {
        if (shown) shown->Hide();
    };
    disposables += Scheduler::AfterGameTime(hide, duration, /*unscaled=*/true);
}
