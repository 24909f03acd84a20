#pragma once

#include "engine/draw/Icon.h"
#include "ui/widgets/popovers/PopoverController.h"
#include "ui/widgets/tabs/TabButton.h"

class TutorialModel;

/// Covers the shop and shows a popover while the tutorial "shopClosed" runs.
class ShopTutorial : public Component {
public:
    static constexpr const char* s_tutorialName = "shopClosed";

    void SetExist(bool state) { content->SetActive(state); }

    /// `stepTitle` and `stepMessage` are the terms of the tutorial's current step.
    void Refresh(bool isRunning, const std::string& stepTitle, const std::string& stepMessage);

    void OnStart() override { Subscribe(); }
    void OnFrame() override;
    void OnDestroy() override { Dispose(); }

private:
    void Subscribe();
    void Dispose() { m_unsubscribe.Dispose(); }
    Routine RefreshAfterFrame(Ref<TutorialModel>);

    Ref<PopoverController> popoverController;
    Ref<TabButton> tabButton;
    std::shared_ptr<Icon> inactiveSprite, activeSprite;
    Ref<Object> content;
    bool isCoverSeen = false;
    Disposables m_unsubscribe;

public:
    FIELDS(ShopTutorial, popoverController, tabButton, inactiveSprite, activeSprite, content)
    CALLS(SetExist)
};
