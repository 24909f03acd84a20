#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/Signal.h"
#include "engine/world/Assets.h"

/// One file of texts, "English.Texts.yaml". A language can have several.
class Texts : public Asset {
public:
    std::string language;
    OrderedMap<std::string, std::string> texts;  ///< by term

    FIELDS(Texts, language, texts)
};

/// What the game says, in the player's language. Code and scenes name texts by terms, "common.cancel".
class Terms {
public:
    /// A term's text in the player's language, or in the first one when the translation lacks it; empty when both do.
    std::string Find(std::string_view term) { return FindIn(Language(), term); }
    std::string FindIn(std::string_view language, std::string_view term);
    /// The text of a term, or `term` itself when there is none: for labels that may hold either.
    std::string FindOrSame(std::string_view term);

    /// The player's choice, which is remembered; at first the device's language, if the game has it. "game.yaml" lists
    /// all of them.
    const std::string& Language();
    void SetLanguage(const std::string& language);
    Signal<> languageChanged;

private:
    void Load();
    using Dictionary = std::unordered_map<std::string, std::string>;
    std::unordered_map<std::string, Dictionary> languages;
    std::string current;
    bool loaded = false;
};

/// Puts values in the place of "{0}", "{1}" …
std::string FillIn(std::string_view text, std::initializer_list<std::string> values);
/// Puts a value in the place of a name: "{TIME}".
std::string FillIn(std::string text, std::string_view name, std::string_view value);
