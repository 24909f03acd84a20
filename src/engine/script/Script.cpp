/*
 * Turns the text of a script into numbered lines of words, and plays them on a running Engine. The
 * constructor checks the name of each command before anything runs; Run then finds each line's
 * function in a table shared by all scripts, and calls it with the remaining words. Commands that
 * touch, press keys or type change Engine::Input first and then call Script::Frames, because the
 * game reacts when frames run. Problems are thrown as Error, to which Run adds the script's name
 * and the line's number.
 */
#include "engine/script/Script.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/NumberIn.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/base/Utf8.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/script/FindSeen.h"
#include "engine/script/Listener.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/controls/InputField.h"
#include "engine/world/Scenes.h"
#include "engine/world/World.h"

double Script::Number(std::string_view word) {
    if (auto number = NumberIn<double>(word)) return *number;
    throw Error(fmt::format("\"{}\" is no number", word));
}

static glm::vec2 Point(const std::string& word) {
    auto comma = word.find(',');
    if (comma == std::string::npos) throw Error(fmt::format("\"{}\" is no point like 0.5,0.2", word));
    return {float(Script::Number(word.substr(0, comma))), float(Script::Number(word.substr(comma + 1)))};
}

static glm::vec2 MiddleOf(const std::string& name) {
    auto* object = FindSeen(name);
    if (!object) throw Error(fmt::format("nothing called \"{}\" is there", name));
    auto* rectangle = object->Find<Rectangle>();
    if (!rectangle) throw Error(fmt::format("\"{}\" can't be touched: it has no Rectangle", name));
    auto corners = rectangle->WorldCorners();
    // Corners 0 and 2 lie opposite each other, so their average is the centre. Dividing by the
    // screen's size gives the same 0 to 1 range that Point reads: corners (100, 200) and (300,
    // 400) on a screen of 800 by 1000 give (0.25, 0.3).
    glm::vec2 middle = (corners[0] + corners[2]) * 0.5f / Engine::Screen().Size();
    if (middle.x < 0 || middle.y < 0 || middle.x > 1 || middle.y > 1)
        throw Error(fmt::format("\"{}\" lies outside the screen", name));
    return middle;
}

/// Converts a point like "0.5,0.2", or the name of an object, whose middle is returned.
static glm::vec2 PlaceOf(const std::string& word) {
    return word.find(',') == std::string::npos ? MiddleOf(word) : Point(word);
}

// Moves before pressing, so that the touch begins at the right place. Even with 0 seconds one
// frame runs while the finger is down, and three more follow the release, so that the game can
// react before the next line.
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
    // Both places are found before the finger goes down, so the target stays the same even if the
    // drag itself moves objects.
    glm::vec2 from = PlaceOf(words.at(0)), to = PlaceOf(words.at(1));
    double seconds = Script::Number(words.at(2));
    input.Move(from);
    input.Press();
    if (words.size() > 3) script.Frames(Script::Number(words[3]));
    // With 0 seconds the loop is skipped, which also avoids a division by zero.
    for (double passed = 0; passed < seconds; passed += 1 / 60.0) {
        input.Move(glm::mix(from, to, float(passed / seconds)));
        script.Frames(1 / 60.0);
    }
    // The loop stops short of the target: a drag of 0.5 seconds ends at about 29/30 of the way.
    // This step reaches `to` exactly, and its frame shows that to the game before the release.
    input.Move(to);
    script.Frames(1 / 60.0);
    input.Release();
    script.Frames(1 / 60.0);
}

// The frame after Let keeps the key up for a moment, so that holding the same key twice in a row
// counts as two presses. TypeInto relies on this for Backspace.
static void Hold(Script& script, const Script::Words& words) {
    Engine::Input().Hold(words.at(0));
    script.Frames(Script::Number(words.at(1)));
    Engine::Input().Let(words.at(0));
    script.Frames(1 / 60.0);
}

static void TypeInto(Script& script, const Script::Words& words) {
    // The tap puts the cursor into the field. The object is looked up again afterwards, since the
    // frames in Press may have changed the scene.
    Press(script, words.at(0), 0.05);
    auto* object = FindSeen(words[0]);
    Ref<InputField> field = object ? object->FindInChildren<InputField>() : nullptr;
    if (!field || !field->IsWriting()) throw Error("there is no text field");
    // The length is read once, before the first deletion. Each Backspace takes two frames, one
    // held and one released, so a length of 5 takes 10 frames.
    for (auto left = field->Value().size(); left > 0; --left) Hold(script, {"Backspace", "0"});
    // TakeCharacter shortens `rest` by one character, and the difference in size tells how many
    // bytes that was. For "yeti", `rest` becomes "eti" and 4 - 3 = 1 byte is typed. An empty text
    // in quotes just clears the field.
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
    // The clock jumps while the game is paused, so the game finds the new time when it returns.
    // Hours become milliseconds: 24 gives 86,400,000, and fractions such as 0.5 work too.
    Engine::Time().SetWallClock(Engine::Time().WallClock() + std::llround(Script::Number(words.at(0)) * 3'600'000));
    SetInForeground(true);
    script.Frames(0.1);  // runs everything that became due meanwhile, and waits for the time server's answer
}

