#pragma once

#include "engine/world/Object.h"

class TabButton;

/// Shows the badge on the heroes' tab while the player can unlock a hero or pay for a hero's next rank.
class HeroTabButtonNotificationController : public Component {
public:
    static bool ShouldDrawBadgeForHero(const std::string& hero);
    void UpdateHeroNotificationsCount();

    void OnCreate() override;
    void OnStart() override { UpdateHeroNotificationsCount(); }
    void OnEnable() override;
    void OnDisable() override { whileEnabled.Dispose(); }

    FIELDS(HeroTabButtonNotificationController)

private:
    Ref<TabButton> tab;
    Disposables whileEnabled;
};
