#pragma once

#include <optional>

#include "settings/schema/EnemyData.h"
#include "settings/sheets/SheetSource.h"

EnemyData ParseEnemy(const SheetRow&);
/// Accepts "#" with 3, 4, 6 or 8 hexadecimal digits, or the name of a basic colour.
std::optional<Rgba> ParseColor(std::string_view cell);
