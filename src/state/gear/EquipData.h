#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "state/gear/EquipGear.h"

class FloatVariable;

/// All that the player owns for his heroes. After a change of an item, it is stored again: that writes the saved state
/// and tells the listeners.
class EquipData {
public:
    using Items = std::vector<std::shared_ptr<EquipItem>>;
    using Gears = std::vector<std::shared_ptr<EquipGear>>;

    EquipData();

    const Items& Equipment();
    void SetEquipment(const Items&);
    Gears Gear();
    void SetGear(const Gears&);  ///< other items stay
    Gears EquippedGear();        ///< by the selected hero
    /// Nullptr when the player doesn't own it.
    std::shared_ptr<EquipGear> FindGear(const std::string& id);
    /// Stores it in the place of the item of its id. False when there is none; then nothing happens.
    bool ReplaceItemById(EquipItem&);
    /// Reads the saved state anew, into new items.
    void Reload();
    Signal<> OnEquipItemChange;

    bool ActionsExist();      ///< something here is worth a look
    bool FuseActionsExist();  ///< the forge has a use for three alike

    /// The other hero puts on what the first one wears; whatever else is worn comes off.
    void TransferGear(const std::string& fromHeroName, const std::string& toHeroName);
    /// Dresses the selected hero in the best there is.
    void TransferBestGearToHero();

    // What the selected hero doesn't wear, for the player to choose from
    Gears GetGearSortedByRarity();
    Gears GetGearSortedByType();
    static Gears SortedByRarity(Gears);
    Gears GetGearSortedByRarityAndLevel();  ///< all gear, the best first

    std::vector<std::string>& SeenGearNames();
    FloatVariable& Receipts(GearType);
    OrderedMap<GearType, FloatVariable*> AllReceipts();

private:
    Gears SpareGear();

    std::optional<Items> items;  // read when first asked for
    Disposables disposables;
};
