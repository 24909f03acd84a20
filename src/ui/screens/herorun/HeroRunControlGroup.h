#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

/// The button that starts a run or, in its place, the reason why no run can start.
class HeroRunControlGroup : public Component {
public:
    void UpdateView();

    void OnCreate() override;
    void OnStart() override { UpdateView(); }

private:
    void Start();

    Ref<Button> startButton;
    Ref<Object> startButtonContainer, errorContainer;
    Ref<Text> errorText, advice;

public:
    FIELDS(HeroRunControlGroup, startButton, startButtonContainer, errorContainer, errorText, advice)
};
