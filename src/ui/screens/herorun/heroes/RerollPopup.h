#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/screens/heroes/cards/HeroPreview.h"
#include "ui/widgets/buttons/ButtonText.h"

/// Asks for confirmation before gems are spent on drawing another hero for the hero run.
class RerollPopup : public Component {
public:
    Signal<> OnReroll, OnClose;

    void Build(const std::string& heroName, int price);
    void HandleReroll();
    void HandleClose();

    void OnCreate() override;

private:
    Ref<FadeGroup> mainCanvasGroup;
    Ref<Button> rerollButton, closeButton, backgroundButton;
    Ref<HeroPreview> preview;
    Ref<ButtonText> buttonText;

    bool isClosing = false;

public:
    FIELDS(RerollPopup, mainCanvasGroup, rerollButton, closeButton, backgroundButton, preview, buttonText)
};
