#pragma once

#include <memory>

#include "core/events/ReactiveProperty.h"
#include "core/variables/FloatVariable.h"
#include "engine/data/OrderedMap.h"

struct CurrencyType {
    static constexpr const char* Soft = "Soft";  ///< coins
    static constexpr const char* Hard = "Hard";  ///< gems
    static constexpr const char* Keys = "Keys";
};

/// Pays prices and receives rewards, in a currency given by its name. An unknown name throws.
class CurrencyModule {
public:
    CurrencyModule(std::shared_ptr<FloatVariable> coins, std::shared_ptr<FloatVariable> gems,
                   std::shared_ptr<FloatVariable> keys);

    /// The player's amount of each currency, for code that subscribes to its changes.
    OrderedMap<std::string, ReactiveProperty<float>> Currencies;

    /// The variable that holds a currency; nullptr for an unknown name.
    FloatVariable* GetTarget(const std::string& type) const;
    float GetCurrency(const std::string& type) const { return counters.At(type)->Value(); }
    void SetCurrency(const std::string& type, float value) { counters.At(type)->SetValue(value); }
    void Receive(const std::string& type, float amount) { SetCurrency(type, GetCurrency(type) + amount); }
    bool CanSpend(const std::string& type, double amount) const { return GetCurrency(type) >= amount; }
    /// Throws if the player has less, and then takes nothing.
    void Spend(const std::string& type, float amount);

private:
    OrderedMap<std::string, std::shared_ptr<FloatVariable>> counters;
    Disposables disposables;
};
