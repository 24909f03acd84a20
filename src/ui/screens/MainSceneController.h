#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Text.h"
#include "engine/world/Object.h"

/// The menu between the battles, with the selected hero. Its coming is when the game saves, and much else.
class MainSceneController : public Component {
public:
    void OnStart() override;
    void Greet() { hero->Trigger("Hello"); }
    void Play();

private:
    Ref<Animator> hero;
    Ref<Text> heroName;

public:
    FIELDS(MainSceneController, hero, heroName)
    CALLS(Greet, Play)
};
