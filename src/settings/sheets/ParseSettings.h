#pragma once

#include "settings/schema/Settings.h"
#include "settings/sheets/SheetSource.h"

class GameSettings;

/// Reads a whole spreadsheet. Throws at the first cell with an error. `current` tells which heroes have a sheet, and
/// which heroes and boxes rewards may name.
Settings ParseSettings(const ISheetSource& source, const GameSettings& current);

MetaboostType ParseMetaboostType(std::string_view cell);
