#pragma once

#include "engine/data/Type.h"

/// A receipt is the JSON of this, and its payload the JSON of the next.
struct StoreReceiptModel {
    std::string Store, TransactionID, Payload;
    FIELDS(StoreReceiptModel, Store, TransactionID, Payload)
};

struct GooglePlayPayload {
    std::string json, signature;
    FIELDS(GooglePlayPayload, json, signature)
};
