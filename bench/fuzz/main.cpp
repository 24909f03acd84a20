#include <fmt/format.h>

#include <cstdlib>
#include <fstream>

#include "app/Game.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "fuzz/Fuzz.h"
#include "support/Folder.h"

static FuzzTarget chosen;

/// Starts an engine that is never destroyed, since libFuzzer ends the process without returning.
static void StartEngine() {
    static Folder player;
    std::vector<std::string> rest;
    auto options = ReadStartOptions(0, nullptr, rest).engine;
    options.data = player.path;
    [[maybe_unused]] static Engine* volatile engine = new Engine(options);
    RegisterGame(Engine::Types());
    Log::SetListener([](LogLevel, std::string_view) {});
}

static void WriteSeeds(const std::filesystem::path& corpus) {
    std::filesystem::create_directories(corpus);
    for (int number = 0; auto& seed : chosen.seeds) {
        chosen.read(seed);  // a valid example must not throw: that would end the program here
        std::ofstream(corpus / fmt::format("seed-{}", ++number), std::ios::binary) << seed;
    }
}

/// fuzz                                     lists the targets
/// fuzz --TARGET CORPUS [-flag=value...]    writes the target's examples to that folder, and starts libFuzzer with them
/// fuzz --TARGET FILE                       reads a single input, to repeat a crash
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    std::vector<std::string> words(*arguments + 1, *arguments + *count);
    StartEngine();
    for (auto& targets : {StateTargets(), SettingsTargets(), MapTargets(), OnlineTargets()})
        for (auto& target : targets)
            if (words.empty())
                fmt::print("{}\n", target.name);
            else if (words[0] == "--" + target.name)
                chosen = target;
    if (words.empty()) std::exit(0);
    if (!chosen.read || words.size() < 2) {
        fmt::print(stderr, "Usage: fuzz --TARGET CORPUS|FILE [-flag=value...]; fuzz alone names the targets.\n");
        std::exit(1);
    }
    if (!std::filesystem::is_regular_file(words[1])) WriteSeeds(words[1]);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t count) {
    try {
        chosen.read(std::string(bytes, count));
    } catch (const std::exception&) {
    }
    return 0;
}
