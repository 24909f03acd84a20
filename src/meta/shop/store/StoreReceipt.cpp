#include "meta/shop/store/StoreReceipt.h"

#include "engine/base/Log.h"
#include "settings/balance/DataReader.h"

std::string SignatureIn(const std::string& receipt) try {
    auto payload = DataReader::Deserialize<StoreReceiptModel>(receipt).Payload;
    return DataReader::Deserialize<GooglePlayPayload>(payload).signature;
} catch (...) {
    // Without the message of the parser, because that could contain parts of the receipt.
    Log::Error("a receipt of the store can't be read");
    return "";
}
