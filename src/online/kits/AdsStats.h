#pragma once

class IAdService;
class IAnalytics;
class IIAPService;
class IStatService;
class NotificationService;

/// The outside services that last as long as the game runs. All are made when the first is asked for. Which
/// form each takes is chosen where the game is put together, in app/AdsStats.cpp.
class AdsStats {
public:
    static void Init() { Creator(); }
    static IStatService& Stat();
    static IAdService& Ad();
    static ::IIAPService* IIAPService();
    static ::NotificationService& NotificationService();
    /// For the real window, again and again while it is in the background.
    static void DeliverNotifications();
    /// The game closes: what it would have shown later is left to the desktop's session.
    static void LeaveNotifications();
    static IAnalytics& HostedAnalytics();
    static IAnalytics& ProductAnalytics();

private:
    struct Services;
    static Services& Creator();
};
