#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Random.h"
#include "engine/sound/Circumstances.h"
#include "engine/sound/Recordings.h"
#include "engine/world/Ref.h"

class Object;
class SoundBook;
struct KnownSound;

/// All that the player hears. The game posts sounds by name, on an object or on none, and tells what goes on by
/// switches (one value per object, or one for all that have none), states (for everything) and parameters. Without a
/// sound device, sounds begin and end as usual, but silently.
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
    /// "music_volume" and "fx_volume" are the player's own settings, 0 to 1; "volume" is an object's own.
    void SetParameter(std::string_view name, float value, Object* on = nullptr);

    Ref<Object> listener;  ///< the object at whose place sounds with a `reach` are heard

    bool Has(std::string_view sound) { return Lookup(sound) != nullptr; }
    /// Its length in seconds at its own pitch; for a loop, that of one round.
    float Length(std::string_view sound);
    const SoundBook& Book();

    // ---- for tests and scripts

    /// What the game has asked for.
    struct Request {
        enum Kind { Post, Stop, Switch } kind;
        std::string name, value;  ///< of the sound, or of the switch or state
        Ref<Object> on;
        double time;
    };
    const std::deque<Request>& Recent() const { return recent; }  ///< the last few, the newest last
    int TimesPosted(std::string_view sound) const;                ///< since the start
    /// Both the name that was posted and the one that it chose count.
    bool IsPlaying(std::string_view sound, const Object* on = nullptr) const;
    /// All that plays on any object, by the name of what is heard, with the volume of the loudest.
    std::map<std::string, float> Heard();
    std::string Switch(std::string_view name) const;  ///< of a switch or state; empty when it was never set
    float Parameter(std::string_view name, const Object* on = nullptr) const;

    /// Looks for a sound device; when there is none, that is logged once.
    void Open();
    void Close();
    /// Plays as if there were a device; the caller takes the samples from the mixer.
    Mixer& OpenWithoutDevice();
    void Advance();
    /// Pauses all sounds, or continues them. Continuing also looks for a sound device when there was none.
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

    std::shared_ptr<const SoundBook> book;  // threads that make sounds hold it too
    Recordings recordings;
    std::vector<Playing> playing;
    std::unordered_map<const KnownSound*, int> posted;
    std::deque<Request> recent;
    Circumstances circumstances;
    Random chance;  // not the game's random numbers: what is heard must not change a battle
    Mixer mixer;
    unsigned device = 0;
    bool isMixing = false, silenceLogged = false;
};
