#pragma once

#include <unordered_map>

#include "engine/base/Disposable.h"
#include "engine/base/Error.h"
#include "engine/world/Ref.h"
#include "sound/config/SoundConfig.h"

class EventService;
class Object;
struct PlayerState;
class SoundsManager;

/// Base class of the SoundsManager's modules. Its subscriptions end when the module is destroyed.
class SoundsManagerModule {
public:
    /// Objects that all modules share.
    struct Shared {
        SoundsManager& manager;
        const SoundConfig& config;
        EventService& eventService;
        const PlayerState& playerState;
    };
    explicit SoundsManagerModule(const Shared&);
    SoundsManagerModule(const SoundsManagerModule&) = delete;

    /// Plays the sound at the place of `source`. Without a source, it is heard equally everywhere.
    void PlaySoundByEvent(const SoundEvent&, Object* source = nullptr) const;
    void StopSoundByEvent(const SoundEvent&, Object* source = nullptr) const;

protected:
    void Listen(auto& channel, auto listener) { subscriptions += channel.Subscribe(std::move(listener)); }

    SoundsManager& manager;
    const SoundConfig& config;
    EventService& eventService;
    const PlayerState& playerState;
    Disposables subscriptions;
};

/// Finds the records of a list by their keys.
template <class Record>
class SoundTable {
public:
    explicit SoundTable(const std::vector<Record>& all) {
        for (auto& record : all)
            if (!records.emplace(SoundKeyOf(record), &record).second)
                throw Error("two sound records have the key \"" + SoundKeyOf(record) + "\"");
    }
    const Record* Find(const std::string& key) const {
        auto found = records.find(key);
        return found == records.end() ? nullptr : found->second;
    }
    /// Returns a record without sounds if the key is unknown.
    const Record& operator[](const std::string& key) const {
        static const Record silent;
        auto* found = Find(key);
        return found ? *found : silent;
    }

private:
    std::unordered_map<std::string, const Record*> records;
};
