#include "ui/screens/settings/SettingsPopup.h"

#include <fmt/format.h>

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/Engine.h"
#include "engine/system/Device.h"
#include "engine/system/GameInfo.h"
#include "engine/text/Terms.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "online/account/FirebaseAccount.h"
#include "online/analytics/StatModule.h"
#include "settings/flags/ABProviderModule.h"
#include "sound/SoundsManager.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/settings/AddressOf.h"

static SettingsData& SavedSettings() {
    return *Runtime::PlayerState().settingsData;
}

static bool CanLinkAccount() {
    return FirebaseAccount::StoredSocialAuthStatus() == SocialAuthStatus::Disabled;
}

// ---- the switches

void SettingsPopup::OnCreate() {
    disposables += sfx->OnUpdate.Subscribe([](bool isOn) {
        SavedSettings().isSFXOn = isOn;
        Runtime::SoundsManager().Gameplay.ToggleFxVolume(isOn);
    });
    disposables += music->OnUpdate.Subscribe([](bool isOn) {
        SavedSettings().isMusicOn = isOn;
        Runtime::SoundsManager().Gameplay.ToggleMusicVolume(isOn);
    });
    disposables += haptic->OnUpdate.Subscribe([](bool isOn) { SavedSettings().isHapticOn = isOn; });
    haptic->Owner().Parent()->SetActive(Haptic::HapticSupported());
}

void SettingsPopup::OnEnable() {
    sfx->isOn = SavedSettings().isSFXOn;
    music->isOn = SavedSettings().isMusicOn;
    haptic->isOn = SavedSettings().isHapticOn;
    settingsStatOnEnable.emplace(Runtime::PlayerState());
    stats = GameServices::Instance().statModule;
    linkAccountButton->SetActive(CanLinkAccount());
    nameField->SetActive(!FirebaseAccount::userId.empty());
}

void SettingsPopup::CheckStat() {
    auto module = stats.lock();
    if (module && Runtime::IsCreated())
        module->ReportSettingsChanges(*settingsStatOnEnable, SettingsStateStatData(Runtime::PlayerState()));
}

// ---- the game's version

void SettingsPopup::OnStart() {
    versionText->SetValue(
        VersionLine(Engine::Game().version, ABProviderModule::AbGroupData(), FirebaseAccount::userId));
}

std::string SettingsPopup::VersionLine(const std::string& version, const ABGroupData& group,
                                       const std::string& userId) {
    std::string line = "v" + version;
    auto& [experiment, side] = group;
    if (!experiment.empty() && !side.empty())
        line += fmt::format("_{}{}_{}", experiment.front(), experiment.back(), side);
    if (userId.find_first_not_of(" \t\r\n") != userId.npos) line += "\n" + userId;
    return line;
}

void SettingsPopup::CopyVersionToClipboard() {
    Engine::Device().CopyToClipboard(versionText->Value());
    GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("settings.copied"), 2);
}

// ---- the buttons

void SettingsPopup::OpenSetLanguagePopup() {
    GameSceneManager::OpenLanguagePopup();
}

void SettingsPopup::OpenUrl(const std::string& address) {
    Engine::Device().OpenAddress(address);
}

void SettingsPopup::OpenDiscordURL() {
    if (auto address = AddressOf(&ExternalServices::community); !address.empty())
        OpenUrl(address);
    else
        GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("settings.nocommunity"), 2);
    Runtime::PlayerState().statisticData->discordJoinDone = true;
    GameServices::Instance().achievementsModule->RecalculateIntent();
}

Routine SettingsPopup::Link() {
    co_await FirebaseAccount::LinkAccount();
    CheckStat();  // comes before OnEnable(), which takes the current settings as the old ones
    OnEnable();
    if (CanLinkAccount()) GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("settings.nogameservice"), 2);
}

void GameSceneManager::OpenSettingsPopup() {
    OpenPopup<SettingsPopup>("Settings", [](SettingsPopup& settings) {
        settings.OnClose.Subscribe([&settings] { settings.Owner().Find<Popup>()->Close(); });
    });
}
