#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <sys/prctl.h>
#include <sys/wait.h>

#include <random>

#include "engine/world/Scenes.h"
#include "measure/Kills.h"
#include "measure/QuietLog.h"
#include "meta/shop/ShopRig.h"
#include "meta/shop/store/TestStore.h"
#include "meta/shop/store/TestStoreSheet.h"
#include "support/PlayersDevice.h"

namespace {

/// The game's modules without its scenes, with an open shop.
struct BenchShop {
    BenchShop(const StartOptions& options, std::string_view items)
        : engine((StartOptions::SetCurrent(options), options.engine)) {
        StartModules(BalanceWith(items));
        for (int i = 0; i < 5; ++i) engine.Frame(1 / 60.f);
    }
    QuietLog quiet;
    Engine engine;
};

// One shop item for each way to pay. Their limits are never reached, but the shop only counts purchases of limited
// items.
constexpr const char* fiveItems = R"(
- {id: free, category: Chests, availability: &counted {canBuyCount: 999999}, reward: {coins: {amountFrom: 101, amountTo: 101}}}
- {id: cinema0, category: Chests, availability: *counted, price: {adv: true}, reward: {gems: {amountFrom: 13, amountTo: 13}}}
- {id: money, category: Chests, availability: *counted, price: {fiat: true, fiatId: money, defaultFiatCost: $0.01},
   reward: {gems: {amountFrom: 1000, amountTo: 1000}, gears: [{id: IronRing}]}}
- {id: coins, category: Chests, availability: *counted, price: {coins: 37}, reward: {gems: {amountFrom: 3, amountTo: 3}}}
- {id: gems, category: Chests, availability: *counted, price: {gems: 7}, reward: {coins: {amountFrom: 59, amountTo: 59}}})";

[[noreturn]] void BuyForEver(const StartOptions& options, int started) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    BenchShop game(options, fiveItems);
    std::mt19937 random(std::random_device{}());
    if (write(started, "!", 1) < 0) _exit(1);
    while (true) {
        bool isAnswered = false;
        Shop().PurchaseIntent(Shop().GetShopItems()[random() % 5]->id, [&](auto&) { isAnswered = true; });
        while (!isAnswered) {
            if (auto* sheet = Engine::Scenes().FindFirst<TestStoreSheet>()) sheet->HandleBuy();
            game.engine.Frame(1);
        }
    }
}

void BuyAndKill(const StartOptions& options, int microseconds) {
    int started[2];
    char sign;
    if (pipe(started) != 0) return;
    pid_t game = fork();
    if (game == 0) BuyForEver(options, started[1]);
    close(started[1]);
    if (read(started[0], &sign, 1) > 0) usleep(microseconds);
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    close(started[0]);
}

int TimesBought(const char* id) {
    auto* bought = Runtime::PlayerState().shopData->purchasedLimited.Find(id);
    return bought ? bought->purchasedCount : 0;
}

/// Compares the player's resources with his purchases and payments after a restart. Returns the first difference as a
/// text, or an empty text.
std::string Audit(const ResourcesData& first) {
    auto books = TestStore::ReadPayments();
    auto& has = *Runtime::PlayerState().resources;
    int paid = int(books.size());
    int coins = first.coins + 101 * TimesBought("free") - 37 * TimesBought("coins") + 59 * TimesBought("gems");
    int gems =
        first.gems + 13 * TimesBought("cinema0") + 1000 * paid + 3 * TimesBought("coins") - 7 * TimesBought("gems");
    if (TimesBought("money") != paid) return fmt::format("{} payments, {} grants", paid, TimesBought("money"));
    if (!std::ranges::all_of(books, &TestStore::Payment::isConfirmed)) return "a payment is still open";
    if (has.coins != coins || has.gems != gems)
        return fmt::format("{} coins and {} gems, not {} and {}", has.coins, has.gems, coins, gems);
    return {};
}

}  // namespace

/// Kills the game ten times on each device. Goal: every payment is granted once, and nothing is granted twice.
static void KilledWhileBuying(benchmark::State& bench) {
    Kills::Run(bench, Kills::whileBuying, [&](int times) -> std::string {
        std::mt19937 random(std::random_device{}());
        for (int devices = 0; devices < times / 10; ++devices) {
            PlayersDevice device;
            auto first = (BenchShop(device.Options(), fiveItems), *Runtime::PlayerState().resources);
            for (int kills = 0; kills < 10; ++kills) BuyAndKill(device.Options(), int(random() % 60'000));
            BenchShop game(device.Options(), fiveItems);
            if (auto fault = Audit(first); !fault.empty()) return fault;
            for (auto& item : Shop().GetShopItems()) bench.counters[item->id] += TimesBought(item->id.c_str());
        }
        return {};
    });
}
BENCHMARK(KilledWhileBuying)->Iterations(1)->Unit(benchmark::kSecond);

/// Updates the shop's whole catalogue for a player who has reached the section of the argument. Goal: at most 1 ms.
static void UpdateShop(benchmark::State& bench) {
    PlayersDevice device;
    BenchShop game(device.Options(), "");
    Runtime::PlayerState().miscData.maxSection = int(bench.range(0));
    for (auto _ : bench) Shop().UpdateShop();
}
BENCHMARK(UpdateShop)->Arg(5)->Arg(39)->Unit(benchmark::kMillisecond);
