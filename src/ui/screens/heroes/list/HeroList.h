#pragma once

#include "ui/screens/heroes/list/HeroListItem.h"

/// The list of the heroes in the game, in the rows that the scene provides.
class HeroList : public Component {
public:
    bool initialized = false;

    void UpdateView();

    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<Button> backButton;
    std::vector<Ref<HeroListItem>> views;

public:
    FIELDS(HeroList, backButton, views)
};
