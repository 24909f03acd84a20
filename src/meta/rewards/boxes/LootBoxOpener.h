#pragma once

#include "engine/world/Component.h"
#include "online/analytics/RewardOrigins.h"
#include "state/currencies/IRewardData.h"
#include "state/currencies/UnconventionalResourcesSettings.h"

/// Opens loot boxes: their content is granted and saved, and then shown. The callback comes when the player has seen
/// it.
class LootBoxOpener : public Component {
public:
    using Callback = std::function<void()>;
    using Actions = std::vector<LootBoxAction>;

    static LootBoxOpener& Instance();

    /// For both its prices. False, and nothing happens, when the player can't pay them.
    bool Open(const LootBox&, Callback, ChestOrigin);
    // These leave it to their caller to count the box for its root.
    void OpenWithoutPrice(const LootBox&, Callback, ChestOrigin, bool isFree);
    void OpenWithoutPriceWithActions(const LootBox&, Actions, Callback, ChestOrigin, bool isFree);

    /// What the box would hold now, by script or by chance. Nothing is granted. Throws when the balance is wrong.
    static Actions Calculate(const LootBox&);
    /// All that these hold, merged and sorted.
    static Actions Calculate(const std::vector<LootBoxSettings>& boxes, const std::vector<FixedLootBoxSettings>& fixed);

    void OnCreate() override;

    FIELDS(LootBoxOpener)
};
