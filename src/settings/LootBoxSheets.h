#pragma once

#include "settings/LootBoxSettings.h"
#include "settings/SheetSource.h"

LootBoxSettings ParseLootBox(const SheetRow&);
FixedLootBoxSettings ParseFixedLootBox(const SheetRow&);
