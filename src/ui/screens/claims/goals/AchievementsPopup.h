#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/world/Template.h"
#include "ui/screens/claims/goals/AchievementsListItem.h"

/// Shows a row for each unfinished chain of achievements. The order doesn't change while the popup is open.
class AchievementsPopup : public Component {
public:
    void HandleClose();
    void HandleTryToCollect(AchievementsListItem::Model, int id);

    void OnCreate() override;
    void OnStart() override { Run(SpawnItems()); }

private:
    Routine SpawnItems();
    void AfterReveal(const AchievementsSequenceModel&, AchievementsListItem*);

    Ref<Object> container;
    std::shared_ptr<Template> prefItem;
    Ref<Button> closeButton;
    Ref<Object> emptyNote;

    std::vector<Ref<AchievementsListItem>> views;
    std::vector<AchievementsListItem::Model> models;
    bool isCollecting = false;

public:
    FIELDS(AchievementsPopup, container, prefItem, closeButton, emptyNote)
};
