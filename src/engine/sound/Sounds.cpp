/*
 * Plays sounds by name, for an object or for none. Post() finds the sound in the book, ends and
 * starts the sounds tied to it, and adds entries to `playing`. StartVoice() gives an entry its
 * voice in the mixer, which the device reads on its own thread. Entries are also kept without a
 * device, and get voices once OpenWithoutDevice() runs. Advance() must be called regularly, since
 * it removes finished entries and passes changed tones to the mixer.
 */
#include "engine/sound/Sounds.h"

#include <SDL.h>
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/sound/SoundBook.h"
#include "engine/sound/Synthesizer.h"
#include "engine/world/Object.h"

// A sound that was started, with or without a voice in the mixer. `onId` is kept beside `on`
// because it still identifies the entry after the object is destroyed.
struct Sounds::Playing {
    const KnownSound* posted;
    const KnownSound* heard;  // the sound that is played: `posted`, or the one that was chosen for it
    std::int64_t onId;        // id of the object; 0: no object
    Ref<Object> on;
    glm::vec3 place;
    // Measured in real time; infinite for a loop.
    double until;
    // In semitones, including the random part, which is chosen once at the start.
    float pitch;
    // 0 means no voice, since the mixer counts from 1.
    int voice;
    // The tone that the mixer was last given; Advance() compares with it.
    Mixer::Tone tone;
};

Sounds::Sounds() = default;

Sounds::~Sounds() {
    Close();
}

