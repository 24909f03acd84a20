/*
 * Collects the sounds of all banks by name, then completes and checks each one. Derive() fills in
 * what a sound takes from `like`, so it runs before Check() and LengthOf(). An error is caught for
 * the sound at hand, and the loop goes on with the next.
 */
#include "engine/sound/SoundBook.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

static constexpr int deepestSound = 8;

SoundBook::SoundBook() {
    for (auto& bank : Engine::Assets().NamesOf("SoundBank"))
        for (auto& [name, sound] : LoadAsset<SoundBank>(bank)->sounds)
            if (auto [known, isNew] = sounds.try_emplace(name, KnownSound{sound, name, bank}); !isNew)
                Log::Error(fmt::format("{}.SoundBank.yaml: \"{}\" is in {}.SoundBank.yaml too", bank, name,
                                       known->second.bank));
    for (auto& [name, sound] : sounds) try {
            Derive(sound, 0);
            Check(sound);
            sound.length = MakeSynthesizer().LengthOf(sound);
        } catch (...) {
            Log::Caught(fmt::format("{}.SoundBank.yaml: \"{}\"", sound.bank, name));
            // Clears what came from the bank but keeps the entry, so the name can still be found.
            static_cast<Sound&>(sound) = {};
        }
}

const KnownSound* SoundBook::Find(std::string_view name) const {
    auto found = sounds.find(name);
    return found == sounds.end() ? nullptr : &found->second;
}

Synthesizer SoundBook::MakeSynthesizer() const {
    // The lookup refers to this book, which must therefore outlive the synthesizer.
    return Synthesizer([this](auto& name) { return Find(name); });
}

void SoundBook::Derive(KnownSound& sound, int depth) {
    // Already done, perhaps as the base of an earlier sound. A second pass would find `like` empty
    // and lose the true original.
    if (sound.original) return;
    if (sound.like.empty()) {
        sound.original = &sound;
        return;
    }
    if (!Find(sound.like)) throw Error(fmt::format("there is no sound \"{}\"", sound.like));
    if (depth > deepestSound) throw Error("its \"like\" leads back to itself");
    auto& other = sounds.at(sound.like);
    Derive(other, depth + 1);
    // Starts from the finished base. A volume of 0.5 on a base of 0.8 gives 0.4, and pitches of 2
    // and -5 give -3.
    Sound variant = other;
    variant.volume *= sound.volume;
    variant.pitch += sound.pitch;
    static_cast<Sound&>(sound) = std::move(variant);
    sound.original = other.original;
}

void SoundBook::Check(const KnownSound& sound) const {
    if (sound.choose.empty()) MakeSynthesizer().Check(sound);
    if (sound.atMost < 1) throw Error("atMost must be at least 1");
    for (auto& name : sound.stops)
        if (!Find(name)) throw Error(fmt::format("there is no sound \"{}\"", name));
    CheckWayDown(sound, 0);
}

// A depth of 8 is accepted and 9 throws, which ends a circle. Sounds relies on this when it
// follows these names recursively.
void SoundBook::CheckWayDown(const KnownSound& sound, int depth) const {
    if (depth > deepestSound) throw Error("its \"starts\" or \"among\" lead back to itself");
    auto below = sound.starts;
    for (auto& [value, name] : sound.among) below.push_back(name);
    for (auto& name : below) {
        if (!Find(name)) throw Error(fmt::format("there is no sound \"{}\"", name));
        CheckWayDown(*Find(name), depth + 1);
    }
}
