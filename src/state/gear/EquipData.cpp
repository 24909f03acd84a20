#include "state/gear/EquipData.h"

#include <algorithm>
#include <set>
#include <string_view>
#include <tuple>
#include <utility>

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/Fusing.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/ShownStats.h"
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
    items = EquipItem::MergeAll(changed);
    auto& saved = Runtime::PlayerState().equipmentData->list;
    saved.clear();
    for (auto& item : *items) saved.emplace_back(item->Export()).foreignFields = item->foreignFields;
    OnEquipItemChange.Raise();
}

std::shared_ptr<EquipGear> EquipData::FindGear(const std::string& id) {
    auto found = std::ranges::find(Equipment(), id, &EquipItem::Id);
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
    if (std::ranges::none_of(all, isWorn)) return;
    std::set<GearSlotName> given;
    for (auto& gear : all) {
        bool goes = isWorn(gear) && given.insert(gear->properties.gearSlotName).second;
        gear->owner = goes ? to : "";
        if (!goes) gear->properties.gearSlotName = GearSlotName::Default;
    }
    SetGear(all);
}

/// Sorts by several keys, the first being the most important. Gear that is equal in all of them keeps its order.
template <class Keys>
static EquipData::Gears Sorted(EquipData::Gears gears, Keys keys) {
    std::ranges::stable_sort(gears, {}, [&](auto& gear) { return keys(*gear->gear, gear->properties); });
    return gears;
}

static EquipData::Gears SortedByRarityAndLevel(EquipData::Gears gears) {
    return Sorted(std::move(gears),
                  [](auto& gear, auto& its) { return std::tuple(-int(its.quality), gear.type, -double(its.level)); });
}

/// How long the hero stands a fight times how fast he wins it in this gear. The numbers in the menus lack some effects
/// that are percentages; here each counts by its share of a battle.
static double StrengthIn(const EquipData::Outfit& outfit, const PlayerSettingsSync& hero) {
    static const std::map<std::string_view, float> shares = {
        {"DamageNonBossMultiplier", 0.5f}, {"DamageBossMultiplier", 0.5f}, {"DamageReduce", 1}, {"Evasion", 1}};
    EquipData::Gears pieces;
    double factor = 1;
    for (auto& [slot, gear] : outfit) {
        pieces.push_back(gear);
        for (auto& effect : gear->gear->modificators)
            if (auto share = shares.find(effect.name); share != shares.end())
                factor *= 1 + share->second * effect.Value(gear->properties.quality, gear->properties.level) / 100;
    }
    auto shown = ShownStats::Of(hero, pieces);
    return factor * shown.health * shown.attack;
}

/// Whether the piece may take the place of one that comes before it by rarity and level, if it makes the hero stronger:
/// when both are equally good, or when he wears it and it has been upgraded further.
static bool MayReplace(const EquipGear& gear, const EquipGear& chosen) {
    auto &its = gear.properties, &other = chosen.properties;
    if (its.level == other.level) return its.quality == other.quality && gear.gear->type == chosen.gear->type;
    return its.level > other.level && gear.IsDressed() && !chosen.IsDressed();
}

EquipData::Outfit EquipData::BestGear() {
    Outfit best;
    auto all = GetGearSortedByRarityAndLevel();
    for (auto& gear : all)
        for (auto slot : GearSlot::GetGearSlotNamesByGearType(gear->gear->type))
            if (best.try_emplace(slot, gear).second) break;

    PlayerSettingsSync hero(Runtime::PlayerSettings().Character());
    double strength = StrengthIn(best, hero);
    auto improve = [&](const std::shared_ptr<EquipGear>& gear) {
        if (std::ranges::any_of(best, [&](auto& piece) { return piece.second == gear; })) return false;
        for (auto slot : GearSlot::GetGearSlotNamesByGearType(gear->gear->type)) {
            auto& place = best[slot];  // isn't empty, or the gear would be there
            if (!MayReplace(*gear, *place)) continue;
            auto before = std::exchange(place, gear);
            if (double now = StrengthIn(best, hero); now > strength) {
                strength = now;
                return true;
            }
            place = before;
        }
        return false;
    };
    while (std::ranges::count_if(all, improve) > 0) {
    }
    return best;
}

void EquipData::TransferBestGearToHero() {
    auto best = BestGear();
    auto all = GetGearSortedByRarityAndLevel();
    for (auto& gear : all) {
        gear->owner.clear();
        gear->properties.gearSlotName = GearSlotName::Default;
    }
    for (auto& [slot, gear] : best) {
        gear->owner = Runtime::PlayerSettings().Character();
        gear->properties.gearSlotName = slot;
    }
    SetGear(all);
}

EquipData::Gears EquipData::SpareGear() {
    Gears spare = Gear();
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
    return SortedByRarityAndLevel(Gear());
}

std::vector<std::string>& EquipData::SeenGearNames() {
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
