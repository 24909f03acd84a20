#pragma once

#include <optional>
#include <string>

#include "engine/data/Type.h"

enum class NotificationAction { None, OpenShopAd, OpenShopFree };
NAMES(NotificationAction, None, OpenShopAd, OpenShopFree)

/// What the game does when the player taps the notification.
struct NotificationPayload {
    NotificationPayload() = default;
    explicit NotificationPayload(NotificationAction);
    /// Returns nothing if the text isn't a payload.
    static std::optional<NotificationPayload> Read(const std::string& text);

    int Id = 0;
    NotificationAction Action = NotificationAction::None;

    FIELDS(NotificationPayload, Id, Action)
};

struct NotificationData {
    NotificationData(std::string title, std::string description, double deliveryTime, int priority,
                     std::optional<NotificationPayload> = {});

    std::string Title, Description;  ///< in the player's language
    double DeliveryTime;             ///< time stamp at which it is shown
    /// The lower, the more important. If several notifications are due in the same minute,
    /// only the most important is shown.
    int Priority;
    int id;  ///< a random number until the notification is scheduled, then the id that the device has assigned to it
    std::string Payload;
};
