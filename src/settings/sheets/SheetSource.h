#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Type.h"
#include "settings/sheets/Cells.h"

/// One record of a sheet: its cells by the names of their columns, in the order of the columns. Read() converts a cell
/// to the type of the field: a number, a number cut to a whole one, a text, an enumeration's value by name.
class SheetRow {
public:
    OrderedMap<std::string, std::string> cells;

    /// Nullptr when the sheet has no such column.
    const std::string* Find(std::string_view column) const { return cells.Find(std::string(column)); }
    /// Throws when the sheet has no such column.
    const std::string& Cell(std::string_view column) const;
    /// Also true if the sheet has no such column.
    bool IsBlank(std::string_view column) const;

    float Float(std::string_view column) const { return Float(column, column); }
    float Float(std::string_view column, std::string_view label) const;
    int ParseInt(std::string_view column) const;  ///< a fraction is rounded towards zero
    std::optional<float> ParseFloatOpt(std::string_view column) const;

    void Read(std::string_view column, float& field) const { field = Float(column); }
    void Read(std::string_view column, int& field) const { field = ParseInt(column); }
    void Read(std::string_view column, std::int64_t& field) const;
    void Read(std::string_view column, std::string& field) const { field = Cell(column); }
    template <class E>
        requires std::is_enum_v<E>
    void Read(std::string_view column, E& field) const {
        field = ParseEnum<E>(column, Cell(column));
    }
};

using SheetRows = std::vector<SheetRow>;

/// A downloaded spreadsheet.
class ISheetSource {
public:
    virtual ~ISheetSource() = default;
    /// Throws when there is no sheet of that name.
    virtual SheetRows SheetTable(std::string_view name) const = 0;
};

/// A spreadsheet's JSON form: rows of cells, the first with the names of the columns.
class JsonSheetData : public ISheetSource {
public:
    struct JsonSheetItemData {
        int row = 0;
        std::vector<std::string> data;
        FIELDS(JsonSheetItemData, row, data)
    };
    struct JsonSheetItem {
        std::string name;
        std::vector<JsonSheetItemData> data;
        FIELDS(JsonSheetItem, name, data)
    };
    std::vector<JsonSheetItem> result;

    SheetRows SheetTable(std::string_view name) const override;
    FIELDS(JsonSheetData, result)
};

/// The export script's format: each cell has the name of its column.
class GoogleSheetData : public ISheetSource {
public:
    struct GoogleSheetDataSheetCell {
        std::string key, value;
        FIELDS(GoogleSheetDataSheetCell, key, value)
    };
    struct GoogleSheetDataSheetRow {
        int idx = 0;
        std::vector<GoogleSheetDataSheetCell> columns;
        FIELDS(GoogleSheetDataSheetRow, idx, columns)
    };
    struct GoogleSheetDataSheet {
        std::string name;
        std::vector<GoogleSheetDataSheetRow> data;
        FIELDS(GoogleSheetDataSheet, name, data)
    };
    std::int64_t version = 0;
    int format = 0;
    std::vector<GoogleSheetDataSheet> sheets;

    SheetRows SheetTable(std::string_view name) const override;
    FIELDS(GoogleSheetData, version, format, sheets)
};
