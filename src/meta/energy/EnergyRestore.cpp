#include "meta/energy/EnergyRestore.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

static std::int64_t& LastAddEnergy() {
    return Runtime::PlayerState().miscData.lastAddEnergyStamp;
}

std::int64_t EnergyRestore::DeltaTimeForAddEnergy() {
    auto due = WrappingSum(LastAddEnergy(), Runtime::GameSettings().data.energyRestoreTime);
    return WrappingDifference(due, Engine::Time().WallClock());
}

void EnergyRestore::Check() {
    // The time can be in the future if the clock was wrong when it was saved. No energy would be restored until then.
    LastAddEnergy() = std::min(LastAddEnergy(), Engine::Time().WallClock());
    auto& energy = *Runtime::ResourceSettings().energy;
    auto& balance = Runtime::GameSettings().data;
    auto passed = WrappingDifference(Engine::Time().WallClock(), LastAddEnergy());
    auto portions = passed / std::max<std::int64_t>(balance.energyRestoreTime, 1);
    if (portions > 0 && energy.Value() < float(balance.energyMax)) {
        double restored = energy.Value() + double(portions) * balance.energyRestoreCount;
        energy.SetValue(float(std::min<double>(restored, balance.energyMax)));
        LastAddEnergy() = WrappingSum(LastAddEnergy(), portions * balance.energyRestoreTime);
    }
    // While the energy is full, the period starts again, so that the first energy that is used
    // needs a full period to restore.
    if (energy.Value() >= float(balance.energyMax)) LastAddEnergy() = Engine::Time().WallClock();
}

std::string EnergyRestore::Countdown() {
    if (Runtime::ResourceSettings().energy->Value() >= float(Runtime::GameSettings().data.energyMax)) return {};
    auto seconds = std::max<std::int64_t>(DeltaTimeForAddEnergy(), 0) / 1000;
    return fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60);
}
