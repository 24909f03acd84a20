/*
 * Keeps the coins, gems and keys as shared variables and mirrors each into `Currencies`. Changes
 * go to the variable, whose update signal then refreshes the mirror.
 */
#include "state/currencies/CurrencyModule.h"

#include <fmt/format.h>

CurrencyModule::CurrencyModule(std::shared_ptr<FloatVariable> coins, std::shared_ptr<FloatVariable> gems,
                               std::shared_ptr<FloatVariable> keys) {
    counters[CurrencyType::Soft] = std::move(coins);
    counters[CurrencyType::Hard] = std::move(gems);
    counters[CurrencyType::Keys] = std::move(keys);
    for (auto& [type, counter] : counters) {
        // `value` refers to the entry inside `Currencies`, which must stay in place as long as the
        // subscription lives.
        auto follow = [&value = Currencies[type], counter = counter.get()] { value.SetValue(counter->Value()); };
        // Sets the starting value, as the subscription only reports later updates.
        follow();
        disposables += counter->OnUpdate.Subscribe(follow);
    }
}

void CurrencyModule::Spend(const std::string& type, float amount) {
    // Spending the whole balance is allowed: 50 of 50 leaves 0.
    if (!CanSpend(type, amount))
        throw Error(fmt::format("Try to spend ({}) of {}! It's more then you have !", amount, type));
    SetCurrency(type, GetCurrency(type) - amount);
}

FloatVariable* CurrencyModule::GetTarget(const std::string& type) const {
    auto* counter = counters.Find(type);
    return counter ? counter->get() : nullptr;
}
