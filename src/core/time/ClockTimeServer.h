#pragma once

/// The time server for scripts and tests (`--time clock`). It answers with the engine's clock, which scripts and tests
/// can set, unless a script has switched it off.
struct ClockTimeServer {
    static constexpr const char* address = "clock";
    static ClockTimeServer& Instance();

    bool isSilent = false;
};
