#pragma once

#include "settings/catalogue/Gear.h"
#include "state/gear/EquipItem.h"
#include "state/gear/GearSlot.h"

struct EquipGearProperties {
    GearQuality quality = GearQuality::Common;
    int level = 0;
    GearSlotName gearSlotName = GearSlotName::Default;
};

/// A piece of gear that the player owns.
class EquipGear : public EquipItem {
public:
    static constexpr const char* kind = "gear";

    std::string id;  ///< the id of this piece; another piece of the same gear has a different one
    std::shared_ptr<const Gear> gear;
    EquipGearProperties properties;

    EquipGear(std::shared_ptr<const Gear>, GearQuality, int level);
    explicit EquipGear(const EquipItemData&);

    std::string Id() const override { return id; }
    EquipItemData Export() const override;
    void ApplyOnStart(Combat& hero) const override;
    /// The name that analytics reports use for gear of this kind, quality and level.
    std::string StatId() const { return GetStatId(gear->id, properties.quality, properties.level); }
    static std::string GetStatId(const std::string& gearId, GearQuality, int level);

    int MaxLevel() const;
    int SoftAmountToNextLevel() const;     ///< coins for the next level; -1 if the balance has no price
    int SpecialAmountToNextLevel() const;  ///< how many receipts of the gear's type the next level costs
    bool CanUpgrade() const;
    void UpgradeToNextLevel();

    bool IsDressed() const;  ///< whether the selected hero wears it
    bool CanUpgradeDressed() const { return CanUpgrade() && IsDressed(); }
    bool IsNew() const;  ///< whether the player has never looked at gear of this name
    void SetSeen();

    /// Puts the gear on the selected hero, in place of what is in the slot. Returns false if the player doesn't own it
    /// any more.
    bool Equip(GearSlotName);
    bool Equip();  ///< puts it into a free slot, else into the first that fits
    bool Unequip();

    static std::string GetQualityTranslationKey(GearQuality);
    static std::string GetReceiptTranslationKey(GearType);
    static std::string ReceiptName(GearType);  ///< like GetReceiptTranslationKey(), but there is a term for hats too

private:
    /// Copies the stored item with this id into this object. Every change begins with it, since a sync may have
    /// replaced the player's gear while a screen was holding this object. Returns false if the gear is gone.
    bool CatchUp();
    const EquipmentCost* CostOfNextLevel() const;
};
