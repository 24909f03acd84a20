#pragma once

#include "ui/widgets/texts/LabelText.h"

/// The text on a button.
class ButtonText : public LabelText {
public:
    FIELDS_WITH_BASE(ButtonText, LabelText)
};

/// A second text on the button, before the ButtonText.
class ButtonTextPrefix : public ButtonText {
public:
    FIELDS_WITH_BASE(ButtonTextPrefix, ButtonText)
};
