#pragma once

#include "settings/DungeonSettings.h"
#include "settings/Level.h"
#include "settings/SheetSource.h"

/// A row of one of the three level sheets.
Level ParseLevel(const SheetRow&);
/// The columns that tell about sections, which levels and dungeons share.
std::vector<LevelSection> ParseSections(const SheetRow&, int count);

DungeonSettings ParseDungeon(const SheetRow&);
std::vector<DungeonSettingsSection> ParseDungeonSettings(const SheetRow&, int count);
