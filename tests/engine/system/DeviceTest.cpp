#include "engine/system/Device.h"

#include "engine/system/Preferences.h"
#include "support/TestEngine.h"

TEST(Device, KnowsTheLocalTimeAlsoWhereClocksChange) {
    TestEngine test;
    auto& device = Engine::Device();
    // At these times in 2024, 01:00 UTC, daylight saving time begins and ends.
    const std::int64_t hour = 3'600'000, spring = 1'711'846'800'000, autumn = 1'729'990'800'000;
    device.SetTimeZone("Europe/Berlin");
    EXPECT_EQ(device.ToLocal(spring - 1) - spring, hour - 1);
    EXPECT_EQ(device.ToLocal(spring) - spring, 2 * hour);
    EXPECT_EQ(device.ToUtc(spring + hour + hour / 2), spring) << "02:30 was skipped";
    EXPECT_EQ(device.ToUtc(autumn + hour), autumn - hour) << "02:00 came twice";
}

TEST(Device, KeepsItsId) {
    TestEngine test;
    std::string id = Engine::Device().Id();
    EXPECT_EQ(id.size(), 32u);
    EXPECT_EQ(Device(Engine::Preferences(), false).Id(), id);
}
