/*
 * Checks what PlayerState::Migration makes of new, old and damaged saves. The tests get a state
 * from JSON, from LoadPlayerState or from nothing, let Complete migrate it, and compare the result
 * with the test balance. The migration can also import the keys of the oldest versions from
 * Engine::Preferences(), and IsMigrationDone records that this is over. To make a write fail, a
 * test puts a folder in its way, named like the preference's file plus "~", and fetches the errors
 * with TakeErrors.
 */
#include "engine/system/Preferences.h"
#include "settings/balance/DataReader.h"
#include "state/TestBalance.h"
#include "state/records/PlayerState.h"
#include "state/saving/OldPreferences.h"
#include "state/saving/PlayerStateFile.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

class Migration : public testing::Test {
protected:
    PlayerState Read(const char* text) { return Complete(DataReader::Deserialize<PlayerState>(text)); }
    PlayerState Complete(PlayerState state) {
        // The start of the game also does this once before the balance has been loaded.
        state.Migration(nullptr, nullptr);
        // The first pass must cope with null pointers and leave the state fit for this one, which
        // can look up heroes, starting amounts and shop items.
        state.Migration(&balance.data, balance.settings.get());
        return state;
    }
    static std::vector<std::pair<int, int>> LevelsAndRanks(const PlayerState& state) {
        std::vector<std::pair<int, int>> all;
        for (auto& [name, hero] : state.heroes) all.emplace_back(hero.level, hero.rating);
        return all;
    }

    TestEngine engine;
    TestBalance balance;
};

TEST_F(Migration, ANewPlayerStartsComplete) {
    auto state = Complete(LoadPlayerState());
    EXPECT_EQ(state.character, "archer");
    // The start character has rank 1. Rank 0 means that a hero is locked.
    EXPECT_THAT(LevelsAndRanks(state), ElementsAre(Pair(1, 1), Pair(1, 0), Pair(1, 0)));
    EXPECT_EQ(DataReader::Serialize(*state.resources),
              R"({"coins":0,"energy":30,"gems":5,"keys":0,)"
              R"("receipts":{"Hat":0,"Medallion":0,"Ring":0,"Pants":0,"Socks":0}})");
    EXPECT_TRUE(state.economyData->isFixedLootBoxEnabled);
    EXPECT_TRUE(state.economyData->adPlacesData.contains(AdvPlacement::revive));
    EXPECT_TRUE(state.settingsData->isHapticOn);
    EXPECT_TRUE(state.allTutorialsData->allTutorials.contains("first"));
    EXPECT_TRUE(state.achievementsData->achievementsData.contains("kills"));
    EXPECT_EQ(state.gameData.metaboostsData.metaboostDurations.size(), 2u);

    EXPECT_TRUE(SavePlayerState(state));
    auto text = DataReader::Serialize(state);
    EXPECT_EQ(DataReader::Serialize(Complete(LoadPlayerState())), text) << "a second start changes nothing";

    balance.data.economyBalanceData.achievementsBalanceData.achievementsSequences.clear();
    EXPECT_FALSE(Complete({}).achievementsData);
}

TEST_F(Migration, HeroesFromBeforeRanksGetTheRankOfTheirLevel) {
    auto state = Read(R"({"heroes":{"archer":{"level":2,"name":"archer"},"mage":{"level":9,"parts":10}}})");
    // The old level is taken as the rank, and the hero gets the last level of this rank. 2 becomes
    // rank 2, which ends at level 6; 9 is cut to the highest rank, 4, which ends at level 12.
    EXPECT_THAT(LevelsAndRanks(state), ElementsAre(Pair(6, 2), Pair(12, 4), Pair(1, 0)));

    // In newer saves, a hero without a rank is locked.
    state = Read(R"({"heroes":{"archer":{"level":2,"rating":1},"mage":{"level":1,"parts":10}}})");
    // The archer's level 2 stays 2 because the save already has ratings, and the mage's 10 parts
    // don't earn a rank.
    EXPECT_THAT(LevelsAndRanks(state), ElementsAre(Pair(2, 1), Pair(1, 0), Pair(1, 0)));
}

