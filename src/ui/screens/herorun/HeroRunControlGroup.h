#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/heroes/cards/HeroPreview.h"

/// The button that starts a run, with the hero who will fight or, in its place, the reason why no run can start.
class HeroRunControlGroup : public Component {
public:
    void UpdateView();

    void OnCreate() override;
    void OnStart() override { UpdateView(); }

private:
    void Start();

    Ref<Button> startButton;
    Ref<Object> startButtonContainer, errorContainer;
    Ref<Text> errorText;
    Ref<HeroPreview> fighter;

public:
    FIELDS(HeroRunControlGroup, startButton, startButtonContainer, errorContainer, errorText, fighter)
};
