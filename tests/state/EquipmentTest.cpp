/*
 * Runs the player's equipment through loading, wearing, sorting, fusing and upgrading, and
 * compares the result with the saved list. The store and `state->equipmentData->list` are two
 * views of the same items: a test that edits the list calls Reload to bring the change into the
 * store, and changes made through the store or a piece are written back to the list. Many tests
 * compare the order of the pieces too, so a change of sorting or of the place where an item is put
 * back shows up here.
 */
#include "settings/balance/DataReader.h"
#include "state/StateGame.h"
#include "state/gear/EquipAbility.h"
#include "state/gear/EquipDataProvider.h"
#include "state/gear/Fusing.h"

using testing::ElementsAre;
using testing::HasSubstr;
using Slot = GearSlotName;
using Quality = GearQuality;

class EquipmentTest : public StateGame {
protected:
    /// Describes each piece of gear, its slot and the hero who wears it, for example as "Ring RingLeft archer".
    static std::vector<std::string> Worn() {
        // Unworn pieces are listed too. They have the slot Default and no owner, so their text
        // ends in a space, as in "Ring Default ".
        std::vector<std::string> all;
        for (auto& gear : Runtime::EquipData().Gear())
            all.push_back(gear->gear->Name() + " " + NameOf(gear->properties.gearSlotName) + " " + gear->owner);
        return all;
    }
    EquipData& store = Runtime::EquipData();
};

TEST_F(EquipmentTest, ItemsKeepTheirSavedForm) {
    auto& saved = state->equipmentData->list;
    // The hat belongs to a hero who isn't in the game, so it is loaded as unworn. The ability
    // isn't gear and doesn't appear in Worn().
    saved = {{.id = "a",
              .name = "Ring",
              .kind = "gear",
              .owner = "archer",
              .quality = 2,
              .level = 4,
              .gearSlotName = "RingLeft"},
             {.id = "b", .name = "Hat", .kind = "gear", .owner = "ghost", .gearSlotName = "sockleft"},
             {.id = "shield", .kind = "ability", .count = 3}};
    store.Reload();
    EXPECT_THAT(Worn(), ElementsAre("Ring RingLeft archer", "Hat Default "));
    // Made of the kind, the name of quality 2 and level 4.
    EXPECT_EQ(store.Gear()[0]->StatId(), "Ring0_Rare-4");

    auto before = DataReader::Serialize(saved[2]);
    // Writes the loaded items back unchanged. The ability must come out in exactly the form it was
    // read from.
    store.SetEquipment(EquipData::Items(store.Equipment()));
    EXPECT_EQ(DataReader::Serialize(saved[2]), before);
}

TEST_F(EquipmentTest, WhatOnlyANewerVersionKnowsIsKeptForIt) {
    auto& saved = state->equipmentData->list;
    // Three things can't be loaded here: an unknown kind, an unknown piece of gear and a quality
    // above Epic. None of them becomes gear, and the cape doesn't block RingLeft, though the save
    // puts it there.
    saved = {{.id = "a", .name = "Owl", .kind = "pet", .owner = "archer", .level = 7, .gearSlotName = "Shoulder"},
             {.id = "b", .name = "Cape", .kind = "gear", .owner = "archer", .quality = 1, .gearSlotName = "RingLeft"},
             {.id = "c", .name = "Ring", .kind = "gear", .quality = 4, .level = 2, .gearSlotName = "Default"}};
    auto before = DataReader::Serialize(saved);
    store.Reload();
    EXPECT_TRUE(Give("Ring")->Equip());
    EXPECT_THAT(Worn(), ElementsAre("Ring RingLeft archer"));
    EXPECT_FALSE(store.FindGear("b"));
    // Takes away the ring that Give added at the end, so that the rest can be compared with the
    // list as it was.
    saved.pop_back();
    EXPECT_EQ(DataReader::Serialize(saved), before);
}

