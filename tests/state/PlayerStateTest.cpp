/*
 * Fixes the JSON form of PlayerState and how foreign content is treated. The first two tests use
 * ReadAs on parsed JSON, which fills gaps with defaults and passes over an unknown field, but
 * fails on an unknown receipt type or a wrong value type. The next two use ReadPlayerState, which
 * keeps names and fields that it doesn't know, so that DataReader::Serialize writes them back. The
 * last one compares addresses after an assignment. Nothing here runs the migration, so the
 * expected values come from reading and writing alone.
 */
#include "state/records/PlayerState.h"

#include "engine/data/Data.h"
#include "engine/data/Document.h"
#include "settings/balance/DataReader.h"
#include "state/saving/PlayerStateFile.h"
#include "support/TestEngine.h"

using testing::HasSubstr;

/// States in this format are saved on players' devices and in the hosted database, so the
/// format must not change any more.
TEST(PlayerState, KeepsItsSavedFormat) {
    // The comparison is by text, so the order of the fields counts as much as their names.
    // levelStatDatas is a list of Key and Value pairs, in which key 2 must stay before key 1, and
    // whole floats keep their decimal, as in 35.0.
    const std::string text =
        R"({"economyData":{"isPayingUser":true,"isFixedLootBoxEnabled":false,"isCinemaOpened":true,)"
        R"("lastSessionTime":1700000000000,"adPlacesData":{"energy0":{"showCounter":2,"lastShowTime":5}},)"
        R"("dailyRewardData":{"lastGetRewardTimeStamp":0,"currentProgressionKey":0,"currentProgressionStep":0,"lastGetRewardDay":0},)"
        R"("lootboxCollectedCountByRootName":{"Simple":1},"lastSessionDay":0},)"
        R"("shopData":{"occupiedOfferPlaces":[{"id":"offer","occupiedBeforeStamp":9}],)"
        R"("purchasedLimited":{"gems":{"purchaseTimeStamp":7,"purchasedCount":1,"purchaseDay":0}},"purchasedOneTimePerDay":{},)"
        R"("availableAfterTime":{},"temporaryOffers":{},"rolledDailyDeals":{},"rolledPreBoosters":{},"metaBoosts":{},)"
        R"("rolledRewards":{"deal":{"gemsCount":0,"coinsCount":5,"energyCount":0,"metaboostIds":null,)"
        R"("pieceData":{"count":3,"targetHero":null},"lootboxDatas":null,"gearDatas":[{"id":"cap","quality":"Rare"}],)"
        R"("receiptShopDatas":[{"type":"Socks","count":2}]}},"rolledGifts":{},"regularOffers":{},"cinemaData":{"a":1},)"
        R"("triggeredSpecialOffers":[],"specialOffersLastShownTime":0,"storeTransactions":["test-1"]},)"
        R"("statisticData":{"lastPlayDungeonTime":0,"sessionId":4,)"
        R"("levelStatDatas":[{"Key":2,"Value":{"attemptCount":1,"attemptDurationSec":35.0}},)"
        R"({"Key":1,"Value":{"attemptCount":3,"attemptDurationSec":0.1}}],"hardModeLevelStatDatas":{},)"
        R"("dungeonStatDatas":{"lfte":{"attemptCount":0,"rewardAllowedFrom":0}},"anyChestOpenedCount":0,)"
        R"("keyChestOpenedCount":0,"winLeaderBoardCount":0,"gearUpgradeCount":0,"gearFuseCount":0,)"
        R"("killedMonstersCount":0,"startCompanyCount":0,"discordJoinDone":false,"installFromMislead":false,)"
        R"("rozizuzuZizizodAttempts":{}},)"
        R"("rateUsData":{"showCounter":0,"lastRateUsOnLevel":0,"successRowCounter":0,"rateDone":false},)"
        R"("allTutorialsData":{"allTutorials":{"first":{"currentStep":1,"isDone":false,"isPlay":true,)"
        R"("triggerData":{"heroName":null}}}},)"
        R"("miscData":{"stateTimeStamp":1700000000001,"lastAddEnergyStamp":0,"idleRewardClaimStamp":0,)"
        R"("maxSection":-1,"firstReviveDone":false,"keysBox":"","usedChars":["archer"]},)"
        R"("gameData":{"sectionRewardInfo":[{"levelIndex":0,"sectionIndex":4,"hardMode":true}],)"
        R"("metaboostsData":{"metaboostDurations":{"X2Loot":{"startWorkTime":0,"duration":0}}},)"
        R"("battleStateData":{"abilities":["ice","ice"],"levelIndex":1,"sectionIndex":2,"hpCount":90,"hasSave":true,)"
        R"("revivesLeftData":null,"battleStatisticData":{"attemptKey":null},"paidDrops":[],)"
        R"("hardMode":null,"onMapData":[]},"unclaimedReward":null},)"
        R"("hardMode":{"maxWorld":0,"maxSection":0,"currentWorld":0,"lastViewed":0,"active":false,"popupShown":false},)"
        R"("heroRunData":{"energyCount":0,"lastAddEnergyTime":0,"currentEventStartStamp":0,"reRollAllDone":false,)"
        R"("canReRoll":false,"heroRunBattleStateData":null,"heroRunHeroDatas":[{"heroName":"archer","isAlive":true,)"
        R"("isRented":false,"dieTimeStamp":0,"reRollCount":0}],"heroSelectedIndex":0,"claimedRewards":[3],)"
        R"("eventWorld":0,"maxSection":0,"current":0},)"
        R"("onboardingData":{"isOnboardingPassed":true},)"
        R"("equipmentData":{"list":[{"id":"shield","name":null,"kind":"ability","owner":null,"count":2,"quality":0,)"
        R"("level":0,"gearSlotName":null}],"seenGearNames":[]},)"
        R"("achievementsData":null,)"
        R"("stageRewardsData":{"lastClaimedStage":{"chapter":0,"stage":0},)"
        R"("lastClaimedStageHardMode":{"chapter":0,"stage":0}},)"
        R"("settingsData":{"isMusicOn":true,"isSFXOn":false,"isHapticOn":true},)"
        R"("level":{"current":1,"last":0,"last_world":0},)"
        R"("heroes":{"archer":{"level":12,"rating":3,"name":"archer","parts":10}},)"
        R"("resources":{"coins":-1,"energy":5,"gems":0,"keys":0,)"
        R"("receipts":{"Hat":0,"Medallion":0,"Ring":1,"Pants":0,"Socks":0}},)"
        R"("first_open_time":1700000000,"character":"archer",)"
        R"("idleRewardsData":{"RolledReward":[{"quality":"Epic","weight":1.0,"softCount":1,"hardCount":0,)"
        R"("energyCount":0,"piecesCount":0,"keysCount":0,"piecesTarget":null,)"
        R"("scrolls":{"scrollsType":"Hat","scrollsCount":1},"gears":null,)"
        R"("lootbox":{"id":"Simple","displayedCount":0,"count":1,"isDynamic":false},"ability":null}],)"
        R"("RolledPremiumReward":null}})";
    auto state = ReadAs<PlayerState>(ParseJson(text, "state"));
    // Equal text alone wouldn't show that a value reached its field.
    EXPECT_EQ(state.equipmentData->list[0].count, 2);
    // With emptyTextIsNull, empty texts such as heroName become null again, but keysBox must still
    // come out as "".
    EXPECT_EQ(WriteJson(Write(state, {.emptyTextIsNull = true})), text);
}

