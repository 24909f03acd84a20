#include "settings/loading/SettingsTrial.h"

#include <algorithm>
#include <optional>

#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/data/Document.h"
#include "engine/system/Files.h"
#include "settings/loading/SettingsLoader.h"

// The file with the tokens of the downloads that this start uses.
constexpr const char* trialFile = "downloads.trial";
// The file with the tokens of the downloads that the last failed start used.
constexpr const char* refusedFile = "downloads.refused";
// The file with the tokens of the downloads whose first start was cut off, until one reaches the menu.
constexpr const char* cutOffFile = "downloads.cutoff";

namespace {
struct Trial {
    /// The engine's real time when the settings of this start were loaded; empty before.
    std::optional<double> begun;
};
}  // namespace

void SettingsTrial::Begin(const std::vector<std::string>& tokens) {
    EngineLocal<Trial>().begun = Engine::Time().Real();
    try {
        if (!tokens.empty()) Engine::Files().Write(trialFile, WriteJson(Value::List(tokens.begin(), tokens.end())));
    } catch (...) {
        Log::Caught(trialFile);
    }
}

void SettingsTrial::End(bool isPassed) {
    auto& files = Engine::Files();
    try {
        files.Delete(cutOffFile);
        if (!files.Exists(trialFile)) return;
        if (!isPassed) {
            Log::Warning("A start with the downloaded settings failed; they are forgotten");
            SettingsLoader::ForgetCache();  // comes first, since files.Write() may fail on a full disk
            files.Write(refusedFile, files.Read(trialFile));
        }
        files.Delete(trialFile);
    } catch (...) {
        Log::Caught(trialFile);
    }
}

void SettingsTrial::Cancel() {
    // If the game is closed before the menu opens, but more than so many seconds after loading the settings, the start
    // had hung.
    constexpr double longestStart = 20;
    auto begun = EngineLocal<Trial>().begun;
    if (!begun || Engine::Time().Real() - *begun > longestStart) return;
    try {
        Engine::Files().Delete(trialFile);
    } catch (...) {
        Log::Caught(trialFile);
    }
}

void SettingsTrial::JudgeLast() {
    auto& files = Engine::Files();
    try {
        if (!files.Exists(trialFile)) return;
        auto tokens = files.Read(trialFile);
        if (!files.Exists(cutOffFile) || files.Read(cutOffFile) != tokens) {
            files.Write(cutOffFile, tokens);
            return files.Delete(trialFile);
        }
    } catch (...) {
        Log::Caught(cutOffFile);  // without this note, settings that hang would be tried at each start
    }
    End(false);
}

bool SettingsTrial::IsRefused(const std::string& token) {
    auto& files = Engine::Files();
    try {
        if (!files.Exists(refusedFile)) return false;
        auto refused = ParseJson(files.Read(refusedFile), refusedFile).AsList();
        return std::ranges::count(refused, Value(token)) > 0;
    } catch (...) {
        Log::Caught(refusedFile);
        return false;
    }
}

void SettingsTrial::ForgetRefusal() {
    try {
        Engine::Files().Delete(refusedFile);
    } catch (...) {
        Log::Caught(refusedFile);
    }
}
