/*
 * Plays through the settings popup and checks when the game asks for a rating. The fixture waits
 * for the main scene, after which the tests tap through the popup with Play scripts and compare
 * the player's state, the device and the sent reports. The rating test needs no running game: it
 * calls RateUsPopup::CanShow directly with a state of its own.
 */
#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/sound/Sounds.h"
#include "engine/system/Device.h"
#include "engine/system/Preferences.h"
#include "engine/text/Terms.h"
#include "game/PlayedGame.h"
#include "settings/balance/BalanceData.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"
#include "support/Reports.h"
#include "ui/screens/settings/RateUsPopup.h"
#include "ui/screens/settings/SettingsPopup.h"

using testing::ElementsAre;

namespace {

class SettingsTest : public PlayedGame {
protected:
    SettingsTest() { Play("expect scene Main within 5\nwait 0.5"); }

    // Returns the parameters of all reports of this event as JSON texts, in the order in which
    // they were sent.
    static std::vector<std::string> Reported(const char* event) {
        std::vector<std::string> found;
        for (auto& report : Reports())
            if (report["event"] == event) found.push_back(WriteJson(report["parameters"]));
        return found;
    }
    // Settings must be open and contain this name, since both lookups are used without a check.
    static bool IsShown(std::string_view name) {
        return Engine::Scenes().Find("Settings")->Roots()[0]->FindDeep(name)->IsActive();
    }
};

}  // namespace

// The sound switch is tapped twice and ends as it began, so the one report expected is about the
// music. Tapping a language only asks, in that language, and the game stays English until Confirm.
TEST_F(SettingsTest, TheMusicSwitchAndTheLanguageAreKeptOverARestart) {
    Play(R"(
        tap SettingsButton
        wait 0.4
        tap MusicSwitch
        tap SoundSwitch
        tap SoundSwitch
        tap Language
        wait 0.5
        tap Spanish
        expect text Asked "¿Cambiar de idioma?"
        tap Cancel
        tap German
        expect text Asked "Sprache wechseln?"
    )");
    EXPECT_EQ(Engine::Terms().Language(), "English");
    Play("tap Confirm\nwait 1\nexpect text WorldTab/Title Welt");
    EXPECT_FALSE(Engine::Scenes().Find("Settings"));
    EXPECT_THAT(Reported("settings_change"), ElementsAre(testing::HasSubstr(R"("setting":"music","state":"off")")));
    Start();
    Play("expect scene Main within 5\nexpect text WorldTab/Title Welt");
    EXPECT_EQ(Engine::Sounds().Parameter("music_volume"), 0);
    EXPECT_TRUE(Runtime::PlayerState().settingsData->isSFXOn);
}

TEST_F(SettingsTest, WhatThisDeviceLacksIsHiddenOrSaidAndTheVersionCanBeCopied) {
    Play("tap SettingsButton\nwait 0.4");
    for (auto* row : {"Vibration", "NameField", "Link"}) EXPECT_FALSE(IsShown(row)) << row;
    Play("tap Community\nexpect scene GlobalMessage\ntap Copy\ntap Settings/Close\nwait 2.5");
    EXPECT_TRUE(Runtime::PlayerState().statisticData->discordJoinDone);
    EXPECT_EQ(Engine::Device().Clipboard(), "v1.0.0");
    // The test's name is shortened to its initials: priceTest with group B becomes "_pt_B".
    EXPECT_EQ(SettingsPopup::VersionLine("1.2.3", {"priceTest", "B"}, "u1"), "v1.2.3_pt_B\nu1");

    // The popup was closed above, so opening it again shows the rows for the changed device and
    // preference.
    Haptic::Motor().supported = true;
    Engine::Preferences().Set("auth.social.enabled", 2);
    Play("tap SettingsButton\nwait 0.4\ntap VibrationSwitch\ntap Link\nexpect scene GlobalMessage within 1");
    EXPECT_FALSE(Runtime::PlayerState().settingsData->isHapticOn);
    Play("tap Language\nwait 0.5\ntap Back\nwait 0.5");
    EXPECT_FALSE(Engine::Scenes().Find("SetLanguage"));
    // Going back from the languages must close that popup alone and leave Settings open below it.
    EXPECT_TRUE(IsShown("Link"));
}

TEST(RateUs, IsAskedAfterAStreakFarEnoughOnAndNotAgainSoon) {
    PlayerState state;
    EconomyBalanceData economy;
    economy.rateUs = {.winCountInRowToCanShow = 3, .canShowAfterLevel = 10, .levelsDelayBetweenRateAsk = 5};
    struct Battle {
        int section;
        bool isWon, isAsked;
    };
    // All calls share one state, so their order matters. Section 10 brings the third win in a row
    // and is asked. Section 12 is only 2 sections later, while 15 is 5 later and is asked again,
    // so asking does not reset the streak. The defeat at 20 does, which leaves 21 with a streak of
    // 1.
    for (auto [section, isWon, isAsked] : {Battle{8, true, false},
                                           {9, true, false},
                                           {10, true, true},
                                           {12, true, false},
                                           {15, true, true},
                                           {20, false, false},
                                           {21, true, false}})
        EXPECT_EQ(RateUsPopup::CanShow(state, economy, section, isWon), isAsked) << section;
    // The streak and the section would suffice here, but a player who has already rated is not
    // asked again.
    state.rateUsData = {.successRowCounter = 9, .rateDone = true};
    EXPECT_FALSE(RateUsPopup::CanShow(state, economy, 40, true));
}
