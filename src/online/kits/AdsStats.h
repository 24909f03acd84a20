#pragma once

class IAdService;
class IAnalytics;
class IIAPService;
class IStatService;
class NotificationService;

/// The external services, which live as long as the game. All are created when the first is asked for; app/AdsStats.cpp
/// chooses their implementations.
class AdsStats {
public:
    static void Init() { Creator(); }
    static IStatService& Stat();
    static IAdService& Ad();
    static ::IIAPService* IIAPService();
    static ::NotificationService& NotificationService();
    /// Shows the notifications that are due. Called repeatedly while the game's window is in the background.
    static void DeliverNotifications();
    /// Called when the game closes: the desktop session will show the scheduled notifications.
    static void LeaveNotifications();
    static IAnalytics& HostedAnalytics();
    static IAnalytics& ProductAnalytics();

private:
    struct Services;
    static Services& Creator();
};
