#include "state/gear/Fusing.h"

#include <algorithm>
#include <map>

#include "core/Runtime.h"
#include "settings/flags/ABProviderModule.h"

bool Fusing::CanRise(const EquipGear& piece) {
    return int(piece.properties.quality) < std::min(ABProviderModule::GetMaxGearQuality(), int(GearQuality::Epic));
}

std::set<Fusing::Kind> Fusing::ReadyKinds(const EquipData::Gears& all) {
    std::map<Kind, std::size_t> counts;
    std::set<Kind> ready;
    for (auto& piece : all)
        if (++counts[KindOf(*piece)] == piecesNeeded && CanRise(*piece)) ready.insert(KindOf(*piece));
    return ready;
}

EquipData::Gears Fusing::ReadyFirst(const EquipData::Gears& all) {
    auto ready = ReadyKinds(all);
    std::map<Kind, std::size_t> firstSeen;
    std::map<std::pair<bool, std::size_t>, EquipData::Gears> groups;
    for (auto& piece : all) {
        auto kind = KindOf(*piece);
        groups[{!ready.contains(kind), firstSeen.emplace(kind, firstSeen.size()).first->second}].push_back(piece);
    }
    EquipData::Gears ordered;
    for (auto& group : groups) ordered.insert(ordered.end(), group.second.begin(), group.second.end());
    return ordered;
}

int Fusing::LevelOfResult(const EquipData::Gears& pieces) {
    return std::ranges::max(pieces, {}, [](auto& piece) { return piece->properties.level; })->properties.level;
}

bool Fusing::Replace(const EquipData::Gears& pieces, std::shared_ptr<EquipGear> result) {
    auto all = Runtime::EquipData().Gear();
    auto isUsed = [&](auto& owned) { return std::ranges::count(pieces, owned->id, &EquipGear::id) > 0; };
    if (std::erase_if(all, isUsed) != piecesNeeded) return false;
    all.push_back(std::move(result));
    Runtime::EquipData().SetGear(all);
    return true;
}
