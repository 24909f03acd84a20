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

/// Empty, and an error in the log, for a receipt that can't be read.
std::string SignatureIn(const std::string& receipt);
