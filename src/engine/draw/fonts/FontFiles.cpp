/*
 * Asks fontconfig for the bold, scalable font file closest to one family, and remembers the answer
 * for each character. The key 0 stands for the main font, which also steps in when the search for
 * a character finds no file.
 */
#include "engine/draw/fonts/FontFiles.h"

#include <fontconfig/fontconfig.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

static const char* const family = "Quicksand";

FontFiles::FontFiles() : config(FcInitLoadConfigAndFonts()) {}

FontFiles::~FontFiles() {
    FcConfigDestroy(static_cast<FcConfig*>(config));
}

std::string FontFiles::Match(char32_t character) {
    auto* fonts = static_cast<FcConfig*>(config);
    FcPattern* wanted = FcPatternCreate();
    FcPatternAddString(wanted, FC_FAMILY, reinterpret_cast<const FcChar8*>(family));
    FcPatternAddInteger(wanted, FC_WEIGHT, FC_WEIGHT_BOLD);
    FcPatternAddBool(wanted, FC_SCALABLE, FcTrue);
    if (character) {
        FcCharSet* characters = FcCharSetCreate();
        FcCharSetAddChar(characters, character);
        FcPatternAddCharSet(wanted, FC_CHARSET, characters);
        // The pattern holds its own reference to the set, so this one can be released.
        FcCharSetDestroy(characters);
    }
    // Both substitutions must come before FcFontMatch, which expects a completed pattern.
    FcConfigSubstitute(fonts, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    FcPattern* match = FcFontMatch(fonts, wanted, &result);
    FcChar8 *file = nullptr, *name = nullptr;
    std::string path;
    // `file` points into `match`, so the path is copied before the pattern is destroyed.
    if (match && FcPatternGetString(match, FC_FILE, 0, &file) == FcResultMatch)
        path = reinterpret_cast<const char*>(file);
    if (!character && match && FcPatternGetString(match, FC_FAMILY, 0, &name) == FcResultMatch &&
        std::string(reinterpret_cast<const char*>(name)) != family)
        Log::Warning("The font Quicksand isn't installed; another one takes its place.");
    if (match) FcPatternDestroy(match);
    FcPatternDestroy(wanted);
    return path;
}

const std::string& FontFiles::Main() {
    auto [place, isNew] = found.try_emplace(0);
    if (isNew) place->second = Match(0);
    if (place->second.empty()) throw Error("No font is installed here: texts can't be shown.");
    return place->second;
}

const std::string& FontFiles::With(char32_t character) {
    // An empty result is stored too, so a failed search isn't repeated. The returned reference
    // stays valid when more characters are added, since a map doesn't move its entries.
    auto [place, isNew] = found.try_emplace(character);
    if (isNew) place->second = Match(character);
    return place->second.empty() ? Main() : place->second;
}
