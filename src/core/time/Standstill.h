#pragma once

#include <memory>

/// Stops the game's clock as long as at least one Standstill exists. Each open popup or message has one, so the
/// clock only continues when the last of them closes. No other code may stop the clock.
class Standstill {
public:
    Standstill();

private:
    std::shared_ptr<void> stoppedClock;  // shared by all Standstills; its destructor starts the clock
};
