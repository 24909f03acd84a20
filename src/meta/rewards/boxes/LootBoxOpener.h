#pragma once

#include "engine/world/Component.h"
#include "online/analytics/RewardOrigins.h"
#include "state/currencies/IRewardData.h"
#include "state/currencies/UnconventionalResourcesSettings.h"

/// Opens loot boxes: grants and saves the content, then shows it. The callback is called when the player has seen it.
class LootBoxOpener : public Component {
public:
    using Callback = std::function<void()>;
    using Actions = std::vector<LootBoxAction>;

    static LootBoxOpener& Instance();

    /// Takes the box's price in keys and gems. Returns false, without a change, when the player can't pay it.
    bool Open(const LootBox&, Callback, ChestOrigin);
    // These don't count the box for its root: the caller must do that.
    void OpenWithoutPrice(const LootBox&, Callback, ChestOrigin, bool isFree);
    void OpenWithoutPriceWithActions(const LootBox&, Actions, Callback, ChestOrigin, bool isFree);

    /// The content for the box, from the fixed boxes or random. Nothing is granted. Throws for errors in the balance.
    static Actions Calculate(const LootBox&);
    /// The content of all these boxes, merged and sorted.
    static Actions Calculate(const std::vector<LootBoxSettings>& boxes, const std::vector<FixedLootBoxSettings>& fixed);

    void OnCreate() override;

    FIELDS(LootBoxOpener)
};
