/*
 * Keeps the paid energy refundable until the battle's map has loaded or loading has failed;
 * whichever comes first ends both subscriptions.
 */
#include "battle/level/modes/EntryFee.h"

#include "core/events/BattleEvents.h"
#include "state/currencies/ResourceSettings.h"

void InsureEntryFee(int energy) {
    // Weak handles, since the subscribed functions themselves hold this list.
    auto waiting = std::make_shared<std::vector<std::weak_ptr<IDisposable>>>();
    auto settle = [waiting] {
        for (auto& listener : std::vector(*waiting))
            if (auto held = listener.lock()) held->Dispose();
    };
    waiting->push_back(BattleEvents().LevelLoaded.Subscribe(settle));
    waiting->push_back(Runtime::EventService().Game.LoadingFailed.Subscribe([settle, energy](auto&) {
        if (Runtime::InBattleNow()) Runtime::ResourceSettings().AddEnergy(energy);
        settle();
    }));
}
