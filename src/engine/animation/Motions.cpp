/*
 * Reads the states of a body and their conditions from data, and tests the conditions during play.
 * The readers only store the names of parameters; OnLoad then looks up their indices, so that
 * Holds and Pace::Now needn't search for names in each frame. The values passed to these two must
 * therefore follow the order of `parameters`.
 */
#include "engine/animation/Motions.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

#include "engine/base/Error.h"

using Test = Motions::Condition::Part::Test;

bool Motions::Condition::Holds(const std::vector<float>& values) const {
    // Without parts this is true, so a state without `when` always holds and can serve as the
    // fallback at the end of the list.
    return std::all_of(parts.begin(), parts.end(), [&](auto& part) {
        float value = part.index < 0 ? 0 : values[std::size_t(part.index)];
        // "Turn within 5" includes both -5 and 5, while Above and Below leave out the limit
        // itself.
        if (part.test == Test::Within) return std::abs(value) <= part.limit;
        return part.test == Test::Above ? value > part.limit : value < part.limit;
    });
}

int Motions::IndexOf(std::string_view parameter) const {
    for (std::size_t i = 0; i < names.size(); ++i)
        if (names[i] == parameter) return int(i);
    return -1;
}

int Motions::Need(const std::string& state, const std::string& parameter) const {
    int index = IndexOf(parameter);
    // A misspelled name thus fails at loading, instead of counting as 0 during play.
    if (index < 0) throw Error(fmt::format("{}: there is no parameter \"{}\"", state, parameter));
    return index;
}

void Motions::Resolve(const std::string& name, State& state) {
    // Without `on` the trigger stays -1, by which Animator::Choose recognises a state that depends
    // on its condition alone.
    if (!state.on.empty()) state.trigger = Need(name, state.on);
    if (!state.again.empty()) state.restart = Need(name, state.again);
    if (!state.speed.parameter.empty()) state.speed.index = Need(name, state.speed.parameter);
    for (auto& part : state.when.parts) part.index = Need(name, part.parameter);
}

void Motions::OnLoad() {
    // The names must be complete before the first Resolve, since Need searches them.
    for (auto& [name, parameter] : parameters) names.push_back(name);
    for (auto& [name, state] : states) Resolve(name, state);
    for (auto& [name, state] : over) Resolve(name, state);
}

/// Reads one part of a condition: "Speed > 1", "IsRun", "not IsRun".
static Motions::Condition::Part ReadPart(const std::string& text) {
    static const std::map<std::string, Test> tests{{">", Test::Above}, {"<", Test::Below}, {"within", Test::Within}};
    Motions::Condition::Part part;
    std::istringstream words(text);
    std::string test;
    // A lone name keeps the defaults, above 0.5, which is true for a flag that is on; "not" turns
    // this into below 0.5. Words need spaces between them: "Speed>1" is taken as one name, which
    // Need then rejects.
    if (words >> part.parameter && part.parameter == "not") {
        part.test = Test::Below;
        words >> part.parameter;
    } else if (words >> test) {
        auto known = tests.find(test);
        // An empty name marks the failure, so that all errors reach the same throw below.
        if (known == tests.end() || !(words >> part.limit))
            part.parameter.clear();
        else
            part.test = known->second;
    }
    // Words left over are an error too, so "not Speed > 1" is refused.
    if (part.parameter.empty() || words >> test)
        throw Error(fmt::format("\"{}\" is no condition: write \"A and not B and C > 1\"", text));
    return part;
}

static Motions::Condition ReadCondition(const std::string& text) {
    Motions::Condition condition;
    constexpr std::string_view between = " and ";
    // For "IsRun and Speed > 0.1", `to` is 5 and the next part starts at 10. The last search finds
    // nothing, so substr takes the rest and the loop ends.
    for (std::size_t from = 0, to = 0; to != std::string::npos; from = to + between.size()) {
        to = text.find(between, from);
        condition.parts.push_back(ReadPart(text.substr(from, to - from)));
    }
    return condition;
}

Type Describe<Motions::Condition>::Make() {
    Type type = described::Common<Motions::Condition>(Type::Kind::Custom, "condition");
    type.read = [](void* place, const Value& from, Reading&) {
        *static_cast<Motions::Condition*>(place) = from.IsNull() ? Motions::Condition() : ReadCondition(from.AsText());
    };
    type.write = [](const void*) { return Value(); };
    return type;
}

Type Describe<Motions::Parameter>::Make() {
    Type type = described::Common<Motions::Parameter>(Type::Kind::Custom, "parameter");
    type.read = [](void* place, const Value& from, Reading&) {
        // A trigger keeps its initial 0, so it isn't set at the start.
        if (from.IsText() && from.AsText() == "trigger") return;
        static_cast<Motions::Parameter*>(place)->initial =
            from.IsBool() ? float(from.AsBool()) : float(from.AsNumber());
    };
    type.write = [](const void*) { return Value(); };
    return type;
}

Type Describe<Motions::Pace>::Make() {
    Type type = described::Common<Motions::Pace>(Type::Kind::Custom, "speed");
    type.read = [](void* place, const Value& from, Reading&) {
        // Resetting first gives a speed of 1 when the data is null.
        auto& pace = *static_cast<Motions::Pace*>(place) = {};
        if (from.IsText())
            pace.parameter = from.AsText();
        else if (!from.IsNull())
            pace.number = float(from.AsNumber());
    };
    type.write = [](const void*) { return Value(); };
    return type;
}
