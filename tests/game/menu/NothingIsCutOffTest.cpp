/*
 * Runs the menus, popups and a battle with lengthened texts and a reduced safe area, and checks
 * that what they show fits. The constructor prepares this for each test: it writes a made-up
 * language into a folder, starts a second engine that also reads that folder, and loads the first
 * scene. The tests then bring up scenes with GameSceneManager and Play scripts, wait for them to
 * open, and pass their names to ExpectWhole, which applies Fits to the texts and IsSafe to the
 * texts and buttons.
 */
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/data/Document.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/Text.h"
#include "game/PlayedGame.h"
#include "state/records/PlayerState.h"

namespace {

/// The screen has a camera hole, and a system bar at the bottom. All texts are one and a
/// half times as long as in English.
class NothingIsCutOff : public PlayedGame {
protected:
    NothingIsCutOff() {
        // Each English text gets half its size plus one letters more: "Play" has 4 and gets 4 / 2
        // + 1 = 3, so it becomes "Playnnn". No space goes before them, so they lengthen the last
        // word instead of adding one that could wrap.
        Value texts;
        for (auto& name : Engine::Assets().NamesOf("Texts"))
            if (auto file = LoadAsset<Texts>(name); file->language == "English")
                for (auto& [term, text] : file->texts) texts.Set(term, text + std::string(text.size() / 2 + 1, 'n'));
        Value file;
        file.Set("language", "Long");
        file.Set("texts", texts);
        language.Write("Long.Texts.yaml", WriteJson(file));

        auto options = device->Options();
        options.engine.content.push_back(language.path);
        // The base class has already started an engine without the extra folder. That engine must
        // be gone and the new options current before the next one is made.
        test.reset();
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
        RegisterGame(Engine::Types());
        Engine::Terms().SetLanguage("Long");
        // The area starts 34 above the bottom edge and is 82 lower than the screen, which leaves
        // 48 free at the top.
        Engine::Ui().SetSafeArea(Rect{{0, 34}, Engine::Screen().Size() - glm::vec2(0, 34 + 48)});
        Engine::Scenes().LoadNow(firstScene);
        Play("expect scene Main within 5\nwait 0.5");
    }

    static bool Fits(Text& text) {
        // A text with a minSize may shrink to it, so it is judged at its smallest. With minSize 20
        // and font size 40 the scale is 0.5: a room 300 wide is measured as if it were 601 wide,
        // and the result is halved. Without a minSize the scale stays 1.
        float least = float(Write(text)["minSize"].AsNumber());
        float scale = least > 0 ? std::min(least / text.FontSize(), 1.f) : 1;
        glm::vec2 room = Rectangle::On(text.Owner()).Size(), needed = text.Measure(room.x / scale + 1) * scale;
        return needed.x <= room.x + 2 &&
               needed.y <= room.y * 1.1f;  // the height includes some space above and below the letters
    }
    static bool IsSafe(const Object& object) {
        // A scroll view's own object is excluded here, as it would otherwise call itself without
        // end.
        if (auto* strip = object.FindInParents<ScrollView>(); strip && !strip->vertical && &strip->Owner() != &object)
            // An object in a horizontal scroll view is visible only inside of that, so only that must be safe.
            return IsSafe(strip->Owner());
        auto corners = Rectangle::Of(&object)->WorldCorners();
        Rect safe = Engine::Ui().SafeArea().Grown(1);
        // Something as wide as the screen that reaches its lower edge is a background, which may
        // lie under the system bar. Anything else must have both opposite corners inside the safe
        // area, with 1 unit of tolerance.
        bool isGround = corners[2].x - corners[0].x >= Engine::Screen().Size().x - 1 && corners[0].y <= 1;
        return isGround || (safe.Contains(corners[0]) && safe.Contains(corners[2]));
    }
    /// Checks each text and each button of a scene.
    static void ExpectWhole(std::string_view scene) {
        int texts = 0;
        ASSERT_TRUE(Engine::Scenes().Find(scene)) << scene;
        for (auto* root : Engine::Scenes().Find(scene)->Roots()) {
            for (auto* text : root->FindAllInChildren<Text>()) {
                if (text->Value().empty()) continue;
                ++texts;
                EXPECT_TRUE(Fits(*text)) << text->Describe() << ": " << text->Value();
                EXPECT_TRUE(IsSafe(text->Owner())) << text->Describe();
            }
            for (auto* button : root->FindAllInChildren<Button>())
                EXPECT_TRUE(IsSafe(button->Owner())) << button->Describe();
        }
        // Without this, a scene that shows no text yet would pass unchecked.
        EXPECT_GT(texts, 0) << scene;
    }

    Folder language;
};

}  // namespace

TEST_F(NothingIsCutOff, InTheMenuAndItsPopups) {
    ExpectWhole("Main");
    GameSceneManager::OpenLoadSavePopup([](bool) {});
    GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("shop.error.noad"), 2);
    Play("wait 0.6");
    ExpectWhole("ContinueGame");
    ExpectWhole("GlobalMessage");
    GameSceneManager::OpenSettingsPopup();
    GameSceneManager::OpenLanguagePopup();
    GameSceneManager::OpenRateUSPopup(Runtime::PlayerState(), {});
    Play("wait 1.2");
    for (auto* scene : {"Settings", "SetLanguage", "RateUS"}) ExpectWhole(scene);
}

TEST_F(NothingIsCutOff, BeforeInAndAfterAHeroRun) {
    GameSceneManager::OpenHeroRunEventPopup();
    for (auto* day : {"wait 0.5", "away 48\nwait 0.5", "away 72\nwait 0.5"}) {
        Runtime::PlayerState().heroRunData.maxSection = 12;
        Play(day);
        ExpectWhole("HeroRunEvent");
    }
    GameSceneManager::OpenConfirmRerollPopup("finn", 80, {});
    Play("wait 0.5");
    ExpectWhole("RerollConfirm");
}

TEST_F(NothingIsCutOff, InABattleAndItsPopups) {
    Play("open TwoSections\nwait 1");
    ExpectWhole("TwoSections");
    Play("tap Pause\nwait 0.5\ntap Home\nwait 0.4");
    ExpectWhole("Pause");
    // The four results are a defeat with a revive on offer, a defeat with a new best, and two wins
    // in different chapters. The popup's scene name is taken from the call, since it may depend on
    // the result.
    for (LevelCompleteData end :
         {LevelCompleteData{.isAllowRevive = true, .isFreeRevive = true},
          {.coins = 12345, .keys = 2, .currentChapter = 1, .stageReached = 3, .isNewBest = true},
          {.isWin = true, .coins = 150, .currentChapter = 1, .stageReached = 10},
          {.isWin = true, .coins = 150, .currentChapter = 4, .stageReached = 9}}) {
        auto scene = GameSceneManager::ShowLevelCompletePopup(end, [](auto) {});
        Play("wait 4");
        ExpectWhole(scene);
    }
}

TEST_F(NothingIsCutOff, OnTheWheelsOfLuck) {
    Play("open TwoSections\nwait 1");
    AlwaysOffer(AdvPlacement::luckySpin);
    GameSceneManager::OpenLuckySpinPopup({});
    Play("wait 0.5");
    ExpectWhole("LuckySpinPopup");
    Play("tap Spin\nwait 7.5");
    ExpectWhole("LuckySpinPopup");
}
