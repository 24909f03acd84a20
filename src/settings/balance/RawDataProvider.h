#pragma once

#include <string>

/// The saved player's state and the packaged balance, as the texts that they are read from.
struct RawDataProvider {
    static std::string GetRawPlayerState();         ///< the text is empty for a new player
    static const std::string& GetRawBalanceData();  ///< the balance that is packaged with the game, read only once
};
