/*
 * Lets the monkey play once with each of the parameters 1, 2 and 3, with a log listener that drops
 * every line, and restores the listener and start options afterwards.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "support/MonkeyRun.h"

namespace {

class MonkeyPlays : public testing::TestWithParam<int> {
protected:
    MonkeyPlays() {
        Log::SetListener([](LogLevel, std::string_view) {});
    }
    ~MonkeyPlays() override {
        Log::SetListener({});
        StartOptions::SetCurrent({});
    }
};

}  // namespace

TEST_P(MonkeyPlays, AndFindsNothing) {
    LetMonkeyPlay(GetParam(), 20);
}
INSTANTIATE_TEST_SUITE_P(AsEachPlayer, MonkeyPlays, testing::Values(1, 2, 3));
