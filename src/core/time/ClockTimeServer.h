#pragma once

/// The time server of scripts and tests, `--time clock`: it answers with the engine's clock, which they can set.
struct ClockTimeServer {
    static constexpr const char* address = "clock";
    static ClockTimeServer& Instance();
    /// Adds the script commands `timeserver off` and `timeserver on`.
    static void AddScriptCommand();

    bool isSilent = false;
};
