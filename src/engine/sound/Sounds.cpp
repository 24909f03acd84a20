#include "engine/sound/Sounds.h"

#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/sound/SoundBank.h"
#include "engine/sound/Synthesizer.h"
#include "engine/system/Threads.h"
#include "engine/world/Object.h"

/// All sounds of all banks. Threads that make them hold it too.
struct Sounds::Book {
    std::vector<std::shared_ptr<SoundBank>> banks;
    std::map<std::string, const Sound*, std::less<>> sounds;

    const Sound* Find(std::string_view name) const {
        auto found = sounds.find(name);
        return found == sounds.end() ? nullptr : found->second;
    }
    Synthesizer Maker() const {
        return Synthesizer([this](auto& name) { return Find(name); });
    }
    /// Throws when it can't be played or names a sound that isn't there.
    void Check(const Sound& sound) const {
        Maker().Check(sound);
        auto names = sound.stops;
        for (auto& [value, name] : sound.among) names.push_back(name);
        for (auto& name : names)
            if (!Find(name)) throw Error(fmt::format("there is no sound \"{}\"", name));
    }
};

struct Sounds::Playing {
    const Sound* posted;
    const Sound* heard;  // the same one, unless that one chooses
    std::int64_t onId;   // 0: on no object
    Ref<Object> on;
    glm::vec3 place;
    double since, until;
    float pitch;
    int voice;
    Mixer::Tone tone;
};

Sounds::Sounds() = default;

Sounds::~Sounds() {
    if (!device) return;
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

static void Mix(void* mixer, Uint8* out, int bytes) {
    static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<float*>(out), bytes / int(2 * sizeof(float)));
}

void Sounds::Open() {
    SDL_AudioSpec wanted{};
    wanted.freq = Synthesizer::rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = Mix;
    wanted.userdata = &mixer;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) return Log::Warning(fmt::format("the game is silent: {}", SDL_GetError()));
    SDL_PauseAudioDevice(device, 0);

    std::vector<const Sound*> soon;  // music is long, and made when it is first played
    for (auto& [name, sound] : Known().sounds)
        if (!sound->music) soon.push_back(sound);
    Make(std::move(soon));
}

const Sounds::Book& Sounds::Known() {
    if (book) return *book;
    auto known = std::make_shared<Book>();
    for (auto& name : Engine::Assets().NamesOf("SoundBank")) {
        auto bank = LoadAsset<SoundBank>(name);
        for (auto& [sound, described] : bank->sounds)
            if (!known->sounds.emplace(sound, &described).second)
                Log::Error(fmt::format("{}.SoundBank.yaml: \"{}\" is in another bank too", name, sound));
        known->banks.push_back(std::move(bank));
    }
    for (auto& [name, sound] : known->sounds) try {
            known->Check(*sound);
        } catch (...) {
            Log::Caught(fmt::format("the sound \"{}\"", name));
            static const Sound silence;
            sound = &silence;
        }
    book = known;
    return *book;
}

const Sound* Sounds::Find(std::string_view name) {
    auto* sound = Known().Find(name);
    if (!sound) Log::Error(fmt::format("there is no sound \"{}\"", name));
    return sound;
}

/// Renders them on a thread, one after the other.
void Sounds::Make(std::vector<const Sound*> sounds) {
    std::vector<std::pair<const Sound*, std::shared_ptr<Recording>>> work;
    for (auto* sound : sounds) work.emplace_back(sound, recordings[sound] = std::make_shared<Recording>());
    OnThread([work = std::move(work), book = book] {
        for (auto& [sound, recording] : work) {
            auto samples = book->Maker().Render(*sound);
            recording->samples.reserve(samples.size() * 2);
            for (auto sample : samples)
                for (float side : {sample.x, sample.y}) recording->samples.push_back(std::int16_t(side * 32767));
            recording->ready = true;
        }
    });
}

static std::int64_t IdOf(const Object* object) {
    return object ? object->Id() : 0;
}

Sounds::Settings& Sounds::SettingsOf(Object* on) {
    if (settings.size() > 200)
        std::erase_if(settings, [](auto& entry) { return entry.first != 0 && !entry.second.on; });
    auto& found = settings[IdOf(on)];
    found.on = on;
    return found;
}

/// What was set on the object, else for all.
template <class Map, class Value>
static Value SettingOn(const auto& settings, Map map, std::string_view name, std::int64_t on, Value otherwise) {
    for (std::int64_t id : {on, std::int64_t(0)})
        if (auto of = settings.find(id); of != settings.end())
            if (auto value = (of->second.*map).find(name); value != (of->second.*map).end()) return value->second;
    return otherwise;
}

float Sounds::Parameter(std::string_view name, std::int64_t on, float otherwise) const {
    return SettingOn(settings, &Settings::parameters, name, on, otherwise);
}

const Sound* Sounds::Choose(const Sound& sound, std::int64_t on) {
    if (sound.choose.empty()) return &sound;
    auto* chosen = sound.among.Find(SettingOn(settings, &Settings::switches, sound.choose, on, std::string()));
    return chosen ? Find(*chosen) : nullptr;
}

