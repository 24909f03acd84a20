#include "engine/script/Script.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <deque>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/base/Utf8.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Text.h"
#include "engine/world/Scenes.h"
#include "engine/world/World.h"

static double Number(std::string_view word) {
    double number = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size()) throw Error(fmt::format("\"{}\" is no number", word));
    return number;
}

static glm::vec2 Point(const std::string& word) {
    auto comma = word.find(',');
    if (comma == std::string::npos) throw Error(fmt::format("\"{}\" is no point like 0.5,0.2", word));
    return {float(Number(word.substr(0, comma))), float(Number(word.substr(comma + 1)))};
}

/// The nearest active object of that name below this one.
static Object* FindActive(Object& above, std::string_view name) {
    std::deque<Object*> level{&above};
    for (; !level.empty(); level.pop_front()) {
        if (!level.front()->IsActiveSelf()) continue;
        if (level.front()->name == name) return level.front();
        level.insert(level.end(), level.front()->Children().begin(), level.front()->Children().end());
    }
    return nullptr;
}

/// What the player sees under that name: a popup's before those of the scene below it.
static Object* FindSeen(const std::string& path) {
    auto& scenes = Engine::Scenes().All();
    for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene)
        for (auto* root : (*scene)->Roots()) {
            Object* found = root;
            for (std::size_t from = 0; found && from <= path.size();) {
                auto slash = std::min(path.find('/', from), path.size());
                found = FindActive(*found, path.substr(from, slash - from));
                from = slash + 1;
            }
            if (found) return found;
        }
    return nullptr;
}

static glm::vec2 MiddleOf(const std::string& name) {
    auto* object = FindSeen(name);
    if (!object) throw Error(fmt::format("nothing called \"{}\" is there", name));
    auto* rectangle = object->Find<Rectangle>();
    if (!rectangle) throw Error(fmt::format("\"{}\" is no part of the interface", name));
    auto corners = rectangle->WorldCorners();
    glm::vec2 middle = (corners[0] + corners[2]) * 0.5f / Engine::Screen().Size();
    if (middle.x < 0 || middle.y < 0 || middle.x > 1 || middle.y > 1)
        throw Error(fmt::format("\"{}\" lies outside the screen", name));
    return middle;
}

/// A point, or the middle of an object.
static glm::vec2 PlaceOf(const std::string& word) {
    return word.find(',') == std::string::npos ? MiddleOf(word) : Point(word);
}

static void Press(Script& script, const std::string& place, double seconds) {
    auto& input = Engine::Input();
    input.Move(PlaceOf(place));
    input.Press();
    script.Frames(seconds);
    input.Release();
    script.Frames(0.05);
}

static void Drag(Script& script, const Script::Words& words) {
    auto& input = Engine::Input();
    glm::vec2 from = PlaceOf(words.at(0)), to = PlaceOf(words.at(1));
    double seconds = Number(words.at(2));
    input.Move(from);
    input.Press();
    if (words.size() > 3) script.Frames(Number(words[3]));
    for (double passed = 0; passed < seconds; passed += 1 / 60.0) {
        input.Move(glm::mix(from, to, float(passed / seconds)));
        script.Frames(1 / 60.0);
    }
    input.Move(to);
    script.Frames(1 / 60.0);
    input.Release();
    script.Frames(1 / 60.0);
}

static void Hold(Script& script, const Script::Words& words) {
    Engine::Input().Hold(words.at(0));
    script.Frames(Number(words.at(1)));
    Engine::Input().Let(words.at(0));
    script.Frames(1 / 60.0);
}

static void TypeInto(Script& script, const Script::Words& words) {
    Press(script, words.at(0), 0.05);
    auto* object = FindSeen(words[0]);
    Ref<InputField> field = object ? object->FindInChildren<InputField>() : nullptr;
    if (!field || !field->IsWriting()) throw Error("nothing can be written there");
    for (auto left = field->Value().size(); left > 0; --left) Hold(script, {"Backspace", "0"});
    for (std::string_view rest = words.at(1); !rest.empty(); script.Frames(1 / 60.0)) {
        auto from = rest;
        TakeCharacter(rest);
        Engine::Input().Type(std::string(from.substr(0, from.size() - rest.size())));
    }
}

static void SetInForeground(bool is) {
    Engine::World().SetFocused(is);
    Engine::World().SetPaused(!is);
}

static void StayAway(Script& script, const Script::Words& words) {
    SetInForeground(false);
    Engine::Time().SetWallClock(Engine::Time().WallClock() + std::llround(std::stod(words.at(0)) * 3'600'000));
    SetInForeground(true);
    script.Frames(0.1);  // what has become due is done, and the network has told the time
}

