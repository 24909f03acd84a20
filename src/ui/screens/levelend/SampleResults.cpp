/*
 * Opens the level-end and revive popups with made-up results, so that they can be looked at
 * without playing a battle. The answers are logged or dropped, so nothing is granted or paid for
 * here.
 */
#include "core/Runtime.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Log.h"
#include "meta/rewards/GearHelper.h"
#include "settings/balance/DataReader.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "ui/screens/levelend/LevelEndPopup.h"
#include "ui/screens/levelend/RevivePopup.h"

/// Ten random pieces of gear, and some receipts of each type.
static PickedDrop SampleDrop() {
    PickedDrop found;
    for (int i = 0; i < 10; ++i) {
        // The + 1 is there so that Epic itself can be drawn.
        auto quality = GearQuality(Engine::Random().Range(0, int(GearQuality::Epic) + 1));
        found.gear.push_back(GearHelper::GetGearModel(*AnyOf(GameSettings::GearsBase()), quality));
    }
    // Goes through the receipt types the game data knows, so a new type shows up here by itself.
    for (auto& type : Runtime::EquipData().AllReceipts()) found.AddReceipts(type.first, Engine::Random().Range(1, 20));
    return found;
}

static void LogAnswer(AfterLevelCompleteAction answer) {
    Log::Info(DataReader::Serialize(int(answer)));
}

void LevelSuccessPopup::ShowDebug() {
    // PickedItems::DropCount() is at least 12 for this sample: coins, keys and ten pieces of gear.
    // That is enough for the wide grid with two rows.
    Show({.isWin = true,
          .coins = 1000,
          .keys = 100,
          .x2Allowed = true,
          .currentChapter = 2,
          .stageReached = 50,
          .pickedDrop = SampleDrop()},
         LogAnswer);
}

void LevelFailedPopup::ShowDebug() {
    Show({.coins = 1000,
          .keys = 100,
          .x2Allowed = true,
          .currentChapter = 3,
          .stageReached = 45,
          .isNewBest = true,
          .pickedDrop = SampleDrop()},
         LogAnswer);
}

void RevivePopup::ShowDebug() {
    // Allows both ways of paying, and ignores the answer.
    Show({.isAdReviveAllowed = true, .isGemReviveAllowed = true}, [](auto) {});
}
