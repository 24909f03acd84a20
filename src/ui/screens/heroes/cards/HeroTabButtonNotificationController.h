#pragma once

#include "engine/world/Object.h"

class TabButton;

/// The heroes' tab wears its badge while one of them can rise in rank.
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
