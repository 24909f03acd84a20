#include "settings/flags/ABProviderModule.h"

#include <fmt/format.h>

#include "core/StartOptions.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "settings/balance/DataReader.h"
#include "settings/flags/RemoteFlags.h"
#include "settings/sheets/Cells.h"

using FlagValue = ABProviderModule::FlagValue;

const OrderedMap<std::string, FlagValue> ABProviderModule::defaultRemoteConfig = {
    {"ABGroupData", R"({"ExperimentName":"","ExperimentCase":""})"},
    {ABProviderModule::adX2key, false},
    {ABProviderModule::leaderboardKey, false},
    {ABProviderModule::tutorialEnabled, true},
    {ABProviderModule::coinsFXEnabled, true},
    {ABProviderModule::specialOffersCooldownKey, 86400},
    {ABProviderModule::leaderboardLootCooldownKey, 3600},
    {ABProviderModule::overrideBalanceData, ""},
    {ABProviderModule::closeCinemaForNotPaying, false},
    {ABProviderModule::maxGearQuality, 3},
    {ABProviderModule::preboostersEnabled, false},
    {ABProviderModule::balanceDataRaw, ""},
    {ABProviderModule::achievementsEnabled, true},
    {ABProviderModule::battleStateSaveEnabled, true},
    {ABProviderModule::stageRewardsEnabled, true},
    {ABProviderModule::androidInternalReviewEnabled, true},
    {ABProviderModule::miniGamesEnabledStatus, 2},
};

namespace {
/// Kept by EngineLocal, so that a restart of the game begins without these values.
struct Known {
    ABGroupData group;
    std::map<std::string, FlagValue> overrides;
    std::shared_ptr<IRemoteFlags> fetched;  // nullptr until the remote flags have been fetched
};
}  // namespace

static Known& KnownFlags() {
    return EngineLocal<Known>();
}

ABGroupData& ABProviderModule::AbGroupData() {
    return KnownFlags().group;
}
std::map<std::string, FlagValue>& ABProviderModule::ConfigOverride() {
    return KnownFlags().overrides;
}

template <class T>
static T Typed(const FlagValue* found, const std::string& key) {
    if (!found) throw Error(fmt::format("there is no flag \"{}\"", key));
    if (auto* value = std::get_if<T>(found)) return *value;
    throw Error(fmt::format("the flag \"{}\" is of another type", key));
}

/// The value of a flag. `parse` converts the text from the remote configuration, and returns nothing if the text
/// doesn't fit the type.
template <class T, class Parse>
static T ReadFlag(const std::string& key, Parse parse) {
    auto& now = KnownFlags();
    if (now.overrides.contains(key)) return Typed<T>(&now.overrides[key], key);
    auto* builtIn = ABProviderModule::defaultRemoteConfig.Find(key);
    if (now.fetched) {
        auto text = now.fetched->Find(key);
        if (!text && !builtIn) text = "";  // a flag that nobody knows counts as off
        if (std::optional<T> value = text ? parse(*text) : std::nullopt) return *value;
    }
    return Typed<T>(builtIn, key);
}

bool ABProviderModule::GetBoolValue(const std::string& key) {
    return ReadFlag<bool>(key, [](const std::string& text) -> std::optional<bool> {
        for (auto* yes : {"true", "1", "t", "yes", "y", "on"})
            if (EqualsIgnoringCase(text, yes)) return true;
        return false;
    });
}

int ABProviderModule::GetIntValue(const std::string& key) {
    return ReadFlag<int>(key, ParseWholeNumber);
}

float ABProviderModule::GetFloatValue(const std::string& key) {
    return ReadFlag<float>(key, ParseNumber);
}

std::string ABProviderModule::GetStringValue(const std::string& key) {
    return ReadFlag<std::string>(key, [](const std::string& text) { return std::optional(text); });
}

ABProviderModule::ABProviderModule() : remote(std::make_shared<RemoteFlags>(StartOptions::Current().flags)) {}

static ABGroupData ReadGroup(const std::string& text) {
    if (text.empty()) {
        Log::Info("Raw data is null or empty");
        return {};
    }
    try {
        return DataReader::Deserialize<ABGroupData>(text);
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Cant parse ab group data: {}", error.what()));
        return {};
    }
}

Routine ABProviderModule::Init(InitializationSharedData&, Process) {
    auto flags = remote;
    try {
        co_await flags->Fetch();
    } catch (...) {
        Log::Caught("remote flags");
    }
    KnownFlags().fetched = flags;
    KnownFlags().group = ReadGroup(GetStringValue("ABGroupData"));
}
