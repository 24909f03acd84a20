#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Text.h"

/// Raises the selected hero by a level, for coins. It is gone once his rank allows no more.
class HeroLevelButton : public Component {
public:
    void Raise();
    void OnStart() override;

private:
    void Show();

    Ref<Text> label;
    Ref<Animator> hero;

public:
    FIELDS(HeroLevelButton, label, hero)
    CALLS(Raise)
};
