#pragma once

#include "ui/screens/heroes/list/HeroListItem.h"

/// The list of the heroes in the game, in the rows that the scene provides.
class HeroList : public Component {
public:
    bool initialized = false;

    void UpdateView();
    HeroListItem* RowOf(const std::string& hero) const;  ///< nullptr if the hero isn't listed

    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<Button> backButton;
    std::vector<Ref<HeroListItem>> views;

public:
    FIELDS(HeroList, backButton, views)
};
