#pragma once

#include "tutorial/MenuAtRest.h"
#include "ui/widgets/popovers/Popover.h"

/// A speech bubble at the heroes' tab that says who can join the player. It shows on the world's page while the menu is
/// idle, until the hero has joined.
class NewFriendBubble : public Component {
public:
    void OnStart() override { Run(Watch()); }

private:
    Routine Watch();
    bool IsFree() const { return worldPage->IsActive() && menu->IsAtRest(); }

    Ref<Popover> bubble;
    Ref<Object> worldPage;
    Ref<MenuAtRest> menu;

public:
    FIELDS(NewFriendBubble, bubble, worldPage, menu)
};
