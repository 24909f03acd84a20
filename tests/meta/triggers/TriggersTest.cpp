/*
 * Feeds events to the triggers module and records which trigger ids call back, in which order. The
 * constructor fills the table of triggers first and only then creates the module, with one
 * subscription for each id. Fired hands over the record and empties it, so each check sees only
 * what came since the last one.
 */
#include "battle/level/result/LevelCompleteData.h"
#include "core/events/EventService.h"
#include "meta/triggers/TriggersModule.h"
#include "state/StateGame.h"
#include "state/currencies/CurrencyModule.h"
#include "ui/screens/menu/PopupQueue.h"

using testing::ElementsAre;

namespace {

class TriggersTest : public StateGame {
protected:
    TriggersTest() {
        auto& all = balance.data.economyBalanceData.triggers;
        all["dungeon"].dungeonOpened = true;
        all["upgrade"].heroUpgrade = false;  // the value doesn't matter: it is enough that the field exists
        all["second"].heroUpgrade = true;
        all["free"].mainMenuFree = true;
        all["mage"].heroPurchased = "mage";
        all["tired"].notEnoughEnergy = true;
        all["bought"].anyPurchase = true;
        all["first"].canFirstHeroUpgrade = true;
        // The module is optional so that it can be made after the table is filled, and destroyed
        // in the middle of a test.
        triggers.emplace(balance.data, currencies);
        for (auto& [id, trigger] : all) triggers->SubscribeTriggers(hear, {id});
    }
    std::vector<std::string> Fired() { return std::exchange(fired, {}); }

    ResourceSettings& resources = Runtime::ResourceSettings();
    CurrencyModule currencies{resources.coins, resources.gems, resources.keys};
    std::optional<TriggersModule> triggers;
    std::vector<std::string> fired;
    TriggersModule::Callback hear = [this](auto& id, auto& data) {
        fired.push_back(id + (data ? " " + data->heroName : ""));
    };
};

}  // namespace

TEST_F(TriggersTest, AnEventFiresTheFirstThatAsksForIt) {
    // One report calls back once for each mention of the id, so "own" comes twice. After Dispose
    // it no longer comes.
    auto twice = triggers->SubscribeTriggers(hear, {"own", "own"});
    triggers->ReportHeroUpgrade();
    triggers->ReportGearFuse();
    triggers->ReportDungeonOpened();
    PopupQueue::OnEnd.Raise();
    for (auto* id : {"own", "unknown"}) triggers->ReportExternalTrigger(id);
    twice->Dispose();
    triggers->ReportExternalTrigger("own");
    // The queue's signal is static and outlives the module, so the second raise must find no
    // subscriber left.
    triggers.reset();
    PopupQueue::OnEnd.Raise();
    EXPECT_THAT(Fired(), ElementsAre("upgrade", "dungeon", "free", "own", "own"));
}

TEST_F(TriggersTest, FirstPartsAndTooLittleEnergyFire) {
    // Only the step from 0 to 3 parts fires, as the mage is new then. The step from 3 to 5
    // doesn't.
    for (float parts : {0, 3, 5}) resources.MagicParts("mage").SetValue(parts);
    balance.settings->data.energyCampaignPlayPrice = 5;
    // A level costs 5: with 5 energy the failure stays silent, with 4 it fires.
    for (float energy : {5, 4}) {
        resources.energy->SetValue(energy);
        Runtime::EventService().Battle.LevelFailed.Publish({});
    }
    EXPECT_THAT(Fired(), ElementsAre("mage", "tired"));
}

TEST_F(TriggersTest, SomeFireAFewFramesLater) {
    Signal<> purchase;
    triggers->LateInit(purchase);
    purchase.Raise();
    triggers->ReportCanFirsUpgrade({"archer"});
    EXPECT_THAT(Fired(), ElementsAre());
    // The purchase was raised first but fires last, in the tenth frame. The upgrade comes within
    // the first nine.
    engine.Frames(9);
    EXPECT_THAT(Fired(), ElementsAre("first archer"));
    engine.Frames();
    EXPECT_THAT(Fired(), ElementsAre("bought"));
}