std::map<std::string, Script::Deed>& Script::Deeds() {
    static std::map<std::string, Deed> deeds = {
        {"tap", [](Script& script, const Words& words) { Press(script, words.at(0), 0.05); }},
        {"press", [](Script& script, const Words& words) { Press(script, words.at(0), Number(words.at(1))); }},
        {"drag", Drag},
        {"hold", Hold},
        {"type", TypeInto},
        {"wait", [](Script& script, const Words& words) { script.Frames(Number(words.at(0))); }},
        {"expect", [](Script& script, const Words& words) { script.Expect(words); }},
        {"open", [](Script&, const Words& words) { Engine::Scenes().LoadNow(words.at(0)); }},
        {"leave", [](Script&, const Words&) { SetInForeground(false); }},
        {"return", [](Script&, const Words&) { SetInForeground(true); }},
        {"away", StayAway},
        {"kill", {}},
        {"restart", [](Script& script, const Words&) { script.Restart(); }},
        {"shot", [](Script&, const Words& words) { Engine::Screen().SavePicture(words.at(0)); }},
    };
    return deeds;
}

void Script::Add(const std::string& deed, Deed does) {
    Deeds()[deed] = std::move(does);
}

static bool WasJustPosted(const std::string& sound) {
    return std::ranges::any_of(Engine::Sounds().Recent(), [&](auto& request) {
        return request.kind == Sounds::Request::Post && request.name == sound &&
               Engine::Time().Real() - request.time < 1;
    });
}

static std::string SoundSurprise(const Script::Words& words) {
    auto& sounds = Engine::Sounds();
    if (words[0] == "switch") {
        auto value = sounds.Switch(words.at(1));
        return value == words.at(2) ? "" : fmt::format("it is \"{}\"", value);
    }
    bool isAny = words[0] == "silence" && words.size() == 1, isHeard = false;
    if (!isAny && !sounds.Has(words.at(1))) throw Error("there is no such sound");
    std::string all;
    for (auto& [name, volume] : sounds.Heard()) {
        if (volume <= 0) continue;
        isHeard |= isAny || name == words[1];
        all += " " + name;
    }
    bool isAsExpected = words[0] == "silence" ? !isHeard : isHeard || WasJustPosted(words[1]);
    return isAsExpected ? "" : "what can be heard is:" + (all.empty() ? " nothing" : all);
}

/// What stands there instead of the expected; empty when all is as expected.
static std::string Surprise(const Script::Words& words) {
    auto& kind = words.at(0);
    if (kind == "no") return Surprise({words.begin() + 1, words.end()}).empty() ? "it is there" : "";
    if (kind == "sound" || kind == "silence" || kind == "switch") return SoundSurprise(words);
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

void Script::Expect(Words words) {
    double left = 0;
    if (words.size() > 2 && words[words.size() - 2] == "within") {
        left = Number(words.back());
        words.resize(words.size() - 2);
    }
    std::string surprise = Surprise(words);
    for (; !surprise.empty() && left > 0; left -= 1 / 60.0) {
        Frames(1 / 60.0);
        surprise = Surprise(words);
    }
    if (!surprise.empty()) throw Error(surprise);
}

/// Words, or texts in quotes; what follows a # is a remark.
static Script::Words Split(std::string_view line) {
    Script::Words words;
    for (std::size_t i = 0; i < line.size();) {
        if (line[i] == '#') break;
        if (line[i] == ' ' || line[i] == '\r' || line[i] == '\t') {
            ++i;
            continue;
        }
        bool quoted = line[i] == '"';
        auto end = std::min(quoted ? line.find('"', ++i) : line.find_first_of(" \t\r", i), line.size());
        words.emplace_back(line.substr(i, end - i));
        i = end + quoted;
    }
    return words;
}

Script::Script(std::string_view text, std::string name) : name(std::move(name)) {
    for (int number = 1; !text.empty(); ++number) {
        auto end = std::min(text.find('\n'), text.size());
        auto words = Split(text.substr(0, end));
        if (!words.empty() && !Deeds().contains(words[0]))
            throw Error(fmt::format("{}:{}: a script can't \"{}\"", this->name, number, words[0]));
        if (!words.empty()) lines.push_back({number, std::move(words)});
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

void Script::Frames(double seconds) {
    for (int count = std::max(1, int(seconds * 60 + 0.5)); count > 0; --count, ++frames)
        step ? step(*engine) : engine->Frame(1 / 60.f);
}

/// The wall clock and chance go on from where they were.
void Script::Restart() {
    if (!startAgain) throw Error("nobody can start the game again here");
    auto time = Engine::Time().WallClock();
    int seed = Engine::Random().Range(0, 1 << 30);
    engine = &startAgain();
    Engine::Time().SetWallClock(time);
    Engine::Random().Seed(std::uint64_t(seed));
}

void Script::Do(const Words& line) {
    auto deed = Deeds().find(line.at(0));
    if (deed == Deeds().end()) throw Error(fmt::format("a script can't \"{}\"", line[0]));
    deed->second(*this, Words(line.begin() + 1, line.end()));
}

Script::End Script::Run(Engine& running, std::function<Engine&()> again) {
    engine = &running;
    startAgain = std::move(again);
    for (auto& [number, words] : lines) {
        if (words[0] == "kill") return End::Killed;
        try {
            Do(words);
        } catch (const std::out_of_range&) {
            throw Error(fmt::format("{}:{}: \"{}\" needs more words", name, number, words[0]));
        } catch (const Error& error) {
            throw Error(fmt::format("{}:{}: {}: {}", name, number, fmt::join(words, " "), error.what()));
        }
    }
    return End::Finished;
}
