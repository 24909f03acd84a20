#pragma once

#include "ui/screens/herorun/heroes/EventHeroPreviewLarge.h"

/// Connects the three cards of the hero run with their heroes.
class HeroRunHeroesController : public Component {
public:
    void OnCreate() override;
    void OnStart() override;

private:
    void Connect(EventHeroPreviewLarge&, HeroRunHeroModel&);
    void ReRollAll();
    void UpdateReRollAll();

    std::vector<Ref<EventHeroPreviewLarge>> views;
    Ref<Object> rerollAllButtonContainer;
    Ref<Button> rerollAllButton;

public:
    FIELDS(HeroRunHeroesController, views, rerollAllButtonContainer, rerollAllButton)
};
