/*
 * Implements one owned piece of gear: loading and saving it, paying for upgrades, wearing it, and
 * starting its effects in battle. Upgrading, equipping and unequipping follow one pattern:
 * CatchUp() takes over the stored values, the change is made on this object, and
 * EquipData::ReplaceItemById() stores it and notifies the listeners. Prices and level caps come
 * from the balance, while coins and receipts come from the resource settings.
 */
#include "state/gear/EquipGear.h"

#include <fmt/format.h>

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/Combat.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/variables/FloatVariable.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "meta/triggers/TriggersModule.h"
#include "online/analytics/StatModule.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

/// A random id like "0f8fad5b-d9cb-469f-a165-70867728950e".
static std::string NewId() {
    // Only the x are replaced. The fixed 4 and a mark the id as a random UUID (version 4).
    std::string id = "xxxxxxxx-xxxx-4xxx-axxx-xxxxxxxxxxxx";
    for (char& digit : id)
        if (digit == 'x') digit = "0123456789abcdef"[Engine::Random().Range(0, 16)];
    return id;
}

EquipGear::EquipGear(std::shared_ptr<const Gear> gear, GearQuality quality, int level)
    : id(NewId()), gear(std::move(gear)), properties{quality, level} {}

EquipGear::EquipGear(const EquipItemData& data)
    : id(data.id),
      gear(Runtime::GameSettings().InstantiateGear(data.name)),
      properties{GearQuality(data.quality), data.level} {
    // The cast above accepts unknown numbers, so the check is made here. EquipItem::Parse()
    // catches the error and keeps the item as it was saved.
    if (!IsEnumerator(properties.quality))
        throw Error(fmt::format("{} of the unknown quality {}", data.name, data.quality));
    // An unknown slot name is no error; the slot just stays Default.
    if (auto* slot = TypeOf<GearSlotName>().FindEnumerator(data.gearSlotName))
        properties.gearSlotName = GearSlotName(slot->number);
}

EquipItemData EquipGear::Export() const {
    return {.id = id,
            .name = gear->Name(),
            .kind = kind,
            .owner = owner,
            .quality = int(properties.quality),
            .level = properties.level,
            .gearSlotName = NameOf(properties.gearSlotName)};
}

std::string EquipGear::GetStatId(const std::string& gearId, GearQuality quality, int level) {
    return fmt::format("{}_{}-{}", gearId, NameOf(quality), level);
}

int EquipGear::MaxLevel() const {
    auto& caps = Runtime::GameSettings().data.equipmentLevelCap;
    auto cap = std::ranges::find(caps, properties.quality, &EquipmentLevelCap::quality);
    // The -1 makes CanUpgrade() refuse, since no level from 0 up is below it.
    return cap == caps.end() || (cap->quality == GearQuality::Common && cap->maxLevel == 0) ? -1 : cap->maxLevel;
}

const EquipmentCost* EquipGear::CostOfNextLevel() const {
    auto& costs = Runtime::GameSettings().data.equipmentCost;
    // Levels count from 1: level 1 reads entry 0, and with 10 entries level 11 has no price.
    if (properties.level < 1 || properties.level > int(costs.size())) return nullptr;
    auto& cost = costs[properties.level - 1];
    // An entry that holds only zeros counts as no price, not as a free upgrade.
    return cost.level || cost.softAmount || cost.specialAmount ? &cost : nullptr;
}

int EquipGear::SoftAmountToNextLevel() const {
    auto* cost = CostOfNextLevel();
    return cost ? cost->softAmount : -1;
}
int EquipGear::SpecialAmountToNextLevel() const {
    auto* cost = CostOfNextLevel();
    return cost ? cost->specialAmount : -1;
}

bool EquipGear::CanUpgrade() const {
    auto& resources = Runtime::ResourceSettings();
    // The price must be tested before the amounts: without one they are -1, and a balance of 0
    // would be enough.
    return properties.level < MaxLevel() && CostOfNextLevel() &&
           resources.coins->Value() >= float(SoftAmountToNextLevel()) &&
           resources.Receipts(gear->type).Value() >= float(SpecialAmountToNextLevel());
}

bool EquipGear::CatchUp() {
    auto stored = Runtime::EquipData().FindGear(id);
    if (!stored) return false;
    // Overwrites what was changed in this object but not stored, so callers make their changes
    // after this.
    owner = stored->owner;
    properties = stored->properties;
    foreignFields = stored->foreignFields;
    return true;
}

