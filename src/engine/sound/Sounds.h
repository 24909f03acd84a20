#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Random.h"
#include "engine/sound/Recordings.h"
#include "engine/sound/SoundVariables.h"
#include "engine/world/Ref.h"

class Object;
class SoundBook;
struct KnownSound;

/// Plays all sounds of the game. Sounds are started by name, on an object or without one. Switches, parameters and
/// states tell them what is happening in the game: see SoundVariables. If there is no sound device, sounds start and
/// end as usual, but can't be heard.
class Sounds {
public:
    Sounds();
    ~Sounds();

    void Post(std::string_view sound, Object* on = nullptr);
    void Stop(std::string_view sound, Object* on = nullptr, float fade = 0);
    void StopAll(Object* on);
    void StopAll();
    void StopLoops(Object* on);

    void SetSwitch(std::string_view name, std::string_view value, Object* on = nullptr);
    void SetState(std::string_view name, std::string_view value);
    /// "music_volume" and "fx_volume" are the player's settings, 0 to 1; "volume" can be set for each object.
    void SetParameter(std::string_view name, float value, Object* on = nullptr);

    Ref<Object> listener;  ///< sounds with a `reach` are heard from the position of this object

    bool Has(std::string_view sound) { return Lookup(sound) != nullptr; }
    /// The length of a sound in seconds, at its own pitch. For a loop, the length of one round.
    float Length(std::string_view sound);
    const SoundBook& Book();

    // ---- for tests and scripts

    /// Something that the game has requested: to start or stop a sound, or to set a switch or state.
    struct Request {
        enum Kind { Post, Stop, Switch } kind;
        std::string name, value;  ///< name of the sound, switch or state; value of the switch or state
        Ref<Object> on;
        double time;
    };
    const std::deque<Request>& Recent() const { return recent; }  ///< the last requests, the newest last
    int TimesPosted(std::string_view sound) const;                ///< how often the game has started the sound
    /// `sound` can be the name that was started, or that of the sound that was chosen for it.
    bool IsPlaying(std::string_view sound, const Object* on = nullptr) const;
    /// Returns the names and volumes of all sounds that are playing. If a sound plays several times, its greatest
    /// volume is returned.
    std::map<std::string, float> Heard();
    std::string Switch(std::string_view name) const;  ///< value of a switch or state; empty if it was never set
    float Parameter(std::string_view name, const Object* on = nullptr) const;

    /// Opens the sound device. If there is none, this is logged once.
    void Open();
    void Close();
    /// Plays sounds as if there were a device. The caller gets the samples from the mixer.
    Mixer& OpenWithoutDevice();
    void Advance();
    /// Pauses or continues all sounds. When continuing, also tries again to open a sound device if there was none.
    void Suspend(bool);

private:
    struct Playing;

    const KnownSound* Lookup(std::string_view name);
    const KnownSound* Find(std::string_view name);
    const KnownSound* Choose(const KnownSound&, std::int64_t on) const;
    void Remember(Request::Kind, std::string_view name, std::string_view value, Object* on);
    void StartWithOthers(const KnownSound&, Object* on);
    void Start(const KnownSound& posted, Object* on);
    void StartVoice(Playing&);
    bool MakeRoom(const KnownSound&, std::int64_t on);
    void End(Playing&, float fade);
    void EndPosted(const KnownSound&, std::int64_t on, float fade);
    Mixer::Tone ToneOf(Playing&) const;

    std::shared_ptr<const SoundBook> book;  // shared with the threads that render sounds
    Recordings recordings;
    std::vector<Playing> playing;
    std::unordered_map<const KnownSound*, int> posted;
    std::unordered_map<const KnownSound*, double> lastStarts;
    std::deque<Request> recent;
    SoundVariables soundVariables;
    Random chance;  // not Engine::Random(), since sounds must not change the course of a battle
    Mixer mixer;
    unsigned device = 0;
    bool isMixing = false, silenceLogged = false;
};
