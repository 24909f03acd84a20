#pragma once

#include <memory>

/// The game's clock stands while any of these lives. Nothing else stops or starts it: each popup holds one while it is
/// open, and needn't know what else is.
class Standstill {
public:
    Standstill();

private:
    std::shared_ptr<void> stoppedClock;  // shared by all
};
