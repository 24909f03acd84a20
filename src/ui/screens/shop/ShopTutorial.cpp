/*
 * Follows the tutorial's model and switches the cover, the tab's icon and the popover's texts with
 * it. A change only schedules `RefreshAfterFrame`, which reads the model a frame later, so the
 * value passed to the subscription isn't used. `OnFrame` separately watches for the cover to
 * appear.
 */
#include "ui/screens/shop/ShopTutorial.h"

#include "tutorial/TutorialService.h"

void ShopTutorial::Subscribe() {
    auto* service = TutorialService::Find();
    auto* model = service ? service->FindModel(s_tutorialName) : nullptr;
    if (!model) return;
    auto refresh = [this, model](bool) { Run(RefreshAfterFrame(model)); };
    m_unsubscribe += model->IsPlay.Subscribe(refresh, true);
    m_unsubscribe += model->IsDone.Subscribe(refresh);  // IsPlay stays true if finish conditions end the tutorial
}

Routine ShopTutorial::RefreshAfterFrame(Ref<TutorialModel> model) {
    co_await NextFrame();
    if (!model) co_return;
    Refresh(model->IsPlay.Value() && !model->IsDone.Value(), model->CurrentStepTitle.Value(),
            model->CurrentStepMessage.Value());
}

void ShopTutorial::Refresh(bool isRunning, const std::string& stepTitle, const std::string& stepMessage) {
    SetExist(isRunning);
    tabButton->SetIcon(isRunning ? inactiveSprite : activeSprite);
    if (!isRunning) return;
    // Stored in the fields, since the popover is created when the page is first shown.
    popoverController->header = stepTitle;
    popoverController->text = stepMessage;
    popoverController->UpdateTexts();
}

void ShopTutorial::OnFrame() {
    // Compares this frame with the last, so the click is raised once each time the cover appears,
    // not on every frame.
    bool wasSeen = std::exchange(isCoverSeen, content->IsActive());
    if (isCoverSeen && !wasSeen) popoverController->RaiseClick();
}
