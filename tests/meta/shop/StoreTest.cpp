/*
 * Follows a payment from the tap in the store's sheet to the granted reward, the save and the
 * confirmation, and breaks that path at each step. The rule behind most checks is that a payment
 * is confirmed only once its reward is on the disk, because an unconfirmed one can be delivered
 * again at the next start. Tests with a development server add a second device whose state must be
 * joined with the purchase. The last test leaves the game out and drives the service with signals
 * raised by hand.
 */
#include "engine/EngineLocal.h"
#include "meta/shop/ShopGame.h"
#include "meta/shop/store/IAPService.h"
#include "meta/shop/store/TestStore.h"
#include "online/SignInAt.h"
#include "online/kits/AdsStats.h"
#include "online/sync/PlayerStateProvider.h"
#include "online/sync/SyncDataMerger.h"
#include "support/DevelopmentServer.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;

namespace {

// The offer costs 4.99 at a discount of 0.5, so its price before that is 4.99 / (1 - 0.5) = 9.98.
// It is available for an hour, and is the item that a later start no longer shows. The pack has no
// such limit and grants nothing, which suits tests that only spend money.
constexpr const char* storeItems = R"(
- id: offer
  type: Special
  specialOfferType: Unique
  price: {fiat: true, fiatId: bag, defaultFiatCost: $4.99, fiatDiscountFraction: 0.5}
  availability: {availableDuration: 3600}
  reward: {gems: {amountFrom: 100, amountTo: 100}}
- {id: pack, type: Gems, category: Gems, price: {fiat: true, fiatId: pack, defaultFiatCost: $12}, reward: {}})";

class Store : public ShopGame {
protected:
    // This is also true when there are no payments at all, so it proves something only after a
    // purchase.
    static bool IsAllConfirmed() {
        return std::ranges::all_of(TestStore::ReadPayments(), &TestStore::Payment::isConfirmed);
    }
    // With nothing owned, the gems counted later are exactly those of the rewards. The save
    // matters because a restart reads only what is on the disk.
    void OpenPoor() {
        Open(storeItems);
        Own(0, 0);
        GameServices::SaveState();
    }
};

/// A store without products. The test raises its signals.
struct HandStore : IStore {
    // Counts the calls, to show that a service initialized twice opens its store once.
    void Open(std::vector<std::string>) override { ++openings; }
    std::optional<Product> Find(const std::string&) const override { return {}; }
    void Buy(const std::string&) override {}
    void Confirm(const Purchase& purchase) override { confirmed.push_back(purchase.transaction); }

    int openings = 0;
    std::vector<std::string> confirmed;
};

}  // namespace

// The offer and one pack cost 4.99 + 12 = 16.99, which the purse can pay. A second pack would make
// 28.99 and is declined. 72 hours after Friday it is Monday, and the purse pays again.
TEST_F(Store, SellsForPlayMoneyUntilThePurseIsEmpty) {
    OpenPoor();
    EXPECT_EQ(Item("offer").PriceModel.price.Value(), "Test 4.99");
    EXPECT_EQ(Item("offer").PriceModel.PriceBeforeDiscount, "9.98");
    EXPECT_EQ(Buy("offer", "wait 0.4\ntap TestStoreSheet/Cancel").message, "Purchase was not successful");
    EXPECT_FALSE(Runtime::PlayerState().economyData->isPayingUser);

    EXPECT_EQ(Buy("offer", pay).granted.hardAmount, 100);
    // Reads the file rather than the running state, so it shows that the purchase was saved
    // without a call to SaveState.
    EXPECT_TRUE(LoadPlayerState().economyData->isPayingUser);
    EXPECT_TRUE(IsAllConfirmed());
    // XTS is the currency code that ISO 4217 reserves for tests, so play money can't be counted as
    // real income.
    EXPECT_THAT(WriteJson(Reported("purchase_complete").at(0)), HasSubstr("XTS"));
    EXPECT_TRUE(Buy("pack", pay).finallyPurchased);
    EXPECT_FALSE(Buy("pack", pay).isSuccessful);
    EXPECT_THAT(test->TakeErrors(), ElementsAre("Purchase failed for pack: PaymentDeclined"));
    Restart(3 * 24);
    EXPECT_TRUE(Buy("pack", pay).finallyPurchased) << "on Monday";
}

TEST_F(Store, ThatNeverOpensSellsNothing) {
    Boot();
    // The faults belong to one engine, so they are set after Boot has made it, and before Run
    // starts the modules that open the store.
    EngineLocal<TestStore::Faults>().neverReady = true;
    balance = BalanceWith(storeItems);
    Run();
    // Without a product from the store, the item shows the default price of the balance.
    EXPECT_EQ(Item("offer").PriceModel.price.Value(), "$4.99");
    EXPECT_EQ(Buy("offer").message, "No internet");
}

