/*
 * Replaces each table in a document by a list of rows. ExpandTables walks maps and lists until it
 * meets a map with "rows"; Rows then asks Cell for the value of every other column at each row
 * index. Cell and ExpandTables call each other, so tables may be nested within columns. Source
 * line numbers are carried over to the new values.
 */
#include "settings/sheets/Tables.h"

#include <cmath>

#include "engine/base/Error.h"

/// Cuts a number to three digits: 12345 becomes 12300, and 12.345 becomes 12.3.
static Value ThreeDigits(double number) {
    // Zero has no logarithm, and infinities and NaN have no digits to cut.
    if (number == 0 || !std::isfinite(number)) return number;
    // The step is the place value of the third digit. For 12345 it is 100, which leaves 123 and
    // gives 12300; for 12.345 it is 0.1.
    double step = std::pow(10, std::floor(std::log10(std::abs(number))) - 2);
    double cut = std::trunc(number / step + 1e-6);
    // A step below 1 is not exact in binary, so 123 is divided by a whole 10 to get the double
    // nearest to 12.3.
    return step < 1 ? cut / std::round(1 / step) : cut * step;
}

static double NumberOr(const Value& curve, const char* name, double otherwise) {
    auto* number = curve.Find(name);
    return number ? number->AsNumber() : otherwise;
}

static Value Scaled(Value cell, double by) {
    if (!cell.IsMap()) return ThreeDigits(cell.AsNumber() * by);
    // The cell was passed by value, so scaling its members leaves the source column unchanged.
    for (auto& member : cell.AsMap()) member.value = Scaled(member.value, by);
    return cell;
}

/// The value of a column in one row.
static Value Cell(const Value& column, std::size_t row) {
    Value cell;
    if (column.IsList()) {
        auto& cells = column.AsList();
        if (row < cells.size()) cell = ExpandTables(cells[row]);
    } else if (column.Find("from")) {
        double from = column["from"].AsNumber(), times = NumberOr(column, "times", 1);
        // Row 0 gives the start value. From 400 times 1.06, row 2 is 449.44, cut to 449; from 1
        // plus 0.2, row 5 is 2.
        cell = ThreeDigits(from * std::pow(times, double(row)) + NumberOr(column, "plus", 0) * double(row));
    } else if (column.Find("like")) {
        // The other column is cut before scaling and the product is cut again: 424 by 1.2 is
        // 508.8, so 508.
        cell = Scaled(Cell(column["like"], row), NumberOr(column, "by", 1));
    } else if (column.IsMap() && !column.Find("rows")) {
        Value::Map members;
        // A map without these keywords is a group, and each member is a column of its own.
        for (auto& [name, inner] : column.AsMap()) members.push_back({name, Cell(inner, row)});
        cell = std::move(members);
    } else {
        cell = ExpandTables(column);
    }
    cell.line = column.line;
    return cell;
}

static Value::List Rows(const Value& table) {
    constexpr std::int64_t most = 1000;
    auto count = table["rows"].AsInteger();
    // Checked before the conversion to std::size_t, which would turn a negative count into a huge
    // one. Zero gives an empty list.
    if (count < 0 || count > most) throw Error("a table has at most a thousand rows");
    Value::List rows;
    for (std::size_t i = 0; i < std::size_t(count); ++i) {
        Value::Map row;
        for (auto& [name, column] : table.AsMap())
            if (name != "rows") row.push_back({name, Cell(column, i)});
        rows.emplace_back(std::move(row)).line = table.line;
    }
    return rows;
}

Value ExpandTables(const Value& document) {
    Value expanded = document;
    if (document.Find("rows")) {
        expanded = Rows(document);
    } else if (document.IsMap()) {
        for (auto& member : expanded.AsMap()) member.value = ExpandTables(member.value);
    } else if (document.IsList()) {
        for (auto& item : expanded.AsList()) item = ExpandTables(item);
    }
    // Assigning the rows replaced the whole value, including its line.
    expanded.line = document.line;
    return expanded;
}
