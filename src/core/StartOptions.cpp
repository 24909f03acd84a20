/*
 * Turns the command line into StartOptions and holds those of the running game. ReadStartOptions()
 * only returns its result; until SetCurrent() is called with it, Current() gives the defaults.
 * Options with a value are looked up in a table of setters, and those worth repeating are also
 * collected in `arguments` for a later start. An unknown option, a missing value or a bad number
 * ends the reading with an Error.
 */
#include "core/StartOptions.h"

#include <fmt/format.h>

#include <functional>
#include <map>
#include <set>

#include "engine/base/Error.h"
#include "engine/base/NumberIn.h"

namespace fs = std::filesystem;

const char* const startOptionsHelp =
    "  --data DIR        keep the player's state there instead of ~/.local/share/arena\n"
    "  --content DIR     look for scenes and other content there too (may be given again)\n"
    "  --server ADDRESS  use this server for the hosted state and the remote settings\n"
    "  --time HOST:PORT  ask this server for the time; \"clock\" tells the game's own\n"
    "  --flags FILE      remote flags: a JSON file or its address\n"
    "  --link LINK       the link that the game was opened with\n"
    "  --notification P  the payload of the notification that the game was opened with\n"
    "  --reminder JSON   show this notification, and start the game when it is clicked\n"
    "  --clock TIME      start at this time: milliseconds since 1970, UTC\n"
    "  --seed NUMBER     chance repeats itself\n"
    "  --debug           with the developer's tools\n"
    "  --help            this list\n";

static StartOptions current;

const StartOptions& StartOptions::Current() {
    return current;
}
void StartOptions::SetCurrent(StartOptions options) {
    current = std::move(options);
}

/// Finds the folder "content" next to the program, or else in the nearest folder above.
static fs::path GameContent() {
    // The link /proc/self/exe leads to the running program, so the working directory doesn't
    // matter. For /opt/arena/bin/arena, the loop tries /opt/arena/bin, /opt/arena and /opt; it
    // stops at the root, which has no relative path. A folder "content" without game.yaml is
    // passed over.
    for (fs::path folder = fs::read_symlink("/proc/self/exe").parent_path(); folder.has_relative_path();
         folder = folder.parent_path())
        if (fs::exists(folder / "content" / "game.yaml")) return folder / "content";
    throw Error("The game's folder \"content\" is missing beside the program.");
}

static std::int64_t Number(const std::string& option, const std::string& text) {
    if (auto number = NumberIn<std::int64_t>(text)) return *number;
    throw Error(fmt::format("{} needs a number, not \"{}\"", option, text));
}

StartOptions ReadStartOptions(int argc, char** argv, std::vector<std::string>& rest) {
    StartOptions options;
    options.engine.content = {GameContent()};
    // The setters refer to the local `options`, so this table must not outlive the call. If an
    // option is repeated, the last value wins, except that `--content` adds a folder after the
    // game's own. The seed is converted from a signed number: -1 becomes 18446744073709551615.
    const std::map<std::string, std::function<void(const std::string&)>> known = {
        {"--data", [&](auto& value) { options.engine.data = value; }},
        {"--content", [&](auto& value) { options.engine.content.push_back(value); }},
        {"--server", [&](auto& value) { options.server = value; }},
        {"--time", [&](auto& value) { options.timeServer = value; }},
        {"--flags", [&](auto& value) { options.flags = value; }},
        {"--link", [&](auto& value) { options.link = value; }},
        {"--notification", [&](auto& value) { options.notification = value; }},
        {"--reminder", [&](auto& value) { options.reminder = value; }},
        {"--clock", [&](auto& value) { options.engine.wallClock = Number("--clock", value); }},
        {"--seed", [&](auto& value) { options.engine.seed = std::uint64_t(Number("--seed", value)); }},
    };
    // These must not be repeated when a clicked reminder starts the game again: `--reminder`, for
    // example, would show the notification once more instead of starting the game.
    const std::set<std::string> onlyNow = {"--link", "--notification", "--reminder", "--clock"};
    for (int i = 1; i < argc; ++i) {
        std::string name = argv[i];
        auto option = known.find(name);
        if (name == "--debug") options.arguments.push_back(name);
        // Runs before `i` moves on to the value. From `--seed 7 --link x --debug`, `arguments`
        // gets `--seed`, `7` and `--debug`. If the value is missing, nothing is recorded and the
        // chain below throws.
        if (option != known.end() && i + 1 < argc && !onlyNow.contains(name))
            options.arguments.insert(options.arguments.end(), {name, argv[i + 1]});
        // `--help` isn't in the table and goes to `rest`, so the caller has to answer it. A word
        // after an option with a value is taken as it is, even if it starts with dashes: `--data
        // --debug` names a folder "--debug".
        if (name == "--debug")
            options.debug = true;
        else if (option == known.end() && name.starts_with("--") && name != "--help")
            throw Error(fmt::format("There is no option {}; --help lists them.", name));
        else if (option == known.end())
            rest.push_back(name);
        else if (++i == argc)
            throw Error(fmt::format("{} needs a value", name));
        else
            option->second(argv[i]);
    }
    return options;
}
