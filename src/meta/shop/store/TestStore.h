#pragma once

#include "engine/services/Services.h"

/// The store of a game without one. It takes play money from a purse that is full again each Monday, and otherwise
/// behaves like a real one: it keeps its own books, and delivers a payment at every start until it is confirmed.
class TestStore : public IStore, private RoutineOwner {
public:
    /// How tests spoil it: `EngineLocal<TestStore::Faults>()`.
    struct Faults {
        bool neverReady = false, failsToOpen = false, failsToPay = false;
        float answerSeconds = 0.3f;  ///< from the payment to its delivery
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
    static constexpr int purseCents = 2000;
    static constexpr const char* booksFile = "TestStore.json";

    explicit TestStore(PriceList priceList) : priceList(std::move(priceList)) {}

    void Open(std::vector<std::string> products) override { Run(Opening(std::move(products))); }
    std::optional<Product> Find(const std::string& product) const override;
    void Buy(const std::string& product) override;
    void Confirm(const Purchase&) override;

    /// What the running game's balance names in dollars, it asks in play money.
    static std::optional<Listing> PricesOfBalance(const std::string& product);
    /// As they lie on the disk. Throws when they can't be read.
    static std::vector<Payment> ReadBooks();

private:
    Routine Opening(std::vector<std::string> products);
    Routine Pay(std::string product);
    void WriteBooks(std::vector<Payment>);
    void Deliver(const Payment&);
    int CentsLeft() const;

    PriceList priceList;
    std::vector<std::string> onSale;
    std::vector<Payment> books;
    Disposables sheet;
};
