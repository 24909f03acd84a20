#pragma once

#include <optional>

#include "engine/ui/graphics/Text.h"
#include "online/analytics/SettingsStateStatData.h"
#include "ui/widgets/labels/SettingsToggle.h"

class StatModule;
struct ABGroupData;

/// The game's settings: sound, music and vibration, the language, the player's name and account, a link to our
/// community, and the game's version.
class SettingsPopup : public Component {
public:
    Signal<> OnClose;

    void Close() { OnClose.Raise(); }
    void OpenSetLanguagePopup();
    static void OpenUrl(const std::string& address);  ///< opens a page in the player's browser
    void OpenDiscordURL();
    void LinkAccount() { Run(Link()); }
    void CopyVersionToClipboard();
    /// Reports the settings that have changed since the popup was opened.
    void CheckStat();

    /// The game's version and, during an A/B test, the first and last letter of the test's name and the player's group:
    /// "v1.2.3_pt_B". Below that comes the user id. Support asks players for all this.
    static std::string VersionLine(const std::string& version, const ABGroupData&, const std::string& userId);

    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override { CheckStat(); }

private:
    Routine Link();

    std::optional<SettingsStateStatData> settingsStatOnEnable;
    std::weak_ptr<StatModule> stats;  // a weak pointer, since the game may end while the popup is open

    Ref<Text> versionText;
    Ref<SettingsToggle> sfx, music, haptic;
    Ref<Object> linkAccountButton, nameField;

public:
    FIELDS(SettingsPopup, versionText, sfx, music, haptic, linkAccountButton, nameField)
    CALLS(Close, OpenSetLanguagePopup, OpenDiscordURL, LinkAccount, CopyVersionToClipboard)
};
