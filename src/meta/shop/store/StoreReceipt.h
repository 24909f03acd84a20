#pragma once

#include "engine/data/Type.h"

/// A receipt is this record as JSON; its payload is the next record as JSON.
struct StoreReceiptModel {
    std::string Store, TransactionID, Payload;
    FIELDS(StoreReceiptModel, Store, TransactionID, Payload)
};

struct GooglePlayPayload {
    std::string json, signature;
    FIELDS(GooglePlayPayload, json, signature)
};

/// The signature in a receipt; empty, with an error in the log, when it can't be read.
std::string SignatureIn(const std::string& receipt);
