/*
 * Moves amounts through a CurrencyModule built on three shared counters, and checks what a
 * subscriber hears and what is refused. CurrencyConverter is checked apart from it, by fixed
 * prices in gems.
 */
#include "state/currencies/CurrencyConverter.h"
#include "state/currencies/CurrencyModule.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

TEST(Currencies, ArePaidReceivedAndWatched) {
    auto coins = std::make_shared<FloatVariable>(), gems = std::make_shared<FloatVariable>(),
         keys = std::make_shared<FloatVariable>();
    gems->SetValue(5);
    CurrencyModule currencies(coins, gems, keys);
    // Ends as 5, 8, 0, one entry for each value the counter had. So receiving 0 repeats no 5, and
    // the refused payment of 9 adds nothing.
    std::vector<float> seen;
    currencies.Currencies.At(CurrencyType::Hard).Subscribe([&](float now) { seen.push_back(now); }, true);

    currencies.Receive(CurrencyType::Hard, 0);
    gems->SetValue(8);
    EXPECT_EQ(FailureOf([&] { currencies.Spend(CurrencyType::Hard, 9); }),
              "Try to spend (9) of Hard! It's more then you have !");
    currencies.Spend(CurrencyType::Hard, 8);
    EXPECT_THAT(seen, ElementsAre(5, 8, 0));
    // For an unknown name GetCurrency throws, while GetTarget returns null.
    EXPECT_NE(FailureOf([&] { currencies.GetCurrency("Shells"); }), "nothing failed");
    EXPECT_EQ(currencies.GetTarget(CurrencyType::Keys), keys.get());
    EXPECT_EQ(currencies.GetTarget("Shells"), nullptr);
}

TEST(Currencies, HaveAValueInGems) {
    EXPECT_EQ(CurrencyConverter::CoinsToGems(99), 3);
    EXPECT_EQ(CurrencyConverter::PiecesToGems(17), 40);
    EXPECT_EQ(CurrencyConverter::EnergyToGems(3), 7);
    EXPECT_EQ(CurrencyConverter::ChestsToGems("SimpleX10"), 7500);
    EXPECT_EQ(CurrencyConverter::ChestsToGems(std::vector<std::string>{"SimpleX10", "SimpleX10"}), 15000);
}
