/*
 * Runs the shop's modules in a test engine with a wall clock that the test sets, so that a test
 * can sell, let hours pass and kill the game. Open goes through Boot, the balance and Run; a test
 * that must change the engine before the modules start calls these steps itself, in the same
 * order. The device, the time and the balance outlive each engine, which is how Restart finds the
 * last save again.
 */
#pragma once

#include "engine/base/Time.h"
#include "engine/script/Script.h"
#include "meta/shop/ShopRig.h"
#include "state/currencies/ResourceSettings.h"
#include "support/PlayersDevice.h"
#include "support/Reports.h"
#include "support/TestEngine.h"

/// The shop with items that the test defines, with the test ad and the test store. The game starts on a Friday at 8:00.
class ShopGame : public testing::Test {
protected:
    ~ShopGame() override {
        // The engine goes first, then the options, so that the next test doesn't start with this
        // device.
        test.reset();
        StartOptions::SetCurrent({});
    }

    void Open(std::string_view items, const std::function<void(EconomyBalanceData&)>& change = {}) {
        Boot();
        balance = BalanceWith(items, change);
        Run();
    }
    /// Starts the game again as if it had been killed: nothing is saved before.
    void Restart(double hoursLater = 0) {
        // The time is read before Boot, which hands it to the new engine. 72 hours add 259'200'000
        // ms.
        now = TimeUtils::Now() + std::int64_t(hoursLater * 3'600'000);
        Boot();
        Run();
    }
    void Boot() {
        // Without this, the assignment below would build the second engine while the first still
        // lives.
        test.reset();
        auto options = device.Options();
        options.engine.wallClock = now;
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
    }
    void Run() {
        StartModules(balance);
        test->Frames(5);
    }
    void Pass(double hours) {
        Engine::Time().SetWallClock(TimeUtils::Now() + std::int64_t(hours * 3'600'000));
        test->Frames(5);
    }
    void Play(std::string_view script) { Script(script, "script").Run(test->engine); }

    static ShopItemModelBase& Item(const std::string& id) { return *Shop().FindItem(id); }
    static ShopData& Saved() { return *Runtime::PlayerState().shopData; }
    static ResourcesData& Has() { return *Runtime::PlayerState().resources; }
    static void Own(int coins, int gems) {
        Runtime::ResourceSettings().coins->SetValue(float(coins));
        Runtime::ResourceSettings().gems->SetValue(float(gems));
    }
    static std::vector<std::string> OnOffer() {
        std::vector<std::string> ids;
        for (auto& item : Shop().GetShopItems())
            if (item->AvailableModel.exist.Value()) ids.push_back(item->id);
        return ids;
    }
    static std::vector<Value> Reported(const char* event) {
        auto all = Reports();
        std::erase_if(all, [&](auto& report) { return report["event"] != event; });
        return all;
    }

    /// Buys an item, and plays the script `then` while it waits for the result.
    PurchaseResult Buy(const std::string& id, std::string_view then = "") {
        // Shared with the callback, which then has a place to write even if it answers after this
        // method has returned.
        auto answers = std::make_shared<std::vector<PurchaseResult>>();
        Shop().PurchaseIntent(id, [answers](auto& result) { answers->push_back(result); });
        Play(then);
        EXPECT_EQ(answers->size(), 1u) << id;
        // Without an answer the test has already failed, and the caller gets a purchase that
        // didn't succeed.
        return answers->empty() ? PurchaseResult{false, false} : answers->back();
    }
    static constexpr const char* watch = "wait 3.4";
    static constexpr const char* pay = "wait 0.4\ntap TestStoreSheet/Buy\nwait 0.5";

    PlayersDevice device;
    std::int64_t now = 1'800'000'000'000;
    std::string balance;
    std::unique_ptr<TestEngine> test;
};