// Copies the device's folder at four moments: paid, granted, saved and confirmed. Then it starts
// the game from each copy, and each must end with the reward granted once and the payment
// confirmed.
TEST_F(Store, GrantsAPaymentOnceWhereverTheGameIsKilled) {
    namespace fs = std::filesystem;
    OpenPoor();
    // A list never moves its elements, so the reference from emplace_back stays good while more
    // copies are added.
    std::list<Folder> disks;  // copies of the device's folder after each step
    auto killHere = [&] { fs::copy(device.path, disks.emplace_back().path, fs::copy_options::recursive); };
    Shop().OnAnyPurchase.Subscribe(killHere);  // the reward was granted, but not saved
    // The reward was saved, but the payment not confirmed.
    AdsStats::IIAPService()->SubscribeOnBuy([&](auto&) { killHere(); });
    Shop().PurchaseIntent("offer", {});
    // The script ends right after the tap, so the copy below is taken before the answer that comes
    // during the next wait.
    Play("wait 0.4\ntap TestStoreSheet/Buy");
    killHere();  // the player has paid
    Play("wait 0.5");
    killHere();  // the payment was confirmed
    ASSERT_THAT(disks, SizeIs(4));

    for (int step = 0; auto& disk : disks) {
        SCOPED_TRACE(++step);
        now = TimeUtils::Now() + 7'200'000;  // two hours later, the offer has ended
        // The engine has to stop before its folder is replaced, or it could still write into the
        // new one.
        test.reset();
        fs::remove_all(device.path);
        fs::copy(disk.path, device.path, fs::copy_options::recursive);
        Boot();
        Run();
        // A second start shows that the first one saved what it recovered: a reward granted anew
        // each time would give 200 gems.
        Restart();
        EXPECT_THAT(OnOffer(), ElementsAre("pack"));
        EXPECT_EQ(Has().gems, 100);
        EXPECT_TRUE(IsAllConfirmed());
    }
}

TEST_F(Store, KeepsWhatAFullDiskOrAnotherBalanceCantTake) {
    OpenPoor();
    auto inTheWay = device.path / "preferences/PlayerState~";
    // A folder that has the name of the file PlayerState~ makes the save fail, as a full disk
    // would. The player still gets his reward in the running game, but the payment stays
    // unconfirmed.
    std::filesystem::create_directory(inTheWay);
    EXPECT_TRUE(Buy("offer", pay).finallyPurchased);
    EXPECT_FALSE(IsAllConfirmed());
    EXPECT_THAT(test->TakeErrors(), Contains(HasSubstr("isn't saved")));
    std::filesystem::remove(inTheWay);

    auto whole = balance;
    Boot();
    // An empty list replaces the items by none, whereas an empty text would keep those of the
    // game. The paid product is then unknown, and its payment has to wait.
    balance = BalanceWith("[]");
    Run();
    EXPECT_THAT(test->TakeErrors(), Contains(HasSubstr("doesn't know the product \"bag\"")));
    EXPECT_FALSE(IsAllConfirmed());
    // The first grant never reached the disk, so after this start the player hasn't paid yet as
    // far as his state knows.
    EXPECT_FALSE(Runtime::PlayerState().economyData->isPayingUser);

    // The product is known again, so the waiting payment is granted now: 100 gems, not 200.
    balance = whole;
    Restart();
    EXPECT_EQ(Has().gems, 100);
    EXPECT_TRUE(IsAllConfirmed());
}

// The other device leaves 7 gems and a newer time stamp on the server while this one sells 100.
// Both the save and the server's copy must end at 107, so neither side may simply overwrite the
// other.
TEST_F(Store, APurchaseOutlivesTheNewerStateOfAnotherDevice) {
    Folder served;
    DevelopmentServer development(served.path);
    Boot();
    RegisterGame(Engine::Types());
    auto options = StartOptions::Current();
    SignInAt(development.server.Address(), *test);
    options.server = development.server.Address();
    // The server and the user are in place before Run, so the modules start with both.
    StartOptions::SetCurrent(options);
    balance = BalanceWith(storeItems);
    Run();
    Own(0, 0);
    GameServices::SaveState();
    test->Seconds(1);

    auto copy = FirebaseAccount::userDatabaseRef;
    PlayerState other = Runtime::PlayerState();
    other.resources->gems = 7;
    other.miscData.stateTimeStamp = TimeUtils::Now();
    Value::Map changes{{"resources", DataReader::Write(*other.resources)},
                       {"miscData", DataReader::Write(other.miscData)}};
    Finish(copy.database->Update(copy.path, changes), *test);
    std::size_t remembered = 0;
    // Counts at the moment of the replacement, when the purchase must still be remembered: it is
    // what adds the 100 gems to the newer state.
    Runtime::PlayerStateProvider().OnReplaced.Subscribe([&] { remembered = StorePurchases().OfUser().size(); });
    Buy("offer", pay);
    test->Seconds(1);
    EXPECT_EQ(remembered, 1u);
    EXPECT_EQ(LoadPlayerState().resources->gems, 107);
    EXPECT_EQ(DataReader::Deserialize<PlayerState>(Finish(copy.database->Read(copy.path), *test).json).resources->gems,
              107);

    Runtime::PlayerStateProvider().Replace(other);
    EXPECT_EQ(Has().gems, 107) << "it joins a state that the player puts back";
    test->Seconds(1);

    GameServices::SaveState();
    // The next steps need a sync that is already running. A purchase remembered after its start
    // isn't part of what it sent, so the end of that sync mustn't forget it.
    ASSERT_TRUE(Runtime::PlayerStateProvider().DataSyncModule.IsSyncing());
    StorePurchases late;
    late.Remember({.transaction = "late", .product = "bag"});
    late.OnSynced();
    auto user = std::exchange(FirebaseAccount::userId, "somebody else");
    EXPECT_THAT(late.OfUser(), SizeIs(1)) << "that sync was under way already, so his copy lacks this purchase alone";
    FirebaseAccount::userId = user;
    EXPECT_THAT(Reported("purchase_complete"), SizeIs(1));
    // The server is a local variable and would be gone before the fixture's engine, which still
    // talks to it. The engine therefore stops here.
    test.reset();
}

