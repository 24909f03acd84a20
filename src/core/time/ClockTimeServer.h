#pragma once

/// The time server for scripts and tests (`--time clock`). It answers with the engine's clock, which scripts and tests
/// can set.
struct ClockTimeServer {
    static constexpr const char* address = "clock";
    static ClockTimeServer& Instance();
    /// Adds the script commands `timeserver off` and `timeserver on`.
    static void AddScriptCommand();

    bool isSilent = false;
};