TEST(PlayerState, ReadsWhatOlderVersionsWrote) {
    auto read = [](const char* text) { return ReadAs<PlayerState>(ParseJson(text, "state")); };
    // Null counts like a missing field: gameData and heroes get their defaults. The unknown "gone"
    // causes no failure.
    auto state = read(R"({"economyData":{},"gameData":null,"heroes":null,"gone":{"x":1}})");
    EXPECT_FALSE(state.economyData->isFixedLootBoxEnabled);
    EXPECT_TRUE(state.economyData->isCinemaOpened);
    EXPECT_FALSE(state.shopData);
    // miscData isn't in the text at all, and the default of maxSection is -1, not 0.
    EXPECT_EQ(state.miscData.maxSection, -1);
    EXPECT_TRUE(state.heroes.empty());

    // Reading adds no receipts of the other types; that is left to the migration.
    EXPECT_EQ(read(R"({"resources":{"receipts":{"Ring":7}}})").resources->receipts.size(), 1u);
    // The message must give the path to the unknown type. ReadPlayerState accepts the same name,
    // as the next test shows.
    EXPECT_THAT(FailureOf([&] { read(R"({"resources":{"receipts":{"Cape":7}}})"); }),
                HasSubstr("resources.receipts: there is no \"Cape\" here"));
    EXPECT_THAT(FailureOf([&] { read(R"({"level":{"current":"far"}})"); }), HasSubstr("level.current"));
}

