#pragma once

#include <string>

/// The saved player's state and the packaged balance, as the texts that they are read from.
struct RawDataProvider {
    static std::string GetRawPlayerState();         ///< empty for a new player
    static const std::string& GetRawBalanceData();  ///< packaged with the game, read once
};
