#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Text.h"
#include "engine/world/Object.h"
#include "ui/widgets/counters/ResourceSlot.h"

struct LevelCompleteData;

/// The menu between the battles, with the selected hero. Its coming is when the game saves, and much else.
class MainSceneController : public Component {
public:
    /// The player comes from a battle: what it gave him is counted up.
    void AfterLevelComplete(const LevelCompleteData&);
    void Greet() { hero->Trigger("Hello"); }

    void OnStart() override;

private:
    void Show();
    Routine RestoreEnergy();
    static void OfferSavedBattle();

    Ref<Animator> hero;
    Ref<Text> heroName, timeToRestore;
    Ref<ResourceSlot> energy, coins, keys;
    Ref<Object> playButton;

public:
    FIELDS(MainSceneController, hero, heroName, timeToRestore, energy, coins, keys, playButton)
    CALLS(Greet)
};
