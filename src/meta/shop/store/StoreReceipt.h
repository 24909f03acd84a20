#pragma once

#include "engine/data/Type.h"

/// A store's receipt is this record in JSON format. Its `Payload` contains another record, also as JSON.
struct StoreReceiptModel {
    std::string Store, TransactionID, Payload;
    FIELDS(StoreReceiptModel, Store, TransactionID, Payload)
};

struct GooglePlayPayload {
    std::string json, signature;
    FIELDS(GooglePlayPayload, json, signature)
};

/// A product of the store. Nothing in the game uses it, because each item of the shop names its own product.
struct IAPElement {
    std::string id;
    bool isConsumable = false;
};

/// The signature in a receipt. If it can't be read, logs an error and returns an empty string.
std::string SignatureIn(const std::string& receipt);
