/*
 * Stores each value as text in its own file below "preferences", and parses numbers when they are
 * read. FileOf is the single place that maps keys to files, so reading, writing and deleting
 * agree. Nothing is cached here: each call goes to Files.
 */
#include "engine/system/Preferences.h"

#include <fmt/format.h>

#include <cctype>

#include "engine/base/NumberIn.h"
#include "engine/system/Files.h"

/// Returns the file for a key. Characters that aren't safe in file names are replaced by their number, as in "%2f".
static std::string FileOf(std::string_view key) {
    std::string file = "preferences/";
    for (std::size_t i = 0; i < key.size(); ++i) {
        // isalnum() is undefined for negative values, which a plain char may have.
        auto c = static_cast<unsigned char>(key[i]);
        // A dot is replaced only at the start, so the key ".." becomes "%2e." and can't mean the
        // parent folder. "%" itself is replaced as well, so different keys get different names.
        if (std::isalnum(c) || c == '-' || c == '_' || (c == '.' && i > 0))
            file += char(c);
        else
            file += fmt::format("%{:02x}", c);
    }
    return file;
}

std::filesystem::path Preferences::Path(std::string_view key) const {
    return files.Path(FileOf(key));
}

bool Preferences::Has(std::string_view key) const {
    return files.Exists(FileOf(key));
}

std::string Preferences::Text(std::string_view key, std::string_view otherwise) const {
    return Has(key) ? files.Read(FileOf(key)) : std::string(otherwise);
}
int Preferences::Int(std::string_view key, int otherwise) const {
    // If NumberIn finds no number in the text, the result is `otherwise`, just as for a missing
    // key.
    return NumberIn<decltype(otherwise)>(Text(key)).value_or(otherwise);
}
float Preferences::Float(std::string_view key, float otherwise) const {
    return NumberIn<decltype(otherwise)>(Text(key)).value_or(otherwise);
}

void Preferences::Set(std::string_view key, std::string_view text) {
    files.Write(FileOf(key), text);
}
void Preferences::Set(std::string_view key, int number) {
    Set(key, std::string_view(std::to_string(number)));
}
void Preferences::Set(std::string_view key, float number) {
    // fmt writes the shortest text that reads back as the same float, such as "0.1".
    // std::to_string would cut small numbers after six decimals.
    Set(key, std::string_view(fmt::format("{}", number)));
}

void Preferences::Delete(std::string_view key) {
    files.Delete(FileOf(key));
}
void Preferences::DeleteAll() {
    // Must be the same folder that FileOf puts in front of each key.
    files.Delete("preferences");
}
