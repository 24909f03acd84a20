#pragma once

#include "settings/schema/Settings.h"
#include "settings/sheets/SheetSource.h"

class GameSettings;

/// Reads a whole spreadsheet. The first bad cell throws; `current` gives the heroes that have a sheet, and the heroes
/// and boxes that rewards may name.
Settings ParseSettings(const ISheetSource& source, const GameSettings& current);

MetaboostType ParseMetaboostType(std::string_view cell);
