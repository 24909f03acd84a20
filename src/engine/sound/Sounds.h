#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Random.h"
#include "engine/sound/Mixer.h"
#include "engine/world/Ref.h"

class Object;
struct Sound;

/// All that the player hears. The game posts sounds by name, on an object or on none, and tells what goes on by
/// switches (one value per object, or one for all that have none), states (for everything) and parameters. Without a
/// sound device everything goes its way in silence.
class Sounds {
public:
    Sounds();
    ~Sounds();

    void Post(std::string_view sound, Object* on = nullptr);
    void Stop(std::string_view sound, Object* on = nullptr, float fade = 0);
    void StopAll(Object* on);
    void StopAll();

    void SetSwitch(std::string_view name, std::string_view value, Object* on = nullptr);
    void SetState(std::string_view name, std::string_view value);
    /// "music_volume" and "fx_volume" are the player's own settings, 0 to 1.
    void SetParameter(std::string_view name, float value, Object* on = nullptr);

    Ref<Object> listener;  ///< who hears sounds with a reach from their side

    bool IsPlaying(std::string_view sound, const Object* on = nullptr) const;
    /// How often it was posted since the start.
    int TimesPosted(std::string_view sound) const;

    /// Looks for a sound device; when there is none, that is logged once.
    void Open();
    void Advance();

private:
    struct Book;
    struct Playing;
    /// What was set on an object; on none, for all.
    struct Settings {
        Ref<Object> on;
        std::map<std::string, std::string, std::less<>> switches;
        std::map<std::string, float, std::less<>> parameters;
    };

    const Book& Known();
    const Sound* Find(std::string_view name);
    const Sound* Choose(const Sound&, std::int64_t on);
    Settings& SettingsOf(Object* on);
    float Parameter(std::string_view name, std::int64_t on, float otherwise) const;
    void Start(const Sound& posted, Object* on);
    bool MakeRoom(const Sound&, std::int64_t on);
    void End(Playing&, float fade);
    void EndPosted(const Sound*, std::int64_t on, float fade);
    Mixer::Tone ToneOf(Playing&) const;
    void Make(std::vector<const Sound*>);

    std::shared_ptr<const Book> book;
    std::map<const Sound*, std::shared_ptr<Recording>> recordings;
    std::vector<Playing> playing;
    std::map<std::string, int, std::less<>> posted;
    std::unordered_map<std::int64_t, Settings> settings;
    std::map<std::string, std::string, std::less<>> states;
    Random chance;  // its own: what is heard never changes how a battle goes
    Mixer mixer;
    unsigned device = 0;
};
