#pragma once

#include "settings/schema/DungeonSettings.h"
#include "settings/schema/Level.h"
#include "settings/sheets/SheetSource.h"

/// Reads a row of one of the three level sheets.
Level ParseLevel(const SheetRow&);
/// Reads the columns about sections, which levels and dungeons have in common.
std::vector<LevelSection> ParseSections(const SheetRow&, int count);

DungeonSettings ParseDungeon(const SheetRow&);
std::vector<DungeonSettingsSection> ParseDungeonSettings(const SheetRow&, int count);
