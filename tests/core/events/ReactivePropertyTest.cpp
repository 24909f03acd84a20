/*
 * Checks when a reactive property tells its listeners and which value they get if one of them sets
 * it again.
 */
#include "core/events/ReactiveProperty.h"

#include <gmock/gmock.h>

#include <cmath>
#include <string>

using testing::ElementsAre;

TEST(ReactiveProperty, TellsOnlyChanges) {
    ReactiveProperty<int> level;
    std::vector<int> heard;
    // With true the listener hears the current value at once, hence the leading 0.
    auto handle = level.Subscribe([&](int value) { heard.push_back(value); }, true);
    for (int value : {3, 3, 4}) level.SetValue(value);
    handle->Dispose();
    level.SetValue(5);
    EXPECT_THAT(heard, ElementsAre(0, 3, 4));

    ReactiveProperty<float> part(NAN);
    part.Subscribe([&](float) { heard.clear(); });
    // NAN differs from itself, so a plain comparison would see a change here and clear the list.
    part.SetValue(NAN);
    EXPECT_EQ(heard.size(), 3u);
}

TEST(ReactiveProperty, ThoseStillWaitingGetOnlyTheNewerValue) {
    ReactiveProperty<int> property;
    std::vector<std::string> heard;
    property.Subscribe([&](int value) {
        heard.push_back("a" + std::to_string(value));
        if (value == 1) property.SetValue(2);
    });
    property.Subscribe([&](int value) { heard.push_back("b" + std::to_string(value)); });
    // "a" sets 2 while 1 is being told: the inner round gives a2 and b2, then the outer one
    // reaches b with the current 2, not the old 1.
    property.SetValue(1);
    EXPECT_THAT(heard, ElementsAre("a1", "a2", "b2", "b2"));
}
