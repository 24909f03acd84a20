#include "ui/screens/menu/widgets/NewFriendBubble.h"

#include "core/Runtime.h"
#include "state/heroes/PlayerSettings.h"
#include "ui/screens/heroes/NewFriend.h"

/// Checks twice before it shows the bubble: a tutorial may start as soon as the menu is idle.
Routine NewFriendBubble::Watch() {
    for (;;) {
        co_await Until([this] { return IsFree(); });
        co_await RealSeconds(1);
        auto hero = NewFriend::Next();
        if (hero.empty() || !Runtime::PlayerSettings().CanUpgrade(hero) || !IsFree()) continue;
        bubble->SetText(NewFriend::Announcement(hero));
        bubble->Show();
        co_await Until([this] { return !IsFree(); });
        bubble->Hide();
    }
}
