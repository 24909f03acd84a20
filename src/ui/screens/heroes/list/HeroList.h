#pragma once

#include "ui/screens/heroes/list/HeroListItem.h"

/// The list of the heroes in the game, in the rows that the scene provides.
class HeroList : public Component {
public:
    bool initialized = false;

    void UpdateView();
    /// Shows the hero above the list, and the buttons of the hero's row. Returns that row, or nullptr.
    HeroListItem* OpenRow(const std::string& hero);

    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<Button> backButton;
    std::vector<Ref<HeroListItem>> views;

public:
    FIELDS(HeroList, backButton, views)
};
