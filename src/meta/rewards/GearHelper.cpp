/*
 * Keeps the player's equipment list up to date when gear is gained or fused. Both AddGear
 * overloads end in one read, append and store of the whole list, while Fuse leaves the exchange to
 * Fusing::Replace and then counts and reports it. Without the statistics or triggers service, the
 * reports are skipped but the change still happens.
 */
#include "meta/rewards/GearHelper.h"

#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "meta/triggers/TriggersModule.h"
#include "online/analytics/StatModule.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/Fusing.h"
#include "state/records/PlayerState.h"

std::shared_ptr<EquipGear> GearHelper::GetGearModel(const Gear& gear, GearQuality quality) {
    return std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(gear.Name()), quality, 1);
}

std::shared_ptr<EquipGear> GearHelper::AddGear(const Gear& gear, GearQuality quality) {
    auto item = GetGearModel(gear, quality);
    AddGear(item);
    return item;
}

void GearHelper::AddGear(std::shared_ptr<EquipGear> item) {
    // This is a copy of the list, so the new item counts only after SetEquipment stores it.
    auto all = Runtime::EquipData().Equipment();
    all.push_back(std::move(item));
    Runtime::EquipData().SetEquipment(all);
}

bool GearHelper::Fuse(const EquipData::Gears& pieces, const std::shared_ptr<EquipGear>& result) {
    GrantStep step;
    if (!Fusing::Replace(pieces, result)) return false;
    auto& services = GameServices::Instance();
    auto& stats = services.statModule;
    if (stats) stats->ReportEquipItemFuse(pieces, *result);
    if (stats) stats->ReportEquipItemGet(*result, "merge");
    CountUp(Runtime::PlayerState().statisticData->gearFuseCount);
    if (services.triggersModule) services.triggersModule->ReportGearFuse();
    // The caller's list keeps the pieces alive, so they can still be reported after they were
    // replaced.
    for (auto& piece : pieces)
        if (stats) stats->ReportEquipItemEnd(*piece, "merge");
    return true;
}

const Gear* GearHelper::FindGear(const std::string& id) {
    for (auto& gear : GameSettings::GearsBase())
        if (gear->id == id) return gear.get();
    return nullptr;
}
