/*
 * Checks what a script expects of scenes, objects, texts and sounds. The helpers return an empty
 * text if the expectation is met, or else a description of what was found. Script::Expect()
 * repeats the check while frames run, until it succeeds or the time is up, and then throws that
 * description as an error.
 */
#include <fmt/format.h>

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/script/FindSeen.h"
#include "engine/script/Script.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Scenes.h"

static bool WasJustPosted(const std::string& sound) {
    return std::ranges::any_of(Engine::Sounds().Recent(), [&](auto& request) {
        return request.kind == Sounds::Request::Post && request.name == sound &&
               Engine::Time().Real() - request.time < 1;
    });
}

static std::string SoundFoundInstead(const Script::Words& words) {
    auto& sounds = Engine::Sounds();
    if (words[0] == "switch") {
        auto value = sounds.Switch(words.at(1));
        return value == words.at(2) ? "" : fmt::format("it is \"{}\"", value);
    }
    bool isAny = words[0] == "silence" && words.size() == 1, isHeard = false;
    // Without this, expecting the silence of a misspelt sound would always succeed.
    if (!isAny && !sounds.Has(words.at(1))) throw Error("there is no such sound");
    std::string all;
    for (auto& [name, volume] : sounds.Heard()) {
        if (volume <= 0) continue;
        isHeard |= isAny || name == words[1];
        all += " " + name;
    }
    // A sound posted within the last second counts as heard even if it has already ended. Silence
    // only depends on what can be heard now.
    bool isAsExpected = words[0] == "silence" ? !isHeard : isHeard || WasJustPosted(words[1]);
    return isAsExpected ? "" : "what can be heard is:" + (all.empty() ? " nothing" : all);
}

/// Returns what was found instead of the expected, or an empty text if the expectation is met.
static std::string FoundInstead(const Script::Words& words) {
    auto& kind = words.at(0);
    // Any reason for failure satisfies "no": a text is also absent if its object is missing.
    // Errors still get through.
    if (kind == "no") return FoundInstead({words.begin() + 1, words.end()}).empty() ? "it is there" : "";
    if (kind == "sound" || kind == "silence" || kind == "switch") return SoundFoundInstead(words);
    auto& name = words.at(1);
    if (kind == "scene") {
        std::string open;
        for (auto& scene : Engine::Scenes().All()) {
            if (!scene->IsShown()) continue;
            if (scene->Name() == name) return {};
            if (!scene->Name().empty()) open += " " + scene->Name();
        }
        return fmt::format("the open scenes are:{}", open);
    }
    auto* object = FindSeen(name);
    if (!object) return "it isn't there";
    if (kind == "object") return {};
    if (kind != "text")
        throw Error(fmt::format("\"{}\" can't be expected: a scene, object, text, sound or switch can", kind));
    auto* text = object->FindInChildren<Text>();
    if (!text) return "it has no text";
    return text->Plain() == words.at(2) ? "" : fmt::format("it reads \"{}\"", text->Plain());
}

// Splits off a time limit first: "object Popup within 2" becomes two words and 2 seconds.
void Script::Expect(Words words) {
    double left = 0;
    if (words.size() > 2 && words[words.size() - 2] == "within") {
        left = Number(words.back());
        words.resize(words.size() - 2);
    }
    std::string found = FoundInstead(words);
    // The first check takes place before any frame runs, so an expectation that is already met
    // costs no time. A limit of 2 seconds allows about 120 more checks.
    for (; !found.empty() && left > 0; left -= 1 / 60.0) {
        Frames(1 / 60.0);
        found = FoundInstead(words);
    }
    if (!found.empty()) throw Error(found);
}
