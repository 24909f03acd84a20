#include "meta/notifications/NotificationData.h"

#include <climits>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "settings/balance/DataReader.h"

static int RandomId() {
    return Engine::Random().Range(INT_MIN, INT_MAX);
}

NotificationPayload::NotificationPayload(NotificationAction action) : Id(RandomId()), Action(action) {}

std::optional<NotificationPayload> NotificationPayload::Read(const std::string& text) {
    try {
        if (!text.empty()) return DataReader::Deserialize<NotificationPayload>(text);
    } catch (const std::exception&) {  // the payload wasn't written by this game
    }
    return {};
}

NotificationData::NotificationData(std::string title, std::string description, double deliveryTime, int priority,
                                   std::optional<NotificationPayload> payload)
    : Title(std::move(title)),
      Description(std::move(description)),
      DeliveryTime(deliveryTime),
      Priority(priority),
      id(RandomId()),
      Payload(payload ? DataReader::Serialize(*payload) : "") {}