// Closes the device first, which ends the callbacks. The entries stay in `playing` without a
// voice, and those still there at the next Open() play again from their beginning.
void Sounds::Close() {
    if (!device) return;
    SDL_CloseAudioDevice(std::exchange(device, 0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    isMixing = false;
    for (auto& sounding : playing)
        if (sounding.voice) mixer.Stop(std::exchange(sounding.voice, 0), 0);
}

static void Mix(void* mixer, Uint8* out, int bytes) {
    // A pair is two floats, so 8192 bytes are 1024 pairs.
    static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<float*>(out), bytes / int(2 * sizeof(float)));
}

/// Whether the sound server has stopped since the device was opened.
static bool IsLost(SDL_AudioDeviceID device) {
    return device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED;
}

void Sounds::Suspend(bool suspended) {
    // Closing a lost device clears `device`, so that resuming opens a new one below.
    if (IsLost(device)) Close();
    if (device) return SDL_PauseAudioDevice(device, suspended);
    if (!suspended) Open();
}

void Sounds::Open() {
    SDL_AudioSpec wanted{};
    wanted.freq = Synthesizer::rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = Mix;
    wanted.userdata = &mixer;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // No changes to the format are allowed, so SDL converts if necessary and Mix() gets floats
        // in pairs.
        device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (!device) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    if (!device) {
        if (!std::exchange(silenceLogged, true)) Log::Warning(fmt::format("the game is silent: {}", SDL_GetError()));
        return;
    }
    SDL_PauseAudioDevice(device, 0);
    OpenWithoutDevice();
}

Mixer& Sounds::OpenWithoutDevice() {
    // Without this test, a second call would give each running sound another voice. Close() resets
    // the flag.
    if (std::exchange(isMixing, true)) return mixer;
    std::vector<const KnownSound*> soon;  // without loops, which are long and rendered when needed
    // A variant made with `like` shares the samples of its original, so only originals are
    // rendered.
    for (auto& [name, sound] : Book().All())
        if (sound.original == &sound && sound.HasSamples() && !sound.loop) soon.push_back(&sound);
    std::ranges::sort(soon, {}, &KnownSound::length);  // short sounds are needed first, for example for a tap
    recordings.Make(std::move(soon), book);
    for (auto& sounding : playing) StartVoice(sounding);
    return mixer;
}

const SoundBook& Sounds::Book() {
    // Loaded on first use. Const methods read `book` directly, so they need an earlier call or a
    // test for null.
    if (!book) book = std::make_shared<SoundBook>();
    return *book;
}

const KnownSound* Sounds::Lookup(std::string_view name) {
    return Book().Find(name);
}

const KnownSound* Sounds::Find(std::string_view name) {
    auto* sound = Lookup(name);
    if (!sound) Log::Error(fmt::format("there is no sound \"{}\"", name));
    return sound;
}

float Sounds::Length(std::string_view name) {
    auto* sound = Find(name);
    // A pitch of 12 halves the length. The random variation isn't included.
    return sound ? float(sound->length / std::exp2(sound->pitch / 12)) : 0;
}

static std::int64_t IdOf(const Object* object) {
    return object ? object->Id() : 0;
}

/// Follows `choose` to the sound that must be played. If a switch has no fitting value, returns the last sound that was
/// reached.
const KnownSound* Sounds::Choose(const KnownSound& sound, std::int64_t on) const {
    if (sound.choose.empty()) return &sound;
    auto* chosen = sound.among.Find(soundVariables.Switch(sound.choose, on));
    // The book has checked that the names in `among` exist and don't lead back, so the recursion
    // ends.
    return chosen ? Choose(*book->Find(*chosen), on) : &sound;
}

void Sounds::Remember(Request::Kind kind, std::string_view name, std::string_view value, Object* on) {
    if (recent.size() == 256) recent.pop_front();
    recent.push_back({kind, std::string(name), std::string(value), on, Engine::Time().Real()});
}

void Sounds::Post(std::string_view name, Object* on) {
    auto* sound = Find(name);
    if (!sound) return;
    // Counted even if Start() then refuses the sound.
    ++posted[sound];
    Remember(Request::Post, name, {}, on);
    StartWithOthers(*sound, on);
}

void Sounds::StartWithOthers(const KnownSound& sound, Object* on) {
    // Comes before Start(), so that a loop which lists itself in `stops` begins again instead of
    // being refused as already playing.
    for (auto& other : sound.stops) EndPosted(*book->Find(other), IdOf(on), 0);
    Start(sound, on);
    for (auto& other : sound.starts) StartWithOthers(*book->Find(other), on);
}

void Sounds::Start(const KnownSound& posted, Object* on) {
    auto* heard = Choose(posted, IdOf(on));
    // A loop without samples is kept as a silent entry, so that SetSwitch() can replace it when a
    // value fits.
    if (!(heard->HasSamples() || heard->loop) || !MakeRoom(*heard, IdOf(on))) return;
    double now = Engine::Time().Real(), end = std::numeric_limits<double>::infinity();
    lastStarts[heard] = now;
    float pitch = heard->pitch + chance.Range(-heard->vary, heard->vary);
    if (!heard->loop) end = now + heard->length / std::exp2(pitch / 12);
    glm::vec3 place = on ? on->Position() : glm::vec3(0);
    playing.push_back({&posted, heard, IdOf(on), on, place, end, pitch, 0, {}});
    if (isMixing) StartVoice(playing.back());
}

void Sounds::StartVoice(Playing& silent) {
    auto& heard = *silent.heard;
    if (!heard.HasSamples()) return;
    silent.tone = ToneOf(silent);
    // The name lives in the book, because the mixer keeps only a view of it.
    silent.voice = mixer.Play(recordings.Of(*heard.original, book), silent.tone, heard.loop, heard.fade, heard.name);
}

/// Whether a sound may start now. If the sound is already playing `atMost` times, ends the oldest.
bool Sounds::MakeRoom(const KnownSound& sound, std::int64_t on) {
    // With `apart` at 0.03, a sound that started at 1.00 is refused at 1.02. Loops are exempt, but
    // can't run twice for the same object.
    if (auto last = lastStarts.find(&sound); !sound.loop && last != lastStarts.end())
        if (Engine::Time().Real() - last->second < sound.apart) return false;
    int count = 0;
    Playing* oldest = nullptr;
    for (auto& other : playing) {
        if (other.heard != &sound) continue;
        if (sound.loop && other.onId == on) return false;
        if (!oldest) oldest = &other;
        ++count;
    }
    // `oldest` is the first match, since new entries are added at the end. It can't be null here,
    // as `atMost` is at least 1.
    if (count >= sound.atMost) End(*oldest, 0);
    return true;
}

void Sounds::End(Playing& ending, float fade) {
    if (ending.voice) mixer.Stop(ending.voice, std::max(fade, ending.heard->fade));
    // Finds the index from the address, so `ending` must be an element of `playing`. Later entries
    // move down and the reference becomes stale, which is why callers loop backwards.
    playing.erase(playing.begin() + (&ending - playing.data()));
}

void Sounds::EndPosted(const KnownSound& sound, std::int64_t on, float fade) {
    // Compares `posted` instead of `heard`, so a sound chosen by a switch ends under the name with
    // which it was started.
    for (std::size_t i = playing.size(); i-- > 0;)
        if (playing[i].posted == &sound && playing[i].onId == on) End(playing[i], fade);
    for (auto& other : sound.starts) EndPosted(*book->Find(other), on, fade);
}

void Sounds::Stop(std::string_view name, Object* on, float fade) {
    auto* sound = Find(name);
    if (!sound) return;
    Remember(Request::Stop, name, {}, on);
    EndPosted(*sound, IdOf(on), fade);
}

void Sounds::StopAll(Object* on) {
    for (std::size_t i = playing.size(); i-- > 0;)
        if (playing[i].onId == IdOf(on)) End(playing[i], 0);
}

void Sounds::StopLoops(Object* on) {
    for (std::size_t i = playing.size(); i-- > 0;)
        if (playing[i].onId == IdOf(on) && playing[i].heard->loop) End(playing[i], 0);
}

void Sounds::StopAll() {
    while (!playing.empty()) End(playing.back(), 0);
}

void Sounds::SetSwitch(std::string_view name, std::string_view value, Object* on) {
    Remember(Request::Switch, name, value, on);
    soundVariables.SetSwitch(name, value, on);
    // Loops over a copy, since ending and starting change `playing`. The switch is stored before,
    // because Choose() reads it.
    for (auto& old : std::vector(playing)) {  // a loop continues with the sound for the switch's new value
        if (!old.heard->loop || Choose(*old.posted, old.onId) == old.heard) continue;
        EndPosted(*old.posted, old.onId, 0);
        // A loop isn't started again for an object that no longer exists.
        if (old.on || old.onId == 0) StartWithOthers(*old.posted, old.on.Get());
    }
}

void Sounds::SetState(std::string_view name, std::string_view value) {
    Remember(Request::Switch, name, value, nullptr);
    // Sounds that are playing follow at the next Advance(), through their `during`.
    soundVariables.states[std::string(name)] = value;
}

void Sounds::SetParameter(std::string_view name, float value, Object* on) {
    soundVariables.SetParameter(name, value, on);
}

// Expects points sorted by x; outside them, the nearest end value holds. With points (0, 0) and
// (10, 1), an x of 4 gives 0.4. Since `next` is right of x and the point before it is not, the
// divisor is above 0.
static float HeightOfLine(const std::vector<glm::vec2>& line, float x) {
    if (line.empty()) return 1;
    auto next = std::ranges::find_if(line, [x](glm::vec2 point) { return point.x > x; });
    if (next == line.begin()) return line.front().y;
    if (next == line.end()) return line.back().y;
    return std::lerp(next[-1].y, next->y, (x - next[-1].x) / (next->x - next[-1].x));
}

Mixer::Tone Sounds::ToneOf(Playing& sounding) const {
    auto& sound = *sounding.heard;
    auto told = [&](std::string_view parameter) { return soundVariables.Parameter(parameter, sounding.onId, 0); };
    Mixer::Tone tone{.volume = sound.volume};
    tone.volume *= soundVariables.Parameter(sound.music ? "music_volume" : "fx_volume", 0, 1);
    tone.volume *= soundVariables.Parameter("volume", sounding.onId, 1);
    for (auto& [parameter, line] : sound.volumeBy) tone.volume *= HeightOfLine(line, told(parameter));
    if (!sound.during.empty())
        for (auto& [state, value] : soundVariables.states)
            if (auto* volume = sound.during.Find(value)) tone.volume *= *volume;

    float rise = 0;
    for (auto& [parameter, semitones] : sound.pitchBy) rise += semitones * told(parameter);
    // Parameters can change the speed by a factor from 0.5 to 2 at most; the sound's own pitch
    // isn't limited here.
    tone.speed = std::exp2((sounding.pitch + std::clamp(rise, -12.f, 12.f)) / 12);

    if (sound.reach <= 0 || sounding.onId == 0 || !listener) return tone;
    if (sounding.on && sounding.on->IsActive())
        sounding.place = sounding.on->Position();
    else if (!sound.loop)
        sounding.on = nullptr;  // keeps the last position, as a pool may use the object again
    glm::vec3 way = (sounding.place - listener->Position()) / sound.reach;
    // At a distance of `reach` this divides by 2, at twice the distance by 5.
    tone.volume /= 1 + glm::dot(way, way);
    tone.side = std::clamp(way.x / 2, -0.7f, 0.7f);
    return tone;
}

void Sounds::Advance() {
    if (IsLost(device)) Close();
    double now = Engine::Time().Real();
    // Doesn't stop the voice, which ends by itself after its last sample. Echoes may sound beyond
    // `until`.
    std::erase_if(playing, [now](auto& sounding) { return now >= sounding.until; });
    for (std::size_t i = playing.size(); i-- > 0;) {
        auto& sounding = playing[i];
        if (sounding.heard->loop && sounding.onId != 0 && !(sounding.on && sounding.on->IsActive())) {
            End(sounding, 0.1f);  // the object was destroyed, or switched off, for example by its pool
        } else if (sounding.voice) {
            auto tone = ToneOf(sounding);
            // Stores the new tone and compares the old one, so the mixer is locked only for real
            // changes.
            if (std::exchange(sounding.tone, tone) != tone) mixer.Change(sounding.voice, tone);
        }
    }
}

bool Sounds::IsPlaying(std::string_view name, const Object* on) const {
    return std::ranges::any_of(playing, [&](auto& sounding) {
        // Either name matches, the posted or the chosen one. A silent loop counts as playing, too.
        return (sounding.posted->name == name || sounding.heard->name == name) && sounding.onId == IdOf(on);
    });
}

std::map<std::string, float> Sounds::Heard() {
    std::map<std::string, float> heard;
    for (auto& sounding : playing) {
        if (!sounding.heard->HasSamples()) continue;
        // If a sound plays several times, the loudest counts.
        float& loudest = heard[sounding.heard->name];
        loudest = std::max(loudest, ToneOf(sounding).volume);
    }
    return heard;
}

int Sounds::TimesPosted(std::string_view name) const {
    // Post() never counts null, so an unknown name or a book that isn't loaded gives 0.
    auto found = posted.find(book ? book->Find(name) : nullptr);
    return found == posted.end() ? 0 : found->second;
}

std::string Sounds::Switch(std::string_view name) const {
    // A state hides a switch of the same name.
    auto state = soundVariables.states.find(name);
    return state != soundVariables.states.end() ? state->second : soundVariables.Switch(name, 0);
}

float Sounds::Parameter(std::string_view name, const Object* on) const {
    return soundVariables.Parameter(name, IdOf(on), 0);
}
