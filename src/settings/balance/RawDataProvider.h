#pragma once

#include <string>

/// The two texts that everything about the player starts from.
struct RawDataProvider {
    static std::string GetRawPlayerState();         ///< empty for a new player
    static const std::string& GetRawBalanceData();  ///< the packaged one, read once
};