TEST_F(Store, APurchaseIsThereOnceOnBothDevicesWhereverTheLineBreaks) {
    Folder served;
    DevelopmentServer development(served.path);
    Boot();
    RegisterGame(Engine::Types());
    auto options = StartOptions::Current();
    SignInAt(development.server.Address(), *test);
    options.server = development.server.Address();
    StartOptions::SetCurrent(options);
    balance = BalanceWith(R"([{id: bag, type: Gems, category: Gems, price: {fiat: true, fiatId: bag,
        defaultFiatCost: $0.50}, reward: {gems: {amountFrom: 80, amountTo: 80}}}])");
    Run();
    Own(0, 0);
    GameServices::SaveState();
    test->Seconds(1);

    PlayerState there;
    there.Migration(nullptr, nullptr);
    // The second device is only a state and its sync module in the same process. What it receives
    // is merged into its own state.
    DataSyncModule tablet(there, [&](const PlayerState& newer) { SyncDataMerger::Merge(there, newer); });
    constexpr int places = 12, bytes = 6000;
    for (int place = 1; place <= places; ++place) {
        SCOPED_TRACE(place);
        // The line breaks after 500 bytes at the first place, after 1000 at the second, and after
        // 6000 at the last, so that it is cut at different points of the exchange.
        development.server.BreakLineAfter(std::size_t(bytes * place / places));
        EXPECT_TRUE(Buy("bag", pay).finallyPurchased);
        development.server.BreakLineAfter(TestServer::wholeLine);
        // The tablet syncs twice, with time between, so that it also gets what this device could
        // send only after the line was whole again.
        tablet.SyncSchedule();
        test->Seconds(2);
        tablet.SyncSchedule();
        test->Seconds(1);
        // After the third place both must have 240 gems. Fewer would mean a lost purchase, more
        // one that was granted twice.
        EXPECT_EQ(Has().gems, 80 * place);
        EXPECT_EQ(there.resources->gems, 80 * place);
    }
    test.reset();
}

TEST(StoreService, AnswersOnlyThePurchaseThatWaits) {
    TestEngine test;
    auto store = std::make_shared<HandStore>();
    IAPService service(store);
    for (int i = 0; i < 2; ++i)
        service.Init(
            [](auto&, auto&) {
                return StoreDelivery{StoreDelivery::Granted, true};
            },
            [](auto&) {}, [](auto&) {}, {});
    EXPECT_EQ(store->openings, 1);
    store->opened.Raise();
    // The payload is a text that itself contains JSON, hence the escaped quotes. The service has
    // to parse twice to reach the signature.
    std::string signature, receipt = R"({"Payload": "{\"signature\": \"signed\"}"})";
    service.SubscribeOnBuy([&](auto& purchase) { signature = purchase.Signature; });

    std::vector<bool> answers;
    auto hear = [&](bool answer) { answers.push_back(answer); };
    service.Purchase("a", "", [&](bool answer) {
        // The answer is noted before the error, which the service must catch and report: the
        // purchase of "b" further down still has to work.
        hear(answer);
        throw Error("broken");
    });
    service.Purchase("b", "", hear);
    EXPECT_THAT(answers, ElementsAre(false)) << "one at a time";
    // Neither a delivery of an older purchase nor a failure of another product may answer the
    // purchase of "a", which is still waiting.
    store->purchased.Raise({"old", "1", receipt});
    store->failed.Raise("other", IStore::userCancelled);
    EXPECT_THAT(answers, SizeIs(1));
    store->purchased.Raise({"a", "2", receipt});
    EXPECT_THAT(test.TakeErrors(), ElementsAre(HasSubstr("broken")));

    service.Purchase("b", "", hear);
    store->purchased.Raise({"b", "3", receipt});
    service.RestorePurchases(hear);
    // In order: "b" refused while "a" waits, "a" bought, "b" bought, and nothing restored.
    EXPECT_THAT(answers, ElementsAre(false, true, true, false));
    // Payment "1" is confirmed too, although nobody was waiting for it.
    EXPECT_THAT(store->confirmed, ElementsAre("1", "2", "3"));
    EXPECT_EQ(signature, "signed");
}
