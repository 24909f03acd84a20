/*
 * Turns text into music: chord names into sets of semitones, and lines of tokens into notes with a
 * start, a length and frequency factors. Chords stores each chord with the beat at which it ends.
 * ReadNotes() first expands repeated bars, then walks through the tokens and asks Chords::Pitch()
 * for the numbered ones. Text that can't be read throws an Error.
 */
#include "engine/sound/Notes.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <ranges>
#include <sstream>
#include <string_view>

#include "engine/base/Error.h"

float Semitones(float count) {
    return std::exp2(count / 12);
}

/// Reads the letter and sign at the beginning of "F#m7" or "F#3". Returns semitones above C; `rest` receives the
/// remaining text.
static std::optional<int> ReadKey(std::string_view name, std::string_view& rest) {
    // The position of a letter is its height in semitones: C is 0, E is 4, B is 11. The spaces
    // stand for the black keys, so a space in the name must not be looked up.
    constexpr std::string_view letters = "C D EF G A B";
    auto key = letters.find(name.empty() || name[0] == ' ' ? '?' : name[0]);
    if (key == letters.npos) return {};
    rest = name.substr(1);
    int sign = rest.starts_with('#') ? 1 : rest.starts_with('b') ? -1 : 0;
    if (sign != 0) rest.remove_prefix(1);
    return int(key) + sign;
}

/// Reads a note like "F#3". Returns semitones above C4.
static int ReadNote(std::string_view name) {
    std::string_view octave;
    auto key = ReadKey(name, octave);
    if (!key || octave.size() != 1 || octave[0] < '0' || octave[0] > '8')
        throw Error(fmt::format("\"{}\" is no note", name));
    return *key + 12 * (octave[0] - '4');
}

// Allows at most two digits, so std::stoi can't overflow on it.
static bool IsNumber(std::string_view word) {
    return !word.empty() && word.size() < 3 && std::ranges::all_of(word, [](char c) { return c >= '0' && c <= '9'; });
}

Chords::Chords(const std::string& text, double bar) {
    // Never destroyed, because a thread may still make a sound while the program ends.
    static const auto& kinds = *new std::map<std::string_view, std::vector<int>>{
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},       {"7", {0, 4, 7, 10}},    {"m7", {0, 3, 7, 10}},
        {"maj7", {0, 4, 7, 11}}, {"add9", {0, 2, 4, 7}}, {"madd9", {0, 2, 3, 7}}, {"sus2", {0, 2, 7}},
        {"sus4", {0, 5, 7}},     {"dim", {0, 3, 6}},     {"dim7", {0, 3, 6, 9}},  {"5", {0, 7}}};
    if (bar <= 0) throw Error("a bar needs a length above 0");
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        if (word == "|") continue;
        // The parts share the bar equally: with 4 beats, "F,G" gives each chord 2.
        double length = bar / double(1 + std::ranges::count(word, ','));
        std::istringstream parts(word);
        for (std::string name; std::getline(parts, name, ',');) {
            std::string_view kind, none, chord = std::string_view(name).substr(0, name.find('/'));
            auto root = ReadKey(chord, kind), bass = root;
            if (chord.size() < name.size()) bass = ReadKey(std::string_view(name).substr(chord.size() + 1), none);
            if (!root || !bass || !none.empty() || !kinds.contains(kind))
                throw Error(fmt::format("\"{}\" is no chord", name));
            Chord next{Beats() + length, *bass, {0}};
            // Folds each note into the octave above the bass; adding 24 keeps the remainder from
            // being negative. For "C/E", the notes C, E and G become 8, 0 and 3, and the 0 is
            // skipped because the bass is already in the list.
            for (int key : kinds.at(kind))
                if (int above = (*root + key + 24 - *bass) % 12; above != 0) next.keys.push_back(above);
            std::ranges::sort(next.keys);
            all.push_back(std::move(next));
        }
    }
}

float Chords::Pitch(double beat, int number, const std::string& above) const {
    if (all.empty() || number < 1) throw Error(fmt::format("there is no chord with a note {}", number));
    // The chords repeat after their last beat. The small addition helps a beat that rounding left
    // just below the start of a chord.
    beat = std::fmod(beat + 1e-3, Beats());
    auto& chord = *std::ranges::find_if(all, [beat](auto& each) { return beat < each.end; });
    constexpr int lowestBass = -20;  // the note E2, in semitones from C4
    // Puts the bass into the octave from E2 upwards: C becomes -20 + 8 = -12, which is C3.
    int from = above.empty() ? lowestBass + (chord.bass - lowestBass + 120) % 12 : ReadNote(above);
    // This ends because `keys` contains 0, so at least one key in each octave matches.
    for (int key = from;; ++key)
        if (std::ranges::count(chord.keys, (key - chord.bass + 120) % 12) && --number == 0)
            return Semitones(float(key));
}

std::vector<Note> ReadNotes(const NoteLine& line, double& beats, const Chords& chords, double begin) {
    std::vector<std::string> tokens;
    std::istringstream text(line.text);
    std::size_t bar = 0;
    for (std::string token; text >> token;) {
        if (token == "|") {
            bar = tokens.size();
        } else if (token[0] == '*' && IsNumber(token.substr(1)) && bar < tokens.size()) {
            // Copied first, because inserting may move the elements of `tokens`. "*4" adds three
            // copies.
            const std::vector<std::string> repeated(tokens.begin() + std::ptrdiff_t(bar), tokens.end());
            for (int times = std::stoi(token.substr(1)); times > 1; --times)
                tokens.insert(tokens.end(), repeated.begin(), repeated.end());
        } else {
            tokens.push_back(token);
        }
    }

    std::vector<Note> notes;
    beats = 0;
    for (auto& token : tokens) {
        // Without a note before it, "-" goes on to ReadNote(), which throws.
        if (token == "-" && !notes.empty()) {
            notes.back().length += line.step;
        } else if (token != ".") {
            Note note{beats, line.step, {}};
            for (auto part : std::views::split(token, '+')) {
                std::string name(part.begin(), part.end());
                note.pitches.push_back(IsNumber(name) ? chords.Pitch(begin + beats, std::stoi(name), line.above)
                                                      : Semitones(float(ReadNote(name))));
            }
            notes.push_back(std::move(note));
        }
        // Rests and held notes take time too: with a step of 0.5, "C4 - . E4" puts E4 at beat 1.5
        // and lasts 2 beats.
        beats += line.step;
    }
    return notes;
}