// The table is created on first use, so Add works even during static initialization. "kill" has no
// function: its entry makes the constructor accept the word, and Run ends before it would be
// called.
std::map<std::string, Script::Command>& Script::Commands() {
    static std::map<std::string, Command> commands = {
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
        {"listen",
         [](Script& script, const Words& words) { script.listener = std::make_shared<Listener>(words.at(0)); }},
        {"shot", [](Script&, const Words& words) { Engine::Screen().SavePicture(words.at(0)); }},
    };
    return commands;
}

// Replaces a command that has the same name, built-in ones included. Must be called before a
// Script that uses the command is constructed.
void Script::Add(const std::string& command, Command does) {
    Commands()[command] = std::move(does);
}

/// Splits a line into words and texts in quotes. Everything after a # is a comment.
static Script::Words Split(std::string_view line) {
    Script::Words words;
    for (std::size_t i = 0; i < line.size();) {
        // A # inside a word or a quoted text is kept, since this is checked where a word would
        // start.
        if (line[i] == '#') break;
        if (line[i] == ' ' || line[i] == '\r' || line[i] == '\t') {
            ++i;
            continue;
        }
        bool quoted = line[i] == '"';
        // Skips the opening quote, and takes the rest of the line if the closing one is missing.
        // For "1 284" in quotes at the start of a line, i becomes 1 and end 6, and the next search
        // starts at 7, after the closing quote.
        auto end = std::min(quoted ? line.find('"', ++i) : line.find_first_of(" \t\r", i), line.size());
        words.emplace_back(line.substr(i, end - i));
        i = end + quoted;
    }
    return words;
}

Script::Script(std::string_view text, std::string name) : name(std::move(name)) {
    // Empty lines and comments are counted too, though not stored, so that numbers in messages
    // match the text.
    for (int number = 1; !text.empty(); ++number) {
        auto end = std::min(text.find('\n'), text.size());
        auto words = Split(text.substr(0, end));
        if (!words.empty() && !Commands().contains(words[0]))
            throw Error(fmt::format("{}:{}: a script has no command \"{}\"", this->name, number, words[0]));
        if (!words.empty()) lines.push_back({number, std::move(words)});
        // The last line may lack a line break; then end + 1 would be more than what is left, which
        // remove_prefix doesn't allow.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

void Script::Frames(double seconds) {
    // Rounds to whole frames, but runs at least one: 0.05 seconds give 3 frames, 1.5 give 90 and 0
    // gives 1.
    for (int count = std::max(1, int(seconds * 60 + 0.5)); count > 0; --count, ++frames) {
        step ? step(*engine) : engine->Frame(1 / 60.f);
        if (listener) listener->Hear(1 / 60.f);
    }
}

/// Restarts the game. The new engine starts at the time of the old one. Its random numbers depend on those of the old
/// one, so that each run of the script gives the same result.
void Script::Restart() {
    if (!startAgain) throw Error("this script can't restart the game");
    // Time and seed must be taken before startAgain, which ends the old engine; afterwards
    // Engine::Time and Engine::Random belong to the new one.
    auto time = Engine::Time().WallClock();
    int seed = Engine::Random().Range(0, 1 << 30);
    engine = &startAgain();
    Engine::Time().SetWallClock(time);
    Engine::Random().Seed(std::uint64_t(seed));
    if (listener) listener->Begin();
}

void Script::Do(const Words& line) {
    auto command = Commands().find(line.at(0));
    if (command == Commands().end()) throw Error(fmt::format("a script has no command \"{}\"", line[0]));
    command->second(*this, Words(line.begin() + 1, line.end()));
}

Script::End Script::Run(Engine& running, std::function<Engine&()> again) {
    engine = &running;
    startAgain = std::move(again);
    for (auto& [number, words] : lines) {
        if (words[0] == "kill") return End::Killed;
        try {
            Do(words);
        } catch (const std::out_of_range&) {
            // Commands don't count their words but read them with at(), so a missing one arrives
            // here: "press Play" fails at words.at(1).
            throw Error(fmt::format("{}:{}: \"{}\" needs more words", name, number, words[0]));
        } catch (const Error& error) {
            throw Error(fmt::format("{}:{}: {}: {}", name, number, fmt::join(words, " "), error.what()));
        }
    }
    return End::Finished;
}
