#pragma once

#include <optional>
#include <string>

#include "engine/data/Type.h"

enum class NotificationAction { None, OpenShopAd, OpenShopFree };
NAMES(NotificationAction, None, OpenShopAd, OpenShopFree)

/// The action that the game performs when the notification is tapped.
struct NotificationPayload {
    NotificationPayload() = default;
    explicit NotificationPayload(NotificationAction);
    /// Nothing for a text that is no payload.
    static std::optional<NotificationPayload> Read(const std::string& text);

    int Id = 0;
    NotificationAction Action = NotificationAction::None;

    FIELDS(NotificationPayload, Id, Action)
};

struct NotificationData {
    NotificationData(std::string title, std::string description, double deliveryTime, int priority,
                     std::optional<NotificationPayload> = {});

    std::string Title, Description;  ///< in the player's language
    double DeliveryTime;             ///< time stamp
    int Priority;                    ///< lower is more important; only one notification a minute is shown
    int id = 0;                      ///< the device's id for it, once scheduled
    std::string Payload;
};
