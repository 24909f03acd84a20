#pragma once

#include "battle/level/result/LevelCompleteData.h"
#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/levelend/ILevelCompletePopup.h"
#include "ui/screens/levelend/PickedItems.h"
#include "ui/screens/levelend/StageHexa.h"
#include "ui/screens/levelend/YouBeat.h"

/// Shows the end of a battle: how far the player came, and the rewards. A tap collects the rewards.
class LevelEndPopup : public Component, public ILevelCompletePopup {
public:
    void Show(const LevelCompleteData&, std::function<void(AfterLevelCompleteAction)> callback) override;
    void HandleCollect();
    void OnX2Done();
    /// The action that the callback would get if the popup were closed now.
    AfterLevelCompleteAction Answer() const { return afterLevelCompleteAction; }
    /// Calls the callback at once. Meanwhile the window fades out and the screen gets dark, until the menu is loaded.
    void Close();

    void OnCreate() override { fadeInitial = fade->colour.a; }

protected:
    virtual void Greet() = 0;  ///< called when the window has appeared
    virtual void SetNewBest(bool) {}

private:
    void FadeIn(std::function<void()> callback);
    void FadeOut();
    void ShowYouBeat();
    void ShowPickedItems();

    LevelCompleteData data;
    std::function<void(AfterLevelCompleteAction)> closeCallback;
    AfterLevelCompleteAction afterLevelCompleteAction = AfterLevelCompleteAction::collect;
    float fadeInitial = 0;

    Ref<StageHexa> Stage;
    Ref<::YouBeat> YouBeat;
    Ref<::PickedItems> PickedItems;
    Ref<FadeGroup> mainCanvasGroup, windowCanvasGroup;
    Ref<Image> fade;  // darkens the screen behind the window

public:
    FIELDS(LevelEndPopup, Stage, YouBeat, PickedItems, mainCanvasGroup, windowCanvasGroup, fade)
};

class LevelSuccessPopup : public LevelEndPopup {
public:
    void ShowDebug();  ///< for testing: shows a sample

private:
    void Greet() override;

public:
    FIELDS_WITH_BASE(LevelSuccessPopup, LevelEndPopup)
};

/// The end of a lost battle. It offers no ad to double the reward.
class LevelFailedPopup : public LevelEndPopup {
public:
    void Show(const LevelCompleteData&, std::function<void(AfterLevelCompleteAction)> callback) override;
    void SetNewBest(bool state) override;
    void ShowDebug();  ///< for testing: shows a sample

private:
    void Greet() override;
    Ref<Text> newBest;

public:
    FIELDS_WITH_BASE(LevelFailedPopup, LevelEndPopup, newBest)
};
