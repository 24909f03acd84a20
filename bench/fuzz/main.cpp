#include "fuzz/Fuzz.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <random>

#include "app/Game.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "support/Folder.h"

using Chance = std::mt19937_64;
using Clock = std::chrono::steady_clock;

static std::string current;  // what is being read, for the report of a crash

extern "C" void __sanitizer_set_death_callback(void (*)()) __attribute__((weak));

static std::size_t Below(Chance& chance, std::size_t limit) {
    return limit ? chance() % limit : 0;
}

/// Damages a text in one place: a byte, a piece lost, a piece twice, or something that readers stumble over.
static void Damage(std::string& text, Chance& chance) {
    static const char* const stones[] = {"{",    "}",        "[",    "]",     "\"", ",",
                                         ":",    "-",        "null", "1e999", "-1", "99999999999999999999",
                                         "0.1",  "\\u0000",  "../",  "\xff",  "",   "|;,-:",
                                         "true", "[[[[[[[[", "NaN"};
    std::size_t from = Below(chance, text.size()),
                length = Below(chance, std::min<std::size_t>(text.size() - from, 64));
    switch (chance() % 4) {
        case 0:
            if (!text.empty()) text[from] = char(chance());
            break;
        case 1:
            text.erase(from, length);
            break;
        case 2:
            text.insert(Below(chance, text.size()), text.substr(from, length));
            break;
        default:
            text.replace(from, chance() % 2 ? length : 0, stones[Below(chance, std::size(stones))]);
    }
}

/// How many texts the reader has survived.
static long Run(const FuzzTarget& target, double seconds, std::uint64_t seed) {
    Chance chance(seed);
    long count = 0;
    target.read(target.good);  // must not throw
    for (auto end = Clock::now() + std::chrono::duration<double>(seconds); Clock::now() < end; ++count) {
        current = target.good;
        for (auto damages = 1 + chance() % 6; damages > 0; --damages) Damage(current, chance);
        auto began = Clock::now();
        try {
            target.read(current);
        } catch (const std::exception&) {
        }
        if (Clock::now() - began > std::chrono::seconds(2)) {
            std::printf("%s took too long to read:\n%s\n", target.name.c_str(), current.c_str());
            std::exit(1);
        }
    }
    return count;
}

/// fuzz [SECONDS for each reader] [SEED] [READER]
int main(int argc, char** argv) {
    double seconds = argc > 1 ? std::atof(argv[1]) : 60;
    std::uint64_t seed = argc > 2 ? std::strtoull(argv[2], nullptr, 10) : 1;
    if (__sanitizer_set_death_callback)
        __sanitizer_set_death_callback([] { std::fprintf(stderr, "It was reading:\n%s\n", current.c_str()); });
    Log::SetListener([](LogLevel, std::string_view) {});

    Folder player;
    std::vector<std::string> rest;
    auto options = ReadStartOptions(0, nullptr, rest).engine;
    options.data = player.path;
    Engine engine(options);
    RegisterGame(Engine::Types());
    for (auto& targets : {SettingsTargets(), MapTargets(), StateTargets(), OnlineTargets()})
        for (auto& target : targets)
            if (argc < 4 || target.name == argv[3])
                std::printf("%-16s %ld texts, no crash\n", target.name.c_str(), Run(target, seconds, seed));
}
