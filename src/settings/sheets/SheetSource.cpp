/*
 * Gives both download formats the same shape, a list of SheetRow, so that readers need not know
 * where a sheet came from. SheetTable finds a sheet and builds its rows; the SheetRow methods then
 * look cells up by column name and convert them. A missing column throws in Cell and Float, but
 * counts as blank in IsBlank and ParseFloatOpt.
 */
#include "settings/sheets/SheetSource.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Number.h"

const std::string& SheetRow::Cell(std::string_view column) const {
    if (auto* cell = Find(column)) return *cell;
    throw Error(fmt::format("Not found value {}", column));
}

bool SheetRow::IsBlank(std::string_view column) const {
    auto* cell = Find(column);
    // The leading colons select the free function for texts; the method of the same name would
    // hide it.
    return !cell || ::IsBlank(*cell);
}

float SheetRow::Float(std::string_view column, std::string_view label) const {
    // The label only names the value for error messages; the lookup uses the column.
    if (auto* cell = Find(column)) return ParseFloat(label, *cell);
    throw Error(fmt::format("Not found float value {}", label));
}

std::optional<float> SheetRow::ParseFloatOpt(std::string_view column) const {
    if (IsBlank(column)) return {};
    return Float(column);
}

int SheetRow::ParseInt(std::string_view column) const {
    return ToInt(Float(column));
}

void SheetRow::Read(std::string_view column, std::int64_t& field) const {
    constexpr float most = 9e18f;  // a larger float may not fit into 64 bits
    // The clamp must come before the conversion, as converting a float beyond the range of the
    // integer is undefined.
    field = std::int64_t(std::clamp(Float(column), -most, most));
}

[[noreturn]] static void ThrowNoSheet(std::string_view name) {
    throw Error(fmt::format("Sheet {} not found", name));
}

SheetRows JsonSheetData::SheetTable(std::string_view name) const {
    auto sheet =
        std::find_if(result.begin(), result.end(), [&](auto& item) { return EqualsIgnoringCase(item.name, name); });
    if (sheet == result.end()) ThrowNoSheet(name);
    SheetRows rows;
    // Row 0 holds the column names, so records start at 1. A sheet without any rows skips the loop
    // and never touches data[0].
    for (std::size_t i = 1; i < sheet->data.size(); ++i) {
        auto &columns = sheet->data[0].data, &cells = sheet->data[i].data;
        SheetRow row;
        bool isEmpty = true;
        // Cells beyond the last column name are dropped. A row shorter than the header lacks the
        // remaining columns, so Find returns nullptr for them.
        for (std::size_t c = 0; c < cells.size() && c < columns.size(); ++c) {
            if (columns[c].empty()) continue;
            if (row.Find(columns[c])) throw Error(fmt::format("Sheet {} has two columns {}", name, columns[c]));
            row.cells[columns[c]] = cells[c];
            isEmpty = isEmpty && cells[c].empty();
        }
        // A row counts as empty if its cells under named columns are all empty texts; a cell with
        // just a space keeps it.
        if (!isEmpty) rows.push_back(std::move(row));
    }
    return rows;
}

SheetRows GoogleSheetData::SheetTable(std::string_view name) const {
    // Unlike in JsonSheetData, the name must match in case too.
    auto sheet = std::find_if(sheets.begin(), sheets.end(), [&](auto& item) { return item.name == name; });
    if (sheet == sheets.end()) ThrowNoSheet(name);
    SheetRows rows;
    for (auto& line : sheet->data) {
        SheetRow row;
        for (auto& [key, value] : line.columns) row.cells[key] = value;
        rows.push_back(std::move(row));
    }
    return rows;
}
