#pragma once

/// The time server of scripts and tests, `--time clock`: it tells the engine's clock, however that was set.
struct ClockTimeServer {
    static constexpr const char* address = "clock";
    static ClockTimeServer& Instance();
    /// `timeserver off`, `timeserver on`.
    static void TeachScripts();

    bool isSilent = false;
};
