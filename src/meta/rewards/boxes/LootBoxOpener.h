#pragma once

#include "engine/world/Component.h"
#include "online/analytics/RewardOrigins.h"
#include "state/currencies/IRewardData.h"
#include "state/currencies/UnconventionalResourcesSettings.h"

/// Opens loot boxes. Grants and saves their content, and then shows it. The callback is
/// called when the player has seen it.
class LootBoxOpener : public Component {
public:
    using Callback = std::function<void()>;
    using Actions = std::vector<LootBoxAction>;

    static LootBoxOpener& Instance();

    /// Takes the price of the box, in keys and gems. If the player can't pay it, returns false and changes nothing.
    bool Open(const LootBox&, Callback, ChestOrigin);
    // These functions don't count the box as opened, so the caller must do that.
    void OpenWithoutPrice(const LootBox&, Callback, ChestOrigin, bool isFree);
    void OpenWithoutPriceWithActions(const LootBox&, Actions, Callback, ChestOrigin, bool isFree);

    /// Determines the content of the box, either fixed or random, but doesn't grant it.
    /// Throws if the balance has errors.
    static Actions Calculate(const LootBox&);
    /// The content of all these boxes, merged and sorted.
    static Actions Calculate(const std::vector<LootBoxSettings>& boxes, const std::vector<FixedLootBoxSettings>& fixed);

    void OnCreate() override;

    FIELDS(LootBoxOpener)
};
