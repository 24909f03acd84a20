#pragma once

#include <string>
#include <string_view>

#include "engine/data/Value.h"

/// Convert texts to values and back. Text that can't be read throws an Error that names the document and the line. That
/// is the worst that can happen, however deeply a text is nested.
Value ParseJson(std::string_view text, std::string_view document);
Value ParseYaml(std::string_view text, std::string_view document);

/// Compact, or indented when `pretty`. A float has its shortest form, with ".0" when it looks whole.
/// Throws for a number that isn't finite: the text could not be read again.
std::string WriteJson(const Value&, bool pretty = false);
