/*
 * Feeds arbitrary input to the readers of server answers, store records and notifications.
 * Combined() joins the small readers into two targets, and keeps a list of examples for each.
 */
#include "fuzz/Fuzz.h"
#include "meta/notifications/NotificationData.h"
#include "meta/shop/store/StorePurchases.h"
#include "meta/shop/store/StoreReceipt.h"
#include "meta/shop/store/TestStore.h"
#include "online/account/FirebaseAccount.h"
#include "online/account/HttpAccounts.h"
#include "online/backend/LeaderboardApi.h"
#include "online/backend/ProfileApi.h"
#include "online/time/TimeServer.h"

static void ReadTime(const std::string& bytes) {
    ReadServerTime({reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()});
}

/// Combines several small readers in one target. Each of them reads every input; the target throws if all of them have
/// failed.
static FuzzTarget Combined(std::string name, const std::vector<FuzzTarget>& readers) {
    // The lambda holds its own copy of the readers, because it outlives the list that was passed
    // in.
    FuzzTarget all{std::move(name), {}, [readers](const std::string& text) {
                       std::size_t refusals = 0;
                       for (auto& reader : readers) try {
                               reader.read(text);
                           } catch (const std::exception&) {
                               // Only the last refusal is passed on: with seven readers, six may
                               // throw unnoticed and the seventh exception leaves the target. So
                               // an input counts as valid once a single reader accepts it.
                               if (++refusals == readers.size()) throw;
                           }
                   }};
    for (auto& reader : readers) {
        // Each example goes to its own reader here, because the combined target would hide a
        // refusal if another reader accepted the text. An exception leaves OnlineTargets(), which
        // runs at every start, whichever target is chosen.
        for (auto& seed : reader.seeds) reader.read(seed);
        all.seeds.insert(all.seeds.end(), reader.seeds.begin(), reader.seeds.end());
    }
    return all;
}

static std::vector<FuzzTarget> ServerAnswers() {
    // A fragment without braces, to be put into larger objects. It covers two notations of time:
    // the end, 01:00:00.250 at +01:00, is 00:00:00.250 in UTC, so the week lasts seven days and a
    // quarter of a second.
    std::string week = R"("start_at":"2027-01-11T00:00:00Z","finish_at":"2027-01-18T01:00:00.250+01:00")";
    return {
        {"session", {R"({"id":"7f","name":"Ann","session":"c0ffee"})"}, HttpAccounts::ReadSession},
        {"private state", {DataReader::Serialize(PrivateUserState())}, ReadRecord<PrivateUserState>},
        {"profile", {R"({"id":"7f","public_name":"Ann","league":2})"}, ProfileApi::ReadProfile},
        {"leaderboard",
         {R"({"items":[{"score":9,"position":1,"public_name":"Ann","is_you":true,"loot":"a"}],)" + week + "}"},
         LeaderboardApi::ReadLeaderboard},
        {"loot",
         {R"([{"id":3,"loot":"a","position":1,"score":9,"league_change_to":1,)" + week + "}]"},
         LeaderboardApi::ReadLoot},
        {"win count", {"12"}, LeaderboardApi::ReadWinCount},
        {"time", {std::string(48, '\x1c')}, ReadTime},
    };
}

static std::vector<FuzzTarget> StoreRecords() {
    using Books = std::vector<TestStore::Payment>;
    using Purchases = std::vector<StorePurchases::Purchase>;
    // The payload is JSON that holds JSON as a string, and the receipt below wraps it as a string
    // once more. So the example gives the fuzzer text that is escaped twice.
    auto payload = DataReader::Serialize(GooglePlayPayload{R"({"productId":"gems0"})", "c0ffee"});
    return {
        {"receipt", {DataReader::Serialize(StoreReceiptModel{"TestStore", "test-1", payload})}, SignatureIn},
        {"books", {DataReader::Serialize(Books{{"test-1", "gems0", 99, 1'800'000'000, true}})}, ReadRecord<Books>},
        {"purchases",
         {DataReader::Serialize(Purchases{{.transaction = "test-1", .product = "gems0"}})},
         ReadRecord<Purchases>},
    };
}

std::vector<FuzzTarget> OnlineTargets() {
    auto payload = DataReader::Serialize(NotificationPayload(NotificationAction::OpenShopFree));
    return {Combined("server-answers", ServerAnswers()),
            Combined("receipts", StoreRecords()),
            {"notification", {payload}, NotificationPayload::Read}};
}
