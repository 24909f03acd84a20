/*
 * Declares the readers for rows of random and fixed loot boxes.
 */
#pragma once

#include "settings/schema/LootBoxSettings.h"
#include "settings/sheets/SheetSource.h"

LootBoxSettings ParseLootBox(const SheetRow&);
FixedLootBoxSettings ParseFixedLootBox(const SheetRow&);
