#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/Signal.h"
#include "engine/world/Assets.h"

/// A file with texts in one language, such as "English.Texts.yaml". A language can have several files.
class Texts : public Asset {
public:
    std::string language;
    std::string decimalSign;  ///< how the language writes fractions, if not with a point; one file of it tells this
    OrderedMap<std::string, std::string> texts;  ///< texts by their terms

    FIELDS(Texts, language, decimalSign, texts)
};

/// The texts of the game in the player's language. Code and scenes refer to a text by its term, such as
/// "common.cancel".
class Terms {
public:
    /// Returns a term's text in the player's language. If the translation is missing, returns it in the first language
    /// of "game.yaml"; if that is missing, too, an empty text.
    std::string Find(std::string_view term) { return FindIn(Language(), term); }
    std::string FindIn(std::string_view language, std::string_view term);
    /// Returns the text of a term, or `term` itself if there is no such term. For labels that can have a term or a
    /// text.
    std::string FindOrSame(std::string_view term);

    /// What separates a fraction from the whole number in the player's language.
    std::string_view DecimalSign();

    /// The language that the player has chosen. Before the first choice, it is the device's language, or the first one
    /// of "game.yaml" if the game doesn't support that.
    const std::string& Language();
    void SetLanguage(const std::string& language);
    Signal<> languageChanged;

private:
    void Load();
    using Dictionary = std::unordered_map<std::string, std::string>;
    std::unordered_map<std::string, Dictionary> languages;
    std::unordered_map<std::string, std::string> decimalSigns;
    std::string current;
    bool loaded = false;
};

/// Replaces "{0}", "{1}" and so on by the values.
std::string FillIn(std::string_view text, std::initializer_list<std::string> values);
/// Replaces a name in braces, such as "{TIME}", by a value.
std::string FillIn(std::string text, std::string_view name, std::string_view value);
