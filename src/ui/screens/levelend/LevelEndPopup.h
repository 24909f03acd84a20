#pragma once

#include "battle/level/result/LevelCompleteData.h"
#include "engine/ui/Text.h"
#include "ui/screens/levelend/ILevelCompletePopup.h"
#include "ui/screens/levelend/PickedItems.h"
#include "ui/screens/levelend/StageHexa.h"
#include "ui/screens/levelend/YouBeat.h"

/// The end of a battle: how far the player came, and what he takes home with a tap.
class LevelEndPopup : public Component, public ILevelCompletePopup {
public:
    void Show(const LevelCompleteData&, std::function<void(AfterLevelCompleteAction)> callback) override;
    void HandleCollect();

protected:
    virtual void Greet() = 0;  ///< when the window is there
    virtual void ShowNewBest() {}

private:
    Routine ShowAll(LevelCompleteData);
    std::function<void(AfterLevelCompleteAction)> closeCallback;
    bool canCollect = false;

    Ref<StageHexa> Stage;
    Ref<::YouBeat> YouBeat;
    Ref<::PickedItems> PickedItems;
    Ref<Object> hint;  // "tap to continue"

public:
    FIELDS(LevelEndPopup, Stage, YouBeat, PickedItems, hint)
    CALLS(HandleCollect)
};

class LevelSuccessPopup : public LevelEndPopup {
    void Greet() override;

public:
    FIELDS_WITH_BASE(LevelSuccessPopup, LevelEndPopup)
};

class LevelFailedPopup : public LevelEndPopup {
    void Greet() override {}  // the defeat was heard when he fell
    void ShowNewBest() override;
    Ref<Text> newBest;

public:
    FIELDS_WITH_BASE(LevelFailedPopup, LevelEndPopup, newBest)
};
