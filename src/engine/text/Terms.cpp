/*
 * Sorts the texts of the game into one dictionary per language, looks them up by term and fills
 * values into them. Loading waits for the first call of Language(), which the lookups make before
 * they touch a dictionary. As the files of the other languages are loaded too, SetLanguage() only
 * has to change `current` and tell the subscribers.
 */
#include "engine/text/Terms.h"

#include <fmt/format.h>

#include "engine/base/Guarded.h"
#include "engine/system/Device.h"
#include "engine/system/GameInfo.h"
#include "engine/system/Preferences.h"

static const char* const languageKey = "language";

/// Returns the language that was chosen earlier, or else the device's language, or else the first one.
static std::string StartingLanguage() {
    auto& offered = Engine::Game().languages;
    std::string chosen;
    Guarded("the chosen language", [&] { chosen = Engine::Preferences().Text(languageKey); });
    // A saved choice that isn't among the offered languages counts as none.
    if (offered.contains(chosen)) return chosen;
    for (auto& [name, code] : offered)
        if (code.starts_with(Engine::Device().language)) return name;
    return offered.empty() ? "" : offered.begin()->first;
}

void Terms::Load() {
    current = StartingLanguage();
    for (auto& name : Engine::Assets().NamesOf("Texts")) {
        auto file = LoadAsset<Texts>(name);
        // If several files of a language give a sign, the one read last wins.
        if (!file->decimalSign.empty()) decimalSigns[file->language] = file->decimalSign;
        // With texts it is the other way round: emplace() keeps the first one, and a duplicate is
        // only logged.
        for (auto& [term, text] : file->texts)
            if (!languages[file->language].emplace(term, text).second)
                Log::Error(fmt::format("{}.Texts.yaml: \"{}\" is in another file too", name, term));
    }
}

std::string Terms::FindIn(std::string_view language, std::string_view term) {
    // Called for its side effect: it loads the dictionaries if that hasn't happened yet.
    Language();
    std::string key(term);
    auto& offered = Engine::Game().languages;
    // A text that is found but empty ends the search too, so the first language doesn't step in
    // for it.
    for (auto& known : {std::string(language), offered.empty() ? "" : offered.begin()->first})
        if (auto texts = languages.find(known); texts != languages.end())
            if (auto text = texts->second.find(key); text != texts->second.end()) return text->second;
    return {};
}

std::string Terms::FindOrSame(std::string_view term) {
    std::string text = Find(term);
    return text.empty() ? std::string(term) : text;
}

std::string_view Terms::DecimalSign() {
    auto sign = decimalSigns.find(Language());
    return sign == decimalSigns.end() ? "." : std::string_view(sign->second);
}

const std::string& Terms::Language() {
    // The flag is set before Load() runs, so a call from within it can't start it again, and a
    // load that throws isn't repeated.
    if (!std::exchange(loaded, true)) Load();
    return current;
}

void Terms::SetLanguage(const std::string& language) {
    if (language == Language()) return;
    // The new language is in place before the signal, so subscribers that look up their texts
    // again get the new ones.
    current = language;
    Engine::Preferences().Set(languageKey, language);
    languageChanged.Raise();
}

std::string FillIn(std::string_view text, std::initializer_list<std::string> values) {
    std::string filled;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Only a single character fits between the braces. One below '0' wraps around to a huge
        // index, and an index without a value leaves the text as it is: with two values, "{2}"
        // stays.
        std::size_t index = i + 2 < text.size() && text[i] == '{' && text[i + 2] == '}' ? std::size_t(text[i + 1] - '0')
                                                                                        : values.size();
        if (index < values.size()) {
            filled += values.begin()[index];
            i += 2;
        } else {
            filled += text[i];
        }
    }
    return filled;
}

std::string FillIn(std::string text, std::string_view name, std::string_view value) {
    std::string place = fmt::format("{{{}}}", name);
    // The search goes on behind the inserted value, so a value that contains the place itself
    // can't cause an endless loop.
    for (auto at = text.find(place); at != text.npos; at = text.find(place, at + value.size()))
        text.replace(at, place.size(), value);
    return text;
}
