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

/// A part of the game's voice. It listens for as long as it lives.
class SoundsManagerModule {
public:
    /// What all modules share.
    struct Shared {
        SoundsManager& manager;
        const SoundConfig& config;
        EventService& eventService;
        const PlayerState& playerState;
    };
    explicit SoundsManagerModule(const Shared&);
    SoundsManagerModule(const SoundsManagerModule&) = delete;

    /// Without a source, on the host.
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

/// The records of one list by their keys.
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
    /// For a key that has none, a record in which no sound is set.
    const Record& operator[](const std::string& key) const {
        static const Record silent;
        auto* found = Find(key);
        return found ? *found : silent;
    }

private:
    std::unordered_map<std::string, const Record*> records;
};
