#include "engine/sound/Notes.h"

#include <fmt/format.h>

#include <cmath>
#include <sstream>
#include <string_view>

#include "engine/base/Error.h"

float Semitones(float count) {
    return std::exp2(count / 12);
}

/// "F#3" as a multiple of C4's pitch.
static float NotePitch(const std::string& name) {
    constexpr std::string_view letters = "C D EF G A B";
    auto key = letters.find(name.empty() ? '?' : name[0]);
    std::size_t rest = 1;
    int sharp = 0;
    if (name.size() > 1 && (name[1] == '#' || name[1] == 'b')) sharp = name[rest++] == '#' ? 1 : -1;
    if (key == letters.npos || name.size() != rest + 1 || name[rest] < '0' || name[rest] > '8')
        throw Error(fmt::format("\"{}\" is no note", name));
    return Semitones(float(int(key) + sharp + 12 * (name[rest] - '4')));
}

std::vector<Note> ReadNotes(const std::string& text, float step, double& beats) {
    std::vector<Note> notes;
    std::istringstream tokens(text);
    beats = 0;
    for (std::string token; tokens >> token;) {
        if (token == "|") continue;
        if (token == "-" && !notes.empty()) {
            notes.back().length += step;
        } else if (token != ".") {
            Note note{beats, step, {}};
            std::istringstream together(token);
            for (std::string name; std::getline(together, name, '+');) note.pitches.push_back(NotePitch(name));
            notes.push_back(std::move(note));
        }
        beats += step;
    }
    return notes;
}
