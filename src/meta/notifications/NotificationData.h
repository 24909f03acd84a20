#pragma once

#include <optional>
#include <string>

#include "engine/data/Type.h"

enum class NotificationAction { None, OpenShopAd, OpenShopFree };
NAMES(NotificationAction, None, OpenShopAd, OpenShopFree)

/// What a notification asks of the game when it is tapped.
struct NotificationPayload {
    NotificationPayload() = default;
    explicit NotificationPayload(NotificationAction);
    /// Nothing for a text that is none.
    static std::optional<NotificationPayload> Read(const std::string& text);

    int Id = 0;
    NotificationAction Action = NotificationAction::None;

    FIELDS(NotificationPayload, Id, Action)
};

struct NotificationData {
    NotificationData(std::string title, std::string description, double deliveryTime, int priority,
                     std::optional<NotificationPayload> = {});

    std::string Title, Description;  ///< in the player's language
    double DeliveryTime;             ///< a stamp
    int Priority;                    ///< of those in one minute, the lowest is shown
    int id = 0;                      ///< the device's, once it is scheduled
    std::string Payload;
};