TEST_F(EquipmentTest, APieceCarriesWhatANewerVersionAddedToIt) {
    auto& saved = state->equipmentData->list;
    saved = {{.id = "a", .name = "Ring", .kind = "gear"}, {.id = "b", .name = "Owl", .kind = "pet"}};
    // Each item gets its own id as the value, so a field that moved to another item would be
    // noticed. Equip rewrites the list, with the pet that wasn't loaded still in it.
    for (auto& item : saved) item.foreignFields = {{"rune", item.id}};
    store.Reload();
    EXPECT_TRUE(store.FindGear("a")->Equip());
    ASSERT_EQ(saved.size(), 2u);
    for (auto& item : saved) EXPECT_THAT(DataReader::Serialize(item), HasSubstr(R"("rune":")" + item.id));
}

TEST_F(EquipmentTest, OfTwoPiecesSavedInOneSlotOneIsWorn) {
    EquipItemData ring{.id = "a", .name = "Ring", .kind = "gear", .owner = "archer", .gearSlotName = "RingLeft"};
    // The first keeps RingLeft, and the second loses its slot and its owner.
    state->equipmentData->list = {ring, ring};
    store.Reload();
    EXPECT_THAT(Worn(), ElementsAre("Ring RingLeft archer", "Ring Default "));
}

TEST_F(EquipmentTest, TheGearOfAHeroWhoLeftTheGameBlocksNoSlot) {
    EquipItemData left{.id = "a", .name = "Ring", .kind = "gear", .owner = "ghost", .gearSlotName = "RingLeft"};
    EquipItemData right{.id = "b", .name = "Ring", .kind = "gear", .owner = "ghost", .gearSlotName = "RingRight"};
    state->equipmentData->list = {left, right};
    store.Reload();
    // Both slots were freed by loading, so the first ring goes to the left and the second to the
    // right.
    for (auto* id : {"a", "b"}) EXPECT_TRUE(store.FindGear(id)->Equip());
    EXPECT_THAT(Worn(), ElementsAre("Ring RingLeft archer", "Ring RingRight archer"));
}

TEST_F(EquipmentTest, PiecesThatAreGoneCannotBeFused) {
    EquipData::Gears pieces{Give("Ring"), Give("Ring"), Give("Ring")};
    auto result = std::make_shared<EquipGear>(pieces[0]->gear, Quality::Great, 1);
    auto owned = store.Gear();
    // Only two of the three pieces are still owned. Replace must refuse as a whole, without taking
    // those two or adding the result.
    std::erase(owned, pieces[2]);
    store.SetGear(owned);
    EXPECT_FALSE(Fusing::Replace(pieces, result));
    EXPECT_EQ(store.Gear().size(), 2u);
}

TEST_F(EquipmentTest, AbilitiesOfOneKindAreOneItem) {
    auto ability = [](const char* id, int count) { return std::make_shared<EquipAbility>(id, count); };
    auto ring = std::make_shared<EquipGear>(balance.settings->InstantiateGear("ring0"), Quality::Common, 1);
    // The ice abilities add up to 1 + 2 + 3 = 6, and the sum stands where the last of them stood,
    // after the ring.
    store.SetEquipment({ability("ice", 1), ability("ice", 2), ability("fire", 9), ability("ice", 3), ring});
    std::vector<std::string> ids;
    for (auto& item : store.Equipment()) ids.push_back(item->Id());
    EXPECT_THAT(ids, ElementsAre("fire;9", ring->id, "ice;6"));
    // Gear can't be merged, not even with itself, and an ability can't be merged with gear.
    EXPECT_ANY_THROW(ring->Merge(*ring));
    EXPECT_ANY_THROW(ability("ice", 1)->Merge(*ring));
}

TEST_F(EquipmentTest, GearTakesTheSlotsOfItsType) {
    int told = 0;
    store.OnEquipItemChange.Subscribe([&] { ++told; });
    auto left = Give("Ring"), right = Give("Ring"), third = Give("Ring"), hat = Give("Hat");
    // Forgets what Give may have caused, so that only the calls of Equip are counted.
    told = 0;
    EXPECT_TRUE(left->Equip());
    EXPECT_TRUE(right->Equip());
    EXPECT_TRUE(hat->Equip());
    EXPECT_EQ(told, 3);
    EXPECT_TRUE(left->Equip(Slot::RingLeft));
    EXPECT_EQ(told, 3) << "it sits there already";
    // Both ring slots are taken. The third ring gets RingLeft, and the ring that was there becomes
    // unworn.
    EXPECT_TRUE(third->Equip());
    EXPECT_THAT(Worn(),
                ElementsAre("Ring Default ", "Ring RingRight archer", "Ring RingLeft archer", "Hat SockLeft archer"));
    EXPECT_EQ(state->equipmentData->list[2].owner, "archer");

    // `third` is still held here but is no longer in the store, so Unequip must report failure and
    // tell nobody.
    store.SetGear({});
    told = 0;
    EXPECT_FALSE(third->Unequip());
    EXPECT_EQ(told, 0) << "the player doesn't own it any more";
}

TEST_F(EquipmentTest, GearMovesToTheHeroWhoIsSelected) {
    Give("Ring", Quality::Common, 1, "archer", Slot::RingLeft);
    Give("Ring", Quality::Common, 1, "archer", Slot::RingRight);
    // RingLeft is taken by the first ring already, so this one ends up unworn.
    Give("Ring", Quality::Common, 1, "archer", Slot::RingLeft);
    Give("Pants", Quality::Common, 1, "knight", Slot::Pants);
    // Both rings of the archer, who was selected, go to the mage in the same slots. The knight's
    // pants don't go along and end up unworn.
    Runtime::PlayerSettings().SetCharacter("mage");
    auto moved = Worn();
    EXPECT_THAT(moved, ElementsAre("Ring RingLeft mage", "Ring RingRight mage", "Ring Default ", "Pants Default "));
    store.TransferGear("archer", "mage");
    EXPECT_EQ(Worn(), moved) << "a hero who wears nothing has nothing to give";
    Runtime::PlayerSettings().SetCharacter("mage");
    EXPECT_EQ(Worn(), moved);
}

TEST_F(EquipmentTest, TheBestGearIsWorn) {
    Give("Ring", Quality::Rare, 2);
    Give("Ring", Quality::Rare, 5);
    Give("Ring", Quality::Epic, 1);
    Give("Socks", Quality::Common, 9);
    Give("Hat", Quality::Common, 1);
    Give("Socks", Quality::Common, 10);
    // Quality counts before level, so the epic ring of level 1 is worn next to the rare one of
    // level 5, and the rare one of level 2 stays spare. The hat of level 1 gets a slot before
    // socks of level 9 and 10. The call also sorts the store, which the indexes below rely on.
    store.TransferBestGearToHero();
    EXPECT_THAT(Worn(), ElementsAre("Ring RingLeft archer", "Ring RingRight archer", "Ring Default ",
                                    "Hat SockLeft archer", "Socks SockRight archer", "Socks Default "))
        << "hats come before socks";
    EXPECT_EQ(store.Gear()[1]->properties.level, 5);
    EXPECT_EQ(store.Gear()[4]->properties.level, 10);
    EXPECT_EQ(store.EquippedGear().size(), 4u);
}

TEST_F(EquipmentTest, SpareGearIsSortedForTheGrid) {
    Give("Ring", Quality::Common, 1);
    Give("Ring", Quality::Common, 7);
    Give("Hat", Quality::Common, 1);
    Give("Pants", Quality::Epic, 1);
    Give("Medallion", Quality::Epic, 1, "archer", Slot::Medallion);
    auto names = [](const EquipData::Gears& gears) {
        std::vector<std::string> all;
        for (auto& gear : gears) all.push_back(gear->gear->Name() + std::to_string(gear->properties.level));
        return all;
    };
    // The worn medallion is in neither list. By rarity, the epic pants come first, and pieces of
    // equal quality follow by type and then from the highest level down. By type, quality doesn't
    // bring the pants forward.
    EXPECT_THAT(names(store.GetGearSortedByRarity()), ElementsAre("Pants1", "Hat1", "Ring7", "Ring1"));
    EXPECT_THAT(names(store.GetGearSortedByType()), ElementsAre("Hat1", "Ring7", "Ring1", "Pants1"));
}

TEST_F(EquipmentTest, TheGridHasRowsOfFiveAndOneForReceipts) {
    // The grid is given a function and not a list, so it sees the rings that are added after it
    // was made.
    EquipDataProvider grid([this] { return store.GetGearSortedByType(); }, {}, {}, true);
    for (int i = 0; i < 11; ++i) Give("Ring");
    // Eleven rings fill rows of 5, 5 and 1, and the receipts take the fourth row.
    EXPECT_EQ(grid.GetItemCount(), 4);
    EXPECT_EQ(grid.GearOfRow(0).size(), 5u);
    EXPECT_EQ(grid.GearOfRow(2).size(), 1u);
    EXPECT_FALSE(grid.IsReceiptsRow(2));
    EXPECT_TRUE(grid.IsReceiptsRow(3));
}

TEST_F(EquipmentTest, ThreeAlikeCanBeFusedUnlessTheyAreTheBest) {
    Give("Ring", Quality::Great);
    for (int i = 0; i < 3; ++i) Give("Ring", Quality::Epic);
    for (int i = 0; i < 2; ++i) Give("Ring", Quality::Rare);
    // Three epic rings don't count, because there is no better quality to fuse them into, and two
    // rare ones are too few.
    EXPECT_FALSE(store.FuseActionsExist());
    Give("Ring", Quality::Rare);
    EXPECT_TRUE(store.FuseActionsExist());
}

TEST_F(EquipmentTest, AnUpgradeTakesCoinsAndReceipts) {
    auto& resources = Runtime::ResourceSettings();
    auto ring = Give("Ring");
    // Marked as seen and worn, the ring leaves ActionsExist nothing to report but an upgrade,
    // which can't be paid for yet.
    ring->SetSeen();
    ring->Equip();
    EXPECT_FALSE(store.ActionsExist());
    resources.coins->SetValue(100);
    resources.Receipts(GearType::Ring).SetValue(1);
    ring->UpgradeToNextLevel();
    EXPECT_EQ(ring->properties.level, 1) << "one receipt short";
    resources.Receipts(GearType::Ring).SetValue(9);
    EXPECT_TRUE(store.ActionsExist());
    // The two upgrades cost 10 + 20 coins and 2 + 3 receipts, so 70 of 100 coins and 4 of 9
    // receipts remain.
    ring->UpgradeToNextLevel();
    ring->UpgradeToNextLevel();
    EXPECT_EQ(state->equipmentData->list[0].level, 3);
    EXPECT_EQ(state->resources->coins, 70);
    EXPECT_EQ(state->resources->receipts.At(GearType::Ring), 4);
    EXPECT_EQ(state->statisticData->gearUpgradeCount, 2);
    EXPECT_FALSE(ring->CanUpgrade()) << "the cap of its quality";

    // The balance has no price for this quality. The -1 must be read as "not for sale" and not as
    // a price below what the player has.
    ring->properties.quality = Quality::Rare;
    EXPECT_EQ(ring->SoftAmountToNextLevel(), -1);
    EXPECT_FALSE(ring->CanUpgrade()) << "what has no price isn't sold";
    EXPECT_EQ(Give("Ring", Quality::Epic)->MaxLevel(), -1);
}

TEST_F(EquipmentTest, GearIsNotRaisedPastItsCapThoughThereIsAPrice) {
    // Lowers the cap to 2 while the price of level 3 remains, so only the cap can stop the
    // upgrade.
    for (auto& cap : balance.settings->data.equipmentLevelCap) cap.maxLevel = 2;
    Runtime::ResourceSettings().coins->SetValue(100);
    store.AllReceipts().At(GearType::Ring)->SetValue(9);
    auto ring = Give("Ring", Quality::Common, 2);
    ASSERT_GT(ring->SoftAmountToNextLevel(), 0);
    ring->UpgradeToNextLevel();
    EXPECT_EQ(state->equipmentData->list[0].level, 2);
    EXPECT_EQ(state->resources->coins, 100);
}

TEST_F(EquipmentTest, AnItemThatAScreenHoldsActsOnTheStoredOne) {
    Runtime::ResourceSettings().coins->SetValue(100);
    store.Receipts(GearType::Ring).SetValue(9);
    auto held = Give("Ring"), lost = Give("Ring");
    auto& saved = state->equipmentData->list;
    saved[0].level = 2;  // the change was made on another device
    saved.pop_back();
    store.Reload();

    // `held` was made at level 1, but the stored piece is at level 2 by now. The upgrade leads to
    // level 3 and costs the 20 coins of that step, not the 10 of the first.
    held->UpgradeToNextLevel();
    EXPECT_EQ(saved[0].level, 3);
    EXPECT_EQ(state->resources->coins, 80);
    EXPECT_TRUE(held->Equip(GearSlotName::RingLeft));

    // This piece is gone from the store, so nothing is paid and nothing is worn.
    lost->UpgradeToNextLevel();
    EXPECT_FALSE(lost->Equip(GearSlotName::RingLeft));
    EXPECT_EQ(state->resources->coins, 80);
    EXPECT_FALSE(GearSlot::IsAvailable(GearSlotName::RingLeft, "archer"));
    // With a list given, the slot is judged by that list alone, and `lost` isn't worn.
    EXPECT_TRUE(GearSlot::IsAvailable(GearSlotName::RingLeft, "archer", {lost}));
}

TEST_F(EquipmentTest, AnUnknownQualityOrGearTypeHasNoTextAndNoSlot) {
    for (int number : {-1, 9}) {
        EXPECT_EQ(EquipGear::GetQualityTranslationKey(Quality(number)), "");
        EXPECT_EQ(EquipGear::GetReceiptTranslationKey(GearType(number)), "");
    }
    EXPECT_THAT(GearSlot::GetGearSlotNamesByGearType(GearType(9)), testing::IsEmpty());
    // Just one error is expected, from the request for slots. The translation keys return an empty
    // text without logging.
    EXPECT_THAT(engine.TakeErrors(), testing::ElementsAre("Unknown Gear Type: 9"));
}
