/*
 * Merges the records of separate SoundRecords assets into the lists of a SoundConfig. The config's
 * own records go first, so they win over those of other files. Keys must be unique, since the
 * constructor of SoundsManager throws on duplicates.
 */
#include "sound/config/SoundConfig.h"

#include <fmt/format.h>

#include <map>

#include "engine/base/Log.h"

/// Adds records to a list. If there already is a record with the same key, an error is logged and the new one is
/// ignored.
template <class Record>
static void GatherRecords(std::vector<Record>& all, const std::string& ownFile,
                          std::vector<Record> SoundRecords::*list) {
    std::map<std::string, std::string> files;
    auto add = [&](const std::vector<Record>& records, const std::string& file) {
        for (auto& record : records) {
            auto [first, isNew] = files.try_emplace(SoundKeyOf(record), file);
            if (isNew)
                all.push_back(record);
            else
                Log::Error(fmt::format("{}: \"{}\" has a record in {} too", file, first->first, first->second));
        }
    };
    // Empties the list and adds its records again, so that duplicates within the config are found
    // too. With A and B here and B and C in another file, the result is A, B, C and one error for
    // B.
    add(std::exchange(all, {}), ownFile);
    for (auto& name : Engine::Assets().NamesOf("SoundRecords"))
        add((*LoadAsset<SoundRecords>(name)).*list, name + ".SoundRecords.yaml");
}

void SoundConfig::OnLoad() {
    auto file = Name() + ".SoundConfig.yaml";
    GatherRecords(enemiesSoundConfig, file, &SoundRecords::enemies);
    GatherRecords(heroesSoundConfig, file, &SoundRecords::heroes);
    GatherRecords(abilitiesSoundConfig, file, &SoundRecords::abilities);
    GatherRecords(obstaclesSoundConfig, file, &SoundRecords::obstacles);
    GatherRecords(environmentSoundConfig.worlds, file, &SoundRecords::worlds);
}
