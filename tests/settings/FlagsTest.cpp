/*
 * Checks where flags and balance data get their values when several sources compete. A test writes
 * a file of flags, lets an ABProviderModule read it through RemoteFlags, then asks the static
 * getters or loads the balance data again. For flags the order is the debug panel's overrides, the
 * remote file, then the built-in value. Remote balance data goes before the packaged file, and
 * single overrides can change the result.
 */
#include "engine/Engine.h"
#include "settings/balance/BalanceDataProvider.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/flags/RemoteFlags.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

namespace {

struct FlagsTest : testing::Test {
    Folder content;
    // Held by a pointer so that the constructor can write BalanceData.json before the engine
    // starts on that folder.
    std::unique_ptr<TestEngine> test;
    RoutineOwner start;
    InitializationSharedData data;
    FlagsTest() {
        content.Write("BalanceData.json", R"({"economyBalanceData": {"misc": {"gemRevivePerSessionCount": 2}}})");
        test = std::make_unique<TestEngine>(EngineOptions{.content = {content.path}});
    }

    // Replaces the whole file and reads it with a new stage, so flags of an earlier call that the
    // new text lacks aren't in it. The tests look at the values right after this, without running
    // frames.
    void Fetch(std::string_view flags) {
        content.Write("flags.json", flags);
        ABProviderModule stage(std::make_shared<RemoteFlags>((content.path / "flags.json").string()));
        start.Run(stage.Init(data, {}));
    }
    static int GemRevives() {
        return BalanceDataProvider::LoadBalanceData()->economyBalanceData.misc.gemRevivePerSessionCount;
    }
};

}  // namespace

TEST_F(FlagsTest, TheDebugPanelWinsOverTheRemoteValueAndThatOverTheBuiltInOne) {
    EXPECT_EQ(ABProviderModule::GetMaxGearQuality(), 3);
    EXPECT_THAT(FailureOf([] { ABProviderModule::GetBoolValue("unheard of"); }), HasSubstr("unheard of"));
    // The number arrives as text and is still read as 2. "soon" can't be a number, so the cooldown
    // stays at its built-in 86400.
    Fetch(R"({"max_gear_quality": "2", "preboosters_enabled": true, "special_offers_cooldown": "soon",
              "ABGroupData": {"ExperimentName": "speed", "ExperimentCase": "fast"}})");
    EXPECT_EQ(ABProviderModule::GetMaxGearQuality(), 2);
    EXPECT_EQ(ABProviderModule::GetSpecialOffersCooldown(), 86400);
    EXPECT_TRUE(ABProviderModule::GetPreBoostersEnabled());
    EXPECT_EQ(ABProviderModule::AbGroupData().ExperimentCase, "fast");

    ABProviderModule::ConfigOverride() = {
        {"preboosters_enabled", false}, {"tutorialEnabled", true}, {"max_gear_quality", true}};
    EXPECT_FALSE(ABProviderModule::GetPreBoostersEnabled());
    EXPECT_FALSE(ABProviderModule::GetTutorialEnabled());
    // An override of the wrong type throws. It doesn't fall back to the remote 2 or the built-in
    // 3.
    EXPECT_THAT(FailureOf([] { ABProviderModule::GetMaxGearQuality(); }), HasSubstr("another type"));
    EXPECT_FALSE(ABProviderModule::GetBoolValue("unheard of"));
}

TEST_F(FlagsTest, ABadFileOfFlagsLeavesTheBuiltInOnes) {
    Fetch("{");
    // Here the file itself is valid JSON, but the group is a string whose own content is broken.
    // That is parsed in a second step and has its own message.
    Fetch(R"({"ABGroupData": "{"})");
    EXPECT_THAT(test->TakeErrors(), ElementsAre(HasSubstr("remote flags"), HasSubstr("Cant parse ab group data: ")));
    EXPECT_EQ(ABProviderModule::GetMaxGearQuality(), 3);
    EXPECT_EQ(ABProviderModule::AbGroupData().ExperimentName, "");
}

TEST_F(FlagsTest, BalanceDataComesFromTheFirstSourceThatReads) {
    EXPECT_EQ(GemRevives(), 2);
    Fetch(R"({"balanceDataRaw": {"economyBalanceData": {"misc": {"gemRevivePerSessionCount": 5}}}})");
    EXPECT_EQ(GemRevives(), 5);
    // The text in the string can't be parsed, so the packaged 2 returns, not the 5 that was
    // fetched before, and one error is logged.
    Fetch(R"({"balanceDataRaw": "[1"})");
    EXPECT_EQ(GemRevives(), 2);
    EXPECT_THAT(test->TakeErrors(), SizeIs(1));
}

TEST_F(FlagsTest, OverridesApplyUntilTheFirstThatFails) {
    Fetch(R"({"override_balance_data": {"elements": [
        {"path": "balance.economyBalanceData.misc.gemRevivePerSessionCount", "value": 7},
        {"path": "balance.economyBalanceData.misc.nothing", "value": 1},
        {"path": "balance.economyBalanceData.misc.gemRevivePerSessionCount", "value": 9}]}})");
    // The first override turns 2 into 7, the second names an unknown field and stops the run, so
    // the 9 is never applied. What was applied before the failure stays.
    EXPECT_EQ(GemRevives(), 7);
    EXPECT_THAT(test->TakeErrors(), ElementsAre(HasSubstr("Cant parse: EconomyMiscBalanceData has no field")));
}
