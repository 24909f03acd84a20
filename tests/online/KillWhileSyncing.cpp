/*
 * Kills a game at a random moment while it opens chests and syncs them, and then checks that no
 * chest was lost, doubled or paid for wrongly. The doomed phone runs in a process of its own,
 * against a server whose line may break as well. Afterwards a tablet syncs and opens a chest, and
 * the phone starts again from what its folder holds and syncs too. The result is an empty string
 * if all is well, or a sentence about the first thing amiss.
 */
#include "online/KillWhileSyncing.h"

#include <fmt/format.h>

#include <random>
#include <set>

#include "engine/base/Log.h"
#include "engine/system/Preferences.h"
#include "online/PlayedDevice.h"
#include "support/KilledGame.h"

// Being a set, it drops repeated ids; comparing its size with the list's reveals a chest that was
// stored twice.
static std::set<std::string> ChestsIn(const PlayerState& state) {
    std::set<std::string> names;
    if (state.equipmentData)
        for (auto& item : state.equipmentData->list) names.insert(item.id);
    return names;
}

// Coins and chests must belong to the same moment: what is left plus the price of the chests held
// has to give the coins at first. A chest without its payment, or a payment without its chest,
// breaks the sum. Both parts of the state must exist here.
static std::string WhatIsAmiss(const char* device, const PlayerState& state) {
    int chests = int(state.equipmentData->list.size()), coins = state.resources->coins;
    if (coins + PlayedDevice::price * chests == PlayedDevice::coinsAtFirst && int(ChestsIn(state).size()) == chests)
        return {};
    return fmt::format("the {} has {} chests, {} different ones, and {} coins", device, chests, ChestsIn(state).size(),
                       coins);
}

static std::string KillOnce(std::mt19937& random) {
    Folder served, phone, tablet;
    for (auto* folder : {&phone, &tablet}) PlayedDevice::Prepare(*folder);
    // The phone needs the server's address, which is known only once the server has started. Its
    // read waits in the pipe until the third function below writes the address.
    int addresses[2];
    if (pipe(addresses) != 0) return "no pipe";
    std::optional<DevelopmentServer> development;
    int safe = RunAndKill(
        [&](auto& tell) {
            char address[64];
            PlayedDevice device(phone, {address, std::size_t(read(addresses[0], address, sizeof address))});
            for (int chest = 1;; ++chest) {
                device.OpenChest(fmt::format("phone {}", chest));
                // Told only after OpenChest has returned, so the number that comes back counts
                // chests that must survive. A later chest may be there or not.
                tell(chest);
                device.engine.Frame(1 / 60.f);
            }
        },
        1 + int(random() % 10), int(random() % 5000),
        [&] {
            auto& line = development.emplace(served.path).server;
            // In about half of the runs the connection breaks too, so a sync can stop halfway
            // without the kill.
            if (random() % 2) line.BreakLineAfter(random() % 60'000);
            std::string address = line.Address();
            if (write(addresses[1], address.data(), address.size()) < 0) throw std::runtime_error("a broken pipe");
        });
    for (int end : addresses) close(end);
    auto& server = development->server;
    // The line is whole again, because the checks that follow need syncs that succeed.
    server.BreakLineAfter(TestServer::wholeLine);
    std::string amiss;
    {
        PlayedDevice other(tablet, server.Address());
        other.Sync();
        amiss = WhatIsAmiss("tablet", other.state);
        // Gives the server a state that the phone doesn't know, so the phone's next sync meets a
        // conflict.
        other.OpenChest("tablet 1");
        other.Sync();
    }
    PlayedDevice restarted(phone, server.Address());
    auto had = ChestsIn(restarted.state);
    if (amiss.empty()) amiss = WhatIsAmiss("phone", restarted.state);
    restarted.Sync();
    if (amiss.empty()) amiss = WhatIsAmiss("phone after its sync", restarted.state);
    auto has = ChestsIn(restarted.state);
    // When the sync settles on another state, the phone's own may be kept under this key. Chests
    // in it count as not lost.
    if (auto kept = Engine::Preferences().Text("PlayerState.1"); !kept.empty())
        has.merge(ChestsIn(ReadPlayerState(kept, "PlayerState.1")));
    // Each chest that was told must be there both right after the restart and after the sync.
    for (int chest = 1; chest <= safe && amiss.empty(); ++chest)
        if (auto name = fmt::format("phone {}", chest); !had.contains(name) || !has.contains(name))
            amiss = name + " is lost";
    if (amiss.empty() && !has.contains("tablet 1")) amiss = "the tablet's chest is lost";
    return amiss;
}

std::string KillWhileSyncing(int times) {
    // Seeded anew, so every call tries other moments.
    std::mt19937 random(std::random_device{}());
    Log::SetListener([](LogLevel, std::string_view) {});
    std::string amiss;
    // Stops at the first failure and puts its number in front, such as "kill 3: phone 2 is lost".
    for (int i = 1; i <= times && amiss.empty(); ++i)
        if (amiss = KillOnce(random); !amiss.empty()) amiss = fmt::format("kill {}: {}", i, amiss);
    Log::SetListener({});
    return amiss;
}
