#pragma once

#include "engine/data/Value.h"

/// Writes out the tables of a document. A list whose rows follow curves is written as one row, with their number:
///
///     levels:
///       rows: 30
///       health: {from: 400, times: 1.06}    # each 6 percent above the one before
///       ratingNeeded: {from: 1, plus: 0.2}  # one more every five rows
///       ability: [dash, "", shield]         # each row its own; later rows have none
///       speed: 5                            # all alike
///       damage: {like: *other, by: 1.2}     # a fifth above another column
///
/// Numbers of a curve are cut to three significant digits.
Value ExpandTables(const Value& document);
