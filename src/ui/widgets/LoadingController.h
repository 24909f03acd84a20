#pragma once

#include "engine/ui/Text.h"
#include "engine/world/Object.h"

/// Shows what went wrong while the game started.
class LoadingController : public Component {
public:
    void SetError(const std::string& error) {
        errorText->Owner().SetActive(true);
        errorText->SetValue(error);
    }

private:
    Ref<Text> errorText;  // hidden until then

public:
    FIELDS(LoadingController, errorText)
};