TEST(PlayerState, KeepsTheNamesThatANewerVersionWrote) {
    TestEngine engine;
    // This version knows none of the names blimp, Mythic and Cape. If they were dropped, the next
    // save would lose what a newer version stored, such as the 7 receipts.
    auto state = ReadPlayerState(R"({"economyData":{"adPlacesData":{"blimp":{"showCounter":3}}},
        "shopData":{"rolledRewards":{"deal":{"gearDatas":[{"id":"cape","quality":"Mythic"}]}}},
        "resources":{"receipts":{"Cape":7,"Ring":1}}})",
                                 "state");
    EXPECT_EQ(state.resources->receipts.At(GearType::Ring), 1);
    auto text = DataReader::Serialize(state);
    EXPECT_THAT(text, HasSubstr(R"("receipts":{"Cape":7,"Ring":1})"));
    EXPECT_THAT(text, HasSubstr(R"({"id":"cape","quality":"Mythic"})"));
    // Writing adds the fields that blimp lacked, so only the beginning of its record is compared.
    EXPECT_THAT(text, HasSubstr(R"("adPlacesData":{"blimp":{"showCounter":3,)"));
}

TEST(PlayerState, KeepsTheFieldsThatANewerVersionWroteWithTheRecordsThatTheyBelongTo) {
    const char* text = R"({"heroes":{"archer":{"level":3,"skins":["red",1.5]},"mage":{"pet":{"name":"","age":null}}},
        "equipmentData":{"list":[{"id":"a","runes":[{"id":"fire"}]},{"id":"b"}]},"forge":{"coal":7}})";
    auto state = ReadPlayerState(text, "state");
    // Unknown fields have to follow their record: when b is removed, the runes must still be with
    // a.
    state.equipmentData->list.erase(state.equipmentData->list.begin() + 1);
    state.heroes["archer"].level = 4;
    auto written = DataReader::Serialize(state);
    // Unknown fields come after the known ones of their record. The archer's missing name is
    // written as null, but texts within unknown content stay as they were, such as the empty name
    // of the pet.
    EXPECT_THAT(written, HasSubstr(R"("archer":{"level":4,"rating":0,"name":null,"parts":0,"skins":["red",1.5]})"));
    EXPECT_THAT(written, HasSubstr(R"("parts":0,"pet":{"name":"","age":null}})"));
    EXPECT_THAT(written, HasSubstr(R"("gearSlotName":null,"runes":[{"id":"fire"}]}],)"));
    EXPECT_THAT(written, testing::EndsWith(R"("forge":{"coal":7}})"));
    EXPECT_EQ(DataReader::Serialize(ReadPlayerState(written, "state")), written);
}

TEST(PlayerState, TakesANewerCopyWithoutMovingItsRecords) {
    PlayerState state, newer;
    state.heroes["archer"].level = 1;
    state.heroes["gone"];
    state.resources.emplace();
    // These references are taken before the assignment and used after it, so the records must be
    // overwritten in place. Replaced records would leave them dangling.
    auto& archer = state.heroes.At("archer");
    auto& resources = *state.resources;

    newer.heroes["mage"];
    newer.heroes["archer"].level = 9;
    newer.resources = {.coins = 50};
    // The assignment takes over the entries and the order of newer: "gone" disappears, mage comes
    // first, and archer gets level 9 at its old address.
    state = newer;
    EXPECT_EQ(&state.heroes.At("archer"), &archer);
    EXPECT_EQ(archer.level, 9);
    EXPECT_EQ(state.heroes.begin()->first, "mage");
    EXPECT_EQ(state.heroes.size(), 2u);
    // An optional that already holds a value assigns to it, which is why state.resources was
    // filled beforehand.
    EXPECT_EQ(resources.coins, 50);
}
