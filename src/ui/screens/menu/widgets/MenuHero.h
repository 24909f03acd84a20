#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

/// Shows the selected hero in the Image of its object: on the menu's planet, and on the tab of the heroes.
class MenuHero : public Component {
public:
    void OnCreate() override;
    void OnEnable() override { Show(); }

private:
    void Show();

    bool onlyHead = false;

public:
    FIELDS(MenuHero, onlyHead)
};
