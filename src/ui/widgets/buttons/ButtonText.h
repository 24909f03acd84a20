#pragma once

#include "ui/widgets/texts/LabelText.h"

/// What a button says.
class ButtonText : public LabelText {
public:
    FIELDS_WITH_BASE(ButtonText, LabelText)
};

/// What stands before that.
class ButtonTextPrefix : public ButtonText {
public:
    FIELDS_WITH_BASE(ButtonTextPrefix, ButtonText)
};