void Sounds::Post(std::string_view name, Object* on) {
    auto* sound = Find(name);
    if (!sound) return;
    ++posted[std::string(name)];
    for (auto& other : sound->stops) Stop(other, on);
    Start(*sound, on);
}

void Sounds::Start(const Sound& posted, Object* on) {
    auto* heard = Choose(posted, IdOf(on));
    if (!heard || (heard->layers.empty() && heard->tracks.empty()) || !MakeRoom(*heard, IdOf(on))) return;
    double now = Engine::Time().Real(), end = std::numeric_limits<double>::infinity();
    if (!heard->loop) end = now + book->Maker().LengthOf(*heard);
    playing.push_back({&posted, heard, IdOf(on), on, {}, now, end, chance.Range(-heard->vary, heard->vary), 0, {}});
    if (!device) return;
    auto& started = playing.back();
    if (!recordings.contains(heard)) Make({heard});
    started.tone = ToneOf(started);
    started.voice = mixer.Play(recordings[heard], started.tone, heard->loop, heard->fade);
}

/// Many at once are noise, not news.
bool Sounds::MakeRoom(const Sound& sound, std::int64_t on) {
    int count = 0;
    Playing* oldest = nullptr;
    for (auto& other : playing) {
        if (other.heard != &sound) continue;
        if (sound.loop ? other.onId == on : Engine::Time().Real() - other.since < sound.apart) return false;
        if (!oldest) oldest = &other;
        ++count;
    }
    if (count >= sound.atMost) End(*oldest, 0);
    return true;
}

void Sounds::End(Playing& ending, float fade) {
    if (ending.voice) mixer.Stop(ending.voice, std::max(fade, ending.heard->fade));
    playing.erase(playing.begin() + (&ending - playing.data()));
}

void Sounds::EndPosted(const Sound* sound, std::int64_t on, float fade) {
    for (std::size_t i = playing.size(); i-- > 0;)
        if (playing[i].posted == sound && playing[i].onId == on) End(playing[i], fade);
}

void Sounds::Stop(std::string_view name, Object* on, float fade) {
    if (auto* sound = Find(name)) EndPosted(sound, IdOf(on), fade);
}

void Sounds::StopAll(Object* on) {
    for (std::size_t i = playing.size(); i-- > 0;)
        if (playing[i].onId == IdOf(on)) End(playing[i], 0);
}

void Sounds::StopAll() {
    while (!playing.empty()) End(playing.back(), 0);
}

void Sounds::SetSwitch(std::string_view name, std::string_view value, Object* on) {
    SettingsOf(on).switches[std::string(name)] = value;
    for (auto& old : std::vector(playing)) {  // music goes on with the one that fits now
        if (old.posted->choose != name || !old.heard->loop || Choose(*old.posted, old.onId) == old.heard) continue;
        EndPosted(old.posted, old.onId, 0);
        Start(*old.posted, old.on.Get());
    }
}

void Sounds::SetState(std::string_view name, std::string_view value) {
    states[std::string(name)] = value;
}

void Sounds::SetParameter(std::string_view name, float value, Object* on) {
    SettingsOf(on).parameters[std::string(name)] = value;
}

Mixer::Tone Sounds::ToneOf(Playing& sounding) const {
    auto& sound = *sounding.heard;
    Mixer::Tone tone{.volume = sound.volume * Parameter(sound.music ? "music_volume" : "fx_volume", 0, 1)};
    for (auto& [state, value] : states)
        if (auto* volume = sound.during.Find(value)) tone.volume *= *volume;

    float pitch = sounding.pitch;
    for (auto& [parameter, semitones] : sound.pitchBy) pitch += semitones * Parameter(parameter, sounding.onId, 0);
    tone.speed = std::exp2(pitch / 12);

    if (sound.reach <= 0 || sounding.onId == 0 || !listener) return tone;
    if (sounding.on) sounding.place = sounding.on->Position();  // it rings on where its object was last
    glm::vec3 way = (sounding.place - listener->Position()) / sound.reach;
    tone.volume /= 1 + glm::dot(way, way);
    tone.side = std::clamp(way.x / 2, -0.7f, 0.7f);
    return tone;
}

void Sounds::Advance() {
    double now = Engine::Time().Real();
    std::erase_if(playing, [now](auto& sounding) { return now >= sounding.until; });
    for (std::size_t i = playing.size(); i-- > 0;) {
        auto& sounding = playing[i];
        if (sounding.heard->loop && sounding.onId != 0 && !sounding.on) {
            End(sounding, 0.1f);
        } else if (sounding.voice) {
            auto tone = ToneOf(sounding);
            if (std::exchange(sounding.tone, tone) != tone) mixer.Change(sounding.voice, tone);
        }
    }
}

bool Sounds::IsPlaying(std::string_view name, const Object* on) const {
    return std::any_of(playing.begin(), playing.end(), [&](auto& sounding) {
        return book->Find(name) == sounding.posted && sounding.onId == IdOf(on);
    });
}

int Sounds::TimesPosted(std::string_view name) const {
    auto found = posted.find(name);
    return found == posted.end() ? 0 : found->second;
}