void EquipGear::UpgradeToNextLevel() {
    // The conditions are checked against the stored level, not against what an outdated screen
    // still shows.
    if (!CatchUp() || !CanUpgrade()) return;
    auto& resources = Runtime::ResourceSettings();
    auto& receipts = resources.Receipts(gear->type);
    // Read before the level rises, because the price depends on it: at level 3 it comes from entry
    // 2, afterwards it would come from entry 3.
    int coins = SoftAmountToNextLevel(), materials = SpecialAmountToNextLevel();
    resources.coins->SetValue(resources.coins->Value() - float(coins));
    receipts.SetValue(receipts.Value() - float(materials));
    ++properties.level;
    // Counted before ReplaceItemById(), since that saves the state.
    CountUp(Runtime::PlayerState().statisticData->gearUpgradeCount);
    Runtime::EquipData().ReplaceItemById(*this);
    // The modules for analytics and triggers may be absent. The report sees the new level, since
    // `level` has already been raised.
    if (auto& stats = GameServices::Instance().statModule) {
        stats->ReportMaterialSpend(gear->type, materials, "upgrade");
        stats->ReportCurrencySpent(NameOf(CurrencySpentTargets::item_upgrade), coins, 0, 0, 0);
        stats->ReportEquipItemUpgrade(*this, coins, materials);
    }
    if (auto& triggers = GameServices::Instance().triggersModule) triggers->ReportGearUpgrade();
}

bool EquipGear::IsDressed() const {
    return owner == Runtime::PlayerSettings().Character();
}

bool EquipGear::IsNew() const {
    auto& seen = Runtime::EquipData().SeenGearNames();
    // Compares names and not ids, so a second piece of gear that was seen before isn't new.
    return std::ranges::find(seen, gear->Name()) == seen.end();
}

void EquipGear::SetSeen() {
    // The name is noted even if the piece is gone. Storing the otherwise unchanged item afterwards
    // is what notifies the listeners.
    if (IsNew()) Runtime::EquipData().SeenGearNames().push_back(gear->Name());
    if (CatchUp()) Runtime::EquipData().ReplaceItemById(*this);
}

bool EquipGear::Equip(GearSlotName slot) {
    if (!CatchUp()) return false;
    auto& hero = Runtime::PlayerSettings().Character();
    if (auto occupant = GearSlot::GetItemAtSlot(slot, hero)) {
        // Already in place, so nothing is stored or reported.
        if (occupant->id == id) return true;
        occupant->owner.clear();  // isn't reported to analytics, unlike gear that the player takes off
        occupant->properties.gearSlotName = GearSlotName::Default;
        // The old piece is stored first. Otherwise two pieces would claim the slot, and the next
        // load would take one of them off.
        Runtime::EquipData().ReplaceItemById(*occupant);
    }
    // The piece itself records its hero and slot, so these two lines also remove it from its
    // former place, even from another hero.
    owner = hero;
    properties.gearSlotName = slot;
    if (auto& stats = GameServices::Instance().statModule) stats->ReportEquipItemEquipped(*this);
    return Runtime::EquipData().ReplaceItemById(*this);
}

bool EquipGear::Equip() {
    auto& slots = GearSlot::GetGearSlotNamesByGearType(gear->type);
    auto& hero = Runtime::PlayerSettings().Character();
    auto free = std::ranges::find_if(slots, [&](auto slot) { return GearSlot::IsAvailable(slot, hero); });
    // A type without slots returns false here, before front() is called on an empty list.
    return !slots.empty() && Equip(free == slots.end() ? slots.front() : *free);
}

bool EquipGear::Unequip() {
    if (!CatchUp()) return false;
    // Keeps the hero's name for the report, since `owner` is cleared at the same time.
    std::string wearer = std::exchange(owner, {});
    properties.gearSlotName = GearSlotName::Default;
    if (auto& stats = GameServices::Instance().statModule) stats->ReportEquipItemUnEquipped(*this, wearer);
    return Runtime::EquipData().ReplaceItemById(*this);
}

std::string EquipGear::GetQualityTranslationKey(GearQuality quality) {
    static constexpr const char* keys[] = {"rarity.normal", "rarity.great", "rarity.rare", "rarity.epic"};
    // The unsigned cast turns negative numbers into huge ones, so one comparison covers both ends
    // of the array.
    return std::size_t(quality) < std::size(keys) ? keys[int(quality)] : "";
}

std::string EquipGear::GetReceiptTranslationKey(GearType type) {
    // Hats get no key here; ReceiptName() adds the term for them.
    return type <= GearType::Hat || type > GearType::Socks ? "" : "equip.receipt." + NameOf(type);
}

std::string EquipGear::ReceiptName(GearType type) {
    return type == GearType::Hat ? "reward.hatreceipt" : GetReceiptTranslationKey(type);
}

void EquipGear::ApplyOnStart(Combat& hero) const {
    // Hides the member `owner`: this is the battle object that the effects act on, not a hero's
    // name.
    auto* owner = hero.Owner().Find<IAbilityEnemy>();
    if (!owner) return;
    // Apply() runs right here, while the capture is created, and not when the hero is destroyed.
    // The callback holds the effects and doesn't use this object, so they can still be disposed
    // after the item has been replaced.
    hero.BeforeDestroy.Subscribe([effects = gear->Apply(*owner, properties.quality, properties.level)] {
        for (auto& effect : effects) effect->Dispose();
    });
}
