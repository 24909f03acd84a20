#pragma once

#include "settings/schema/DungeonSettings.h"
#include "settings/schema/Level.h"
#include "settings/sheets/SheetSource.h"

/// A row of one of the three level sheets.
Level ParseLevel(const SheetRow&);
/// The columns that tell about sections, which levels and dungeons share.
std::vector<LevelSection> ParseSections(const SheetRow&, int count);

DungeonSettings ParseDungeon(const SheetRow&);
std::vector<DungeonSettingsSection> ParseDungeonSettings(const SheetRow&, int count);