TEST_F(Migration, NoHeroStaysBelowTheFirstLevel) {
    auto state = Read(R"({"heroes":{"archer":{"rating":1},"mage":{"level":-3,"rating":2}}})");
    // Only the level is raised to 1. The mage keeps rank 2, although the levels of this rank begin
    // at 4 in the balance.
    EXPECT_THAT(LevelsAndRanks(state), ElementsAre(Pair(1, 1), Pair(1, 2), Pair(1, 0)));
}

TEST_F(Migration, ReceiptsOfANewTypeBeginAtNone) {
    auto state = Read(R"({"resources":{"receipts":{"Ring":7}}})");
    EXPECT_EQ(state.resources->receipts.At(GearType::Ring), 7);
    EXPECT_EQ(state.resources->receipts.At(GearType::Hat), 0);
}

TEST_F(Migration, AHeroWhoLeftTheGameIsSelectedNoMore) {
    EXPECT_EQ(Read(R"({"character":"mage"})").character, "mage");
    EXPECT_EQ(Read(R"({"character":"ghost"})").character, "archer");
}

TEST_F(Migration, TheOldestSavesMigrateAsIfThroughEveryVersionBetween) {
    auto& old = Engine::Preferences();
    old.Set("resource.coins", 0.f);
    // Amounts were stored as floats. The import drops the fraction, so 12.7 becomes 12.
    old.Set("resource.gems", 12.7f);
    old.Set("resource.receipts.Ring", 3.f);
    old.Set("character.archer.level", 2);
    old.Set("character.mage.level", 3);
    old.Set("magicparts.mage", 7.f);
    old.Set("character", "mage");
    old.Set("settings.haptic", 0);
    old.Set("resource.energy.last_added", "1700000000000");
    old.Set("CurrentLevelIndex", 4);

    auto imported = Complete({});
    EXPECT_FALSE(imported.settingsData->isHapticOn);
    EXPECT_EQ(imported.miscData.lastAddEnergyStamp, 1700000000000);
    // A version between saved levels without a rating. Both ways must end in the same heroes, so
    // the import must not follow a different rule for ranks.
    auto between = Read(R"({"heroes":{"archer":{"level":2,"name":"archer"},
        "mage":{"level":3,"name":"mage","parts":7},"knight":{"level":1,"name":"knight"}}})");
    EXPECT_EQ(DataReader::Serialize(imported.heroes), DataReader::Serialize(between.heroes));
    EXPECT_EQ(imported.character, "mage");
    EXPECT_EQ(imported.resources->gems, 12);
    EXPECT_EQ(imported.resources->receipts.At(GearType::Ring), 3);
    EXPECT_EQ(imported.level->current, 4);

    EXPECT_EQ(Complete({}).character, "archer") << "taken over once";
    // This test never calls SavePlayerState, so the 12 gems prove that the import itself saved the
    // state.
    EXPECT_EQ(LoadPlayerState().resources->gems, 12) << "the old ones are forgotten, so these must be safe";
}

TEST_F(Migration, AnUnreadableStampDoesNotKeepTheOldGemsOut) {
    Engine::Preferences().Set("resource.gems", 1.f);
    Engine::Preferences().Set("resource.energy.last_added", "yesterday");
    // The stamp isn't a number. Only this value may be lost: the gems still arrive, and the import
    // counts as done.
    EXPECT_EQ(Complete({}).resources->gems, 1);
    EXPECT_EQ(Engine::Preferences().Int("IsMigrationDone"), 1);
}

TEST_F(Migration, AnImportOntoAFullDiskIsDoneWithTheFirstSaveThatSucceeds) {
    Engine::Preferences().Set("resource.gems", 5.f);
    auto inTheWay = Engine::Preferences().Path("PlayerState") += "~";
    std::filesystem::create_directories(inTheWay);
    auto state = Complete({});
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("isn't saved")));
    // The mark must wait for the state. If it were set now, the next start would skip the import
    // and the 5 gems would be gone.
    EXPECT_EQ(Engine::Preferences().Int("IsMigrationDone"), 0);
    std::filesystem::remove(inTheWay);
    state.resources->gems = 50;
    EXPECT_TRUE(SavePlayerState(state));
    EXPECT_EQ(Engine::Preferences().Int("IsMigrationDone"), 1);
    EXPECT_EQ(Complete(LoadPlayerState()).resources->gems, 50);
}

