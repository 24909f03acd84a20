#include "settings/catalogue/Gear.h"

#include <algorithm>

void Gear::SyncSettings(const Equipment& row) {
    for (auto& parameter : row.parameters) {
        auto effect = std::ranges::find(modificators, parameter.name, &EffectModificator::name);
        if (effect != modificators.end()) effect->SyncSettings(parameter);
    }
}
