#pragma once

#include "engine/services/Services.h"

/// A store for testing. The player pays with play money, and gets new money each Monday. Otherwise it works like a real
/// store: it saves the payments itself, and delivers each one again at every start until it is confirmed.
class TestStore : public IStore, private RoutineOwner {
public:
    /// Errors that tests can simulate by `EngineLocal<TestStore::Faults>()`.
    struct Faults {
        bool neverReady = false, failsToOpen = false, failsToPay = false;
        float answerSeconds = 0.3f;  ///< time between the payment and the delivery
    };
    struct Listing {
        std::string title;
        int cents = 0;
    };
    struct Payment {
        std::string transaction, product;
        int cents = 0;
        std::int64_t time = 0;
        bool isConfirmed = false;
        FIELDS(Payment, transaction, product, cents, time, isConfirmed)
    };
    using PriceList = std::function<std::optional<Listing>(const std::string& product)>;
    static constexpr int weeklyCents = 2000;
    static constexpr const char* paymentsFile = "TestStore.json";

    explicit TestStore(PriceList priceList) : priceList(std::move(priceList)) {}

    void Open(std::vector<std::string> products) override { Run(Opening(std::move(products))); }
    std::optional<Product> Find(const std::string& product) const override;
    void Buy(const std::string& product) override;
    void Confirm(const Purchase&) override;

    /// The prices in the balance of the running game. They are in dollars, and used as play money.
    static std::optional<Listing> PricesOfBalance(const std::string& product);
    /// Reads the saved payments. Throws if they can't be read.
    static std::vector<Payment> ReadPayments();

private:
    Routine Opening(std::vector<std::string> products);
    Routine Pay(std::string product);
    void WritePayments(std::vector<Payment>);
    void Deliver(const Payment&);
    int CentsLeft() const;

    PriceList priceList;
    std::vector<std::string> onSale;
    std::vector<Payment> allPayments;
    Disposables sheet;
};
