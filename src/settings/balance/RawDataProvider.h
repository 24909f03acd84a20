#pragma once

#include <string>

/// The saved player's state and the packaged balance, as the texts that they are read from.
struct RawDataProvider {
    static std::string GetRawPlayerState();  ///< the text is empty for a new player
    /// The balance that is packaged with the game; its file is read only once.
    static const std::string& GetRawBalanceData();
};
