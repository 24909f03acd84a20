#pragma once

#include <string>

#include "ui/widgets/popovers/Popover.h"

/// A bubble over a button that explains for a while why the button can't be used. Setting its text shows it.
class ButtonHint : public Component {
public:
    const std::string& Term() const { return term; }
    void SetTerm(std::string);
    const std::string& Text() const { return term; }
    void SetText(std::string);

private:
    void Show(const std::string& text);

    Ref<Popover> popover;
    float duration = 2;
    std::string term;

public:
    FIELDS(ButtonHint, popover, duration, term)
    CALLS(SetTerm)
};
