#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Shows what went wrong while the game started.
class LoadingController : public Component {
public:
    void SetError(const std::string& error) {
        errorText->Owner().SetActive(true);
        errorText->SetValue(error);
    }
    /// What the player can do about the error; an empty text hides it.
    void SetAdvice(const std::string& words) {
        if (!advice) return;
        advice->SetActive(!words.empty());
        advice->FindInChildren<Text>(Object::Look::All)->SetValue(words);
    }

private:
    Ref<Text> errorText;  // the message, which is hidden until there is an error
    Ref<Object> advice;

public:
    FIELDS(LoadingController, errorText, advice)
};
