#pragma once

#include <functional>

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

class Ability;

/// Shows the ability that the player has won, until the player claims it.
class MinigameWinUI : public Component {
public:
    void Show(const Ability*, std::function<void()> onConfirm);
    void ShowReward(const Ability*);
    void HandleClaim();

    void OnCreate() override;

private:
    Ref<Object> Content;
    Ref<Image> AbilityImage;
    Ref<Text> AbilityName, AbilityWords;
    Ref<Button> ClaimButton;
    std::function<void()> onConfirm;

public:
    FIELDS(MinigameWinUI, Content, AbilityImage, AbilityName, AbilityWords, ClaimButton)
};
