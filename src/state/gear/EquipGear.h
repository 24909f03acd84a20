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

    std::string id;  ///< unique to this piece
    std::shared_ptr<const Gear> gear;
    EquipGearProperties properties;

    EquipGear(std::shared_ptr<const Gear>, GearQuality, int level);
    explicit EquipGear(const EquipItemData&);

    std::string Id() const override { return id; }
    EquipItemData Export() const override;
    void ApplyOnStart(Combat& hero) const override;
    /// The name of such gear in analytics reports.
    std::string StatId() const { return GetStatId(gear->id, properties.quality, properties.level); }
    static std::string GetStatId(const std::string& gearId, GearQuality, int level);

    int MaxLevel() const;
    int SoftAmountToNextLevel() const;     ///< in coins; -1 when the balance has no price
    int SpecialAmountToNextLevel() const;  ///< in receipts of its type
    bool CanUpgrade() const;
    void UpgradeToNextLevel();

    bool IsDressed() const;  ///< the selected hero wears it
    bool CanUpgradeDressed() const { return CanUpgrade() && IsDressed(); }
    bool IsNew() const;  ///< the player has never looked at gear of this name
    void SetSeen();

    /// Puts it on the selected hero, in place of the gear there. False when the player doesn't own it any more.
    bool Equip(GearSlotName);
    bool Equip();  ///< in a free slot, else in the first that fits
    bool Unequip();

    static std::string GetQualityTranslationKey(GearQuality);
    static std::string GetReceiptTranslationKey(GearType);
    static std::string ReceiptName(GearType);  ///< as GetReceiptTranslationKey(), but with a term for hats too

private:
    /// A screen may hold this object while a sync replaces the player's gear, so every change first copies the stored
    /// item of this id. False when there is none any more.
    bool CatchUp();
    const EquipmentCost* CostOfNextLevel() const;
};
