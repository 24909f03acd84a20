/*
 * Keeps the player's items as objects, parsed from the saved list at the first use. SetGear() and
 * ReplaceItemById() both end in SetEquipment(), which merges the items, writes them to the saved
 * state and then notifies the listeners. The lists of gear are new vectors, but they point to the
 * same objects as the cache. A change to a piece is therefore visible here at once, yet reaches
 * the saved state only when the items are stored again.
 */
#include "state/gear/EquipData.h"

#include <algorithm>
#include <set>
#include <tuple>
#include <utility>

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/Fusing.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

EquipData::EquipData() {
    disposables += Runtime::EventService().Meta.HeroSetAsSelected.Subscribe(
        [this](const std::string& previous, const std::string& next) { TransferGear(previous, next); });
}

const EquipData::Items& EquipData::Equipment() {
    if (!items) items = EquipItem::Parse(Runtime::PlayerState().equipmentData->list);
    return *items;
}

void EquipData::SetEquipment(const Items& changed) {
    // MergeAll() takes its list by value, so `changed` may even be the cached list that is
    // assigned here.
    items = EquipItem::MergeAll(changed);
    auto& saved = Runtime::PlayerState().equipmentData->list;
    saved.clear();
    // Gear and abilities export themselves without `foreignFields`, so these are copied
    // separately; otherwise saving would lose them.
    for (auto& item : *items) saved.emplace_back(item->Export()).foreignFields = item->foreignFields;
    OnEquipItemChange.Raise();
}

std::shared_ptr<EquipGear> EquipData::FindGear(const std::string& id) {
    auto found = std::ranges::find(Equipment(), id, &EquipItem::Id);
    // An id that belongs to something other than gear gives nullptr too.
    return found == Equipment().end() ? nullptr : std::dynamic_pointer_cast<EquipGear>(*found);
}

bool EquipData::ReplaceItemById(EquipItem& changed) {
    Items all = Equipment();
    auto found = std::ranges::find(all, changed.Id(), &EquipItem::Id);
    if (found == all.end()) return false;
    *found = changed.shared_from_this();
    SetEquipment(all);
    return true;
}

void EquipData::Reload() {
    // Screens may still hold the old objects, which no longer belong to the list.
    // EquipGear::CatchUp() brings such an object up to date before a change.
    items.reset();
    OnEquipItemChange.Raise();
}

EquipData::Gears EquipData::Gear() {
    Gears gears;
    for (auto& item : Equipment())
        if (auto gear = std::dynamic_pointer_cast<EquipGear>(item)) gears.push_back(gear);
    return gears;
}

void EquipData::SetGear(const Gears& changed) {
    Items all = Equipment();
    // Items that couldn't be parsed aren't EquipGear, so they stay in the list even if they were
    // saved as gear.
    std::erase_if(all, [](auto& item) { return dynamic_cast<EquipGear*>(item.get()); });
    all.insert(all.end(), changed.begin(), changed.end());
    SetEquipment(all);
}

EquipData::Gears EquipData::EquippedGear() {
    Gears worn = Gear();
    std::erase_if(worn, [](auto& gear) { return !gear->IsDressed(); });
    return worn;
}

bool EquipData::FuseActionsExist() {
    return !Fusing::ReadyKinds(Gear()).empty();
}

bool EquipData::ActionsExist() {
    return FuseActionsExist() ||
           std::ranges::any_of(Gear(), [](auto& gear) { return gear->IsNew() || gear->CanUpgradeDressed(); });
}

void EquipData::TransferGear(const std::string& from, const std::string& to) {
    Gears all = Gear();
    auto isWorn = [&](auto& gear) {
        return gear->owner == from && gear->properties.gearSlotName != GearSlotName::Default;
    };
    // Without this check, the loop below would undress all heroes when the previous one wears
    // nothing.
    if (std::ranges::none_of(all, isWorn)) return;
    std::set<GearSlotName> given;
    for (auto& gear : all) {
        // Decided before `owner` changes, because isWorn() reads it. If two pieces claim the same
        // slot, insert() fails for the second, and that one is taken off.
        bool goes = isWorn(gear) && given.insert(gear->properties.gearSlotName).second;
        gear->owner = goes ? to : "";
        if (!goes) gear->properties.gearSlotName = GearSlotName::Default;
    }
    SetGear(all);
}

/// Sorts by several keys, the first being the most important. Gear that is equal in all of them keeps its order.
template <class Keys>
static EquipData::Gears Sorted(EquipData::Gears gears, Keys keys) {
    // Tuples compare from left to right in ascending order, so the callers negate values that
    // should be sorted downwards: quality 3 becomes -3 and comes before quality 2.
    std::ranges::stable_sort(gears, {}, [&](auto& gear) { return keys(*gear->gear, gear->properties); });
    return gears;
}

void EquipData::TransferBestGearToHero() {
    auto& hero = Runtime::PlayerSettings().Character();
    auto all = GetGearSortedByRarityAndLevel();
    std::set<GearSlotName> given;
    for (auto& gear : all) {
        auto& slots = GearSlot::GetGearSlotNamesByGearType(gear->gear->type);
        // The search claims a slot by testing it, since insert() succeeds once per slot. If a type
        // has two free slots and pieces of quality 3, 3 and 2, the first two pieces get them and
        // the third is left without an owner.
        auto free = std::ranges::find_if(slots, [&](auto slot) { return given.insert(slot).second; });
        gear->owner = free == slots.end() ? "" : hero;
        gear->properties.gearSlotName = free == slots.end() ? GearSlotName::Default : *free;
    }
    SetGear(all);
}

EquipData::Gears EquipData::SpareGear() {
    Gears spare = Gear();
    // Gear of other heroes counts as spare, since IsDressed() asks about the selected hero.
    std::erase_if(spare, [](auto& gear) { return gear->IsDressed(); });
    return spare;
}

EquipData::Gears EquipData::GetGearSortedByRarity() {
    return SortedByRarity(SpareGear());
}

EquipData::Gears EquipData::SortedByRarity(Gears gears) {
    return Sorted(std::move(gears), [](auto& gear, auto& its) {
        return std::tuple(-int(its.quality), gear.type, gear.Name(), -double(its.level));
    });
}

EquipData::Gears EquipData::GetGearSortedByType() {
    return Sorted(SpareGear(), [](auto& gear, auto& its) {
        return std::tuple(gear.type, -int(its.quality), gear.Name(), -double(its.level));
    });
}

EquipData::Gears EquipData::GetGearSortedByRarityAndLevel() {
    // The type comes before the level, so levels decide only between pieces of the same quality
    // and type.
    return Sorted(Gear(),
                  [](auto& gear, auto& its) { return std::tuple(-int(its.quality), gear.type, -double(its.level)); });
}

std::vector<std::string>& EquipData::SeenGearNames() {
    // This is the saved list itself. Adding a name to it raises no event.
    return Runtime::PlayerState().equipmentData->seenGearNames;
}

FloatVariable& EquipData::Receipts(GearType type) {
    return Runtime::ResourceSettings().Receipts(type);
}

OrderedMap<GearType, FloatVariable*> EquipData::AllReceipts() {
    OrderedMap<GearType, FloatVariable*> all;
    for (auto& type : EnumeratorsOf(GearType())) all[GearType(type.number)] = &Receipts(GearType(type.number));
    return all;
}
