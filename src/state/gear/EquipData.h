#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "state/gear/EquipGear.h"

class FloatVariable;

/// All items that the player owns for the heroes. After changing an item, store it here again: that saves it and
/// notifies the listeners.
class EquipData {
public:
    using Items = std::vector<std::shared_ptr<EquipItem>>;
    using Gears = std::vector<std::shared_ptr<EquipGear>>;

    EquipData();

    const Items& Equipment();
    void SetEquipment(const Items&);
    Gears Gear();
    void SetGear(const Gears&);  ///< replaces all gear; the other items stay
    Gears EquippedGear();        ///< the gear that the selected hero wears
    /// Returns nullptr if the player doesn't own this piece.
    std::shared_ptr<EquipGear> FindGear(const std::string& id);
    /// Stores the item in place of the one with the same id. If there is none, returns false and changes nothing.
    bool ReplaceItemById(EquipItem&);
    /// Reads the saved state again, and creates new items from it.
    void Reload();
    Signal<> OnEquipItemChange;

    bool ActionsExist();      ///< whether there is gear that is new, or that can be upgraded or fused
    bool FuseActionsExist();  ///< whether there are three pieces that can be fused

    /// Gives the second hero the gear that the first hero wears. All other gear is taken off, whoever wears it. If the
    /// first hero wears none, nothing changes.
    void TransferGear(const std::string& fromHeroName, const std::string& toHeroName);
    /// Dresses the selected hero in the best gear: for each slot the rarest, then that of the highest level. Of equally
    /// rare hats and socks, which share two slots, the hats go first.
    void TransferBestGearToHero();

    // The gear that the selected hero doesn't wear, sorted for the equipment screen
    Gears GetGearSortedByRarity();
    Gears GetGearSortedByType();
    static Gears SortedByRarity(Gears);
    Gears GetGearSortedByRarityAndLevel();  ///< sorts all gear, the best first

    std::vector<std::string>& SeenGearNames();
    FloatVariable& Receipts(GearType);
    OrderedMap<GearType, FloatVariable*> AllReceipts();

private:
    Gears SpareGear();

    std::optional<Items> items;  // read from the saved state at the first use
    Disposables disposables;
};
