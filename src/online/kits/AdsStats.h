#pragma once

class IAdService;
class IAnalytics;
class IIAPService;
class IStatService;
class NotificationService;

/// Gives access to the external services, which exist as long as the game. The first call creates all of them.
/// AdsStats.cpp in app/ chooses the implementations.
class AdsStats {
public:
    static void Init() { Creator(); }
    static IStatService& Stat();
    static IAdService& Ad();
    static ::IIAPService* IIAPService();
    static ::NotificationService& NotificationService();
    /// Shows all notifications that are due. Called again and again while the game's window is in the background.
    static void DeliverNotifications();
    /// Called when the game closes. The desktop takes over the scheduled notifications, to show them while the game is
    /// closed.
    static void LeaveNotifications();
    static IAnalytics& HostedAnalytics();
    static IAnalytics& ProductAnalytics();

private:
    struct Services;
    static Services& Creator();
};
