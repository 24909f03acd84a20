#pragma once

#include <string>
#include <string_view>

#include "engine/data/Value.h"

/// These functions convert a text to a value. If it can't be read, they throw an Error that names the `document`, and
/// for YAML also the line. Text that is nested too deep, or YAML with too many values, causes such an Error, too, not a
/// crash.
Value ParseJson(std::string_view text, std::string_view document);
Value ParseYaml(std::string_view text, std::string_view document);

/// Writes a compact text, or an indented one if `pretty`. Floats are written with as few digits as possible, whole ones
/// with ".0". Throws for infinity and "not a number", since JSON has no form for them.
std::string WriteJson(const Value&, bool pretty = false);