TEST_F(Migration, AMarkThatAFullDiskRefusedComesWithTheNextSave) {
    Engine::Preferences().Set("resource.gems", 5.f);
    auto inTheWay = Engine::Preferences().Path("IsMigrationDone") += "~";
    std::filesystem::create_directories(inTheWay);
    ForgetOldPreferences();  // called after a copy from another device has replaced the state
    PlayerState newer;
    newer.resources.emplace().gems = 50;
    newer = Complete(newer);
    // The mark isn't on disk yet, but the old 5 gems must not replace the 50.
    EXPECT_EQ(newer.resources->gems, 50);
    std::filesystem::remove(inTheWay);
    EXPECT_TRUE(SavePlayerState(newer));
    EXPECT_EQ(Engine::Preferences().Int("IsMigrationDone"), 1);
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("the oldest versions")));
}

TEST_F(Migration, AFailedImportIsTriedAgain) {
    Engine::Preferences().Set("resource.gems", 1.f);
    auto inTheWay = Engine::Preferences().Path("resource.energy.last_added") += "~";
    std::filesystem::create_directories(inTheWay);  // because of this folder, the time stamp can't be written
    Complete({});
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("Cant migrte playerPrefsWrapper")));
    std::filesystem::remove(inTheWay);
    // The failure left the old values and no mark, so the second attempt finds the gem again.
    EXPECT_EQ(Complete({}).resources->gems, 1);
}

TEST_F(Migration, ShopItemsLoseTheDotsOfTheirIds) {
    auto state = Read(R"({"shopData":{"temporaryOffers":{"shop.offers.hero":{"purchasedCount":3}},
        "rolledPreBoosters":{"shop.ice":{}}}})");
    // The two maps change differently: a temporary offer keeps only the part after the last dot, a
    // pre-booster gets an underscore for its dot.
    EXPECT_EQ(state.shopData->temporaryOffers.At("hero").purchasedCount, 3);
    EXPECT_TRUE(state.shopData->rolledPreBoosters.contains("shop_ice"));

    // Both ids would become "hero". The clash is reported, and the dotted entry stays rather than
    // overwrite the other.
    state = Read(R"({"shopData":{"temporaryOffers":{"shop.hero":{},"hero":{}}}})");
    EXPECT_THAT(engine.TakeErrors(), testing::Each(HasSubstr("temporary offers")));
    EXPECT_TRUE(state.shopData->temporaryOffers.contains("shop.hero"));
}

TEST_F(Migration, RunningMetaboostsMoveOutOfTheShop) {
    const char* text = R"({"shopData":{"metaBoosts":{"double":{"coolDownStartTime":50}}}})";
    auto state = Read(text);
    // The balance has no shop item "double" yet, so the boost can't be converted and must wait in
    // the shop.
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("\"double\"")));
    EXPECT_EQ(state.shopData->metaBoosts.size(), 1u);

    balance.data.economyBalanceData.shopItems[7] = {
        .id = "double", .reward = ShopItemRewardBalanceData{.metaboosters = {"DoubleWinLoot"}}};
    state = Complete(state);
    EXPECT_EQ(state.gameData.metaboostsData.metaboostDurations.At(MetaboostType::X2Loot).startWorkTime, 50);
    EXPECT_TRUE(state.shopData->metaBoosts.empty());
}

TEST_F(Migration, WhatCantBeWrittenOrReadLeavesTheSavedTextAlone) {
    auto state = Complete({});
    EXPECT_TRUE(SavePlayerState(state));
    auto text = Engine::Preferences().Text("PlayerState");
    // JSON has no infinity, so the save has to fail before the stored text is touched.
    state.statisticData->levelStatDatas[1].attemptDurationSec = INFINITY;
    EXPECT_FALSE(SavePlayerState(state));
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("isn't finite")));
    EXPECT_EQ(Engine::Preferences().Text("PlayerState"), text);

    Engine::Preferences().Set("PlayerState", "{\"level\":");
    // JSON that was cut off must raise a failure that names the preference. An empty state in its
    // place could be saved over the text.
    EXPECT_THAT(FailureOf([] { LoadPlayerState(); }), HasSubstr("PlayerState"));
    EXPECT_EQ(Engine::Preferences().Text("PlayerState"), "{\"level\":");
}
