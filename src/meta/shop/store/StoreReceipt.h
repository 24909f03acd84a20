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

/// A product of the store. Nothing reads such a list of products, since the shop's items name theirs.
struct IAPElement {
    std::string id;
    bool isConsumable = false;
};

/// The signature in a receipt. If it can't be read, logs an error and returns an empty string.
std::string SignatureIn(const std::string& receipt);
