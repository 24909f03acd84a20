#pragma once

#include "ui/screens/heroes/list/HeroListItem.h"

/// The list of the heroes in the game, in the rows that the scene provides.
class HeroList : public Component {
public:
    bool initialized = false;

    void UpdateView();
    /// Opens the row of the first locked hero for whom the player has enough parts. A tutorial calls it.
    void ShowWhoCanJoin();

    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<Button> backButton;
    std::vector<Ref<HeroListItem>> views;

public:
    FIELDS(HeroList, backButton, views)
    CALLS(ShowWhoCanJoin)
};
