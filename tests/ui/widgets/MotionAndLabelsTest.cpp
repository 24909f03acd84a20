/*
 * Checks widgets that move or change their labels by stepping the engine's time and reading values
 * on the way and at the end. Most tests open a small page with the game's types and the test
 * content, find parts by name and then wait, tap or set a field. Where the game's time is stopped,
 * frames are still fed by hand, which shows that these widgets run on real time. The last test
 * plays the game itself and copies its widgets into it.
 */
#include "app/Game.h"
#include "core/Runtime.h"
#include "engine/base/Time.h"
#include "engine/ui/Page.h"
#include "engine/world/Template.h"
#include "game/PlayedGame.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/GearType.h"
#include "ui/widgets/labels/SettingsToggle.h"
#include "ui/widgets/labels/StripeHeader.h"
#include "ui/widgets/motion/CollapseContainer.h"
#include "ui/widgets/motion/NotificationBadge.h"
#include "ui/widgets/motion/RadialGradientAnimation.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"
#include "ui/widgets/shapes/ReceiptIcon.h"

TEST(SmoothAppearenceElement, GrowsAndFadesInAndGivesItsFitterBack) {
    Page page("{name: Line, template: SmoothAppearenceElement, SizeFitter: {height: true, enabled: false}}",
              RegisterGame, {"content", "tests/content"});
    auto& line = page.Get<SmoothAppearenceElement>("Line");
    auto& fitter = page.Get<SizeFitter>("Line");
    auto& opacity = page.Get<FadeGroup>("Line").opacity;
    EXPECT_EQ(line.Height(), 130) << "it doesn't hide unasked";
    line.Hide();
    // Neither value goes below zero, so a sum near zero means that both are.
    EXPECT_NEAR(line.Height() + opacity, 0, 0.01);
    int done = 0;
    line.Show([&] { ++done; });
    page.test.Seconds(0.25);
    // Height and opacity move together, so at any moment the height is that share of the full 130.
    // The 0.75 at 0.25 seconds fits a quadratic ease-out of half a second: 1 - 0.5 * 0.5.
    EXPECT_NEAR(line.Height(), 130 * opacity, 0.01);
    EXPECT_NEAR(opacity, 0.75, 0.05);
    // While the line grows, the fitter is on but must not set the height, or it would fight the
    // animation. Afterwards both settings return to what the page gave.
    EXPECT_TRUE(fitter.IsEnabled() && !fitter.height);
    page.test.Seconds(0.3);
    EXPECT_TRUE(!fitter.IsEnabled() && fitter.height);
    // Expanding adds to the present height, 130 + 170 = 300, and leaves the opacity alone. The
    // callback runs once more, which makes two with the one from Show.
    line.Expand(
        170, true, false, [&] { ++done; }, 0.1f);
    page.test.Frames(2);
    EXPECT_GT(line.Height(), 130);
    EXPECT_EQ(opacity, 1);
    page.test.Seconds(0.15);
    EXPECT_FLOAT_EQ(line.Height(), 300);
    EXPECT_EQ(done, 2);
}

TEST(Accordion, KeepsOneSectionOpenHoweverFastItIsTapped) {
    Page page(
        "{name: All, template: Accordion, children: [{name: A, template: AccordionSection}, {name: B, template: "
        "AccordionSection}]}",
        RegisterGame, {"content", "tests/content"});
    // Waits for any running change to end, then checks both sections: open ones are 320 high,
    // closed ones 120.
    auto expect = [&](bool a, bool b) {
        page.test.Seconds(0.4);
        for (auto [name, open] : {std::pair("A", a), {"B", b}}) {
            EXPECT_EQ(page[name].FindDeep("Content")->IsActive(), open) << name;
            EXPECT_EQ(page.Get<Rectangle>(name).Size(), glm::vec2(900, open ? 320 : 120)) << name;
        }
    };
    expect(true, false);
    page.Tap("B");
    expect(false, true);
    auto& all = page.Get<CollapseContainer>("All");
    // Three frames are too few for the first change to end, so the second one has to turn it round
    // midway.
    all.Activate(0);
    page.test.Frames(3);
    all.Activate(1);
    expect(false, true);
    // An index of -1 closes every section.
    all.Activate(-1);
    expect(false, false);
}

TEST(GradientAnimations, BreatheAroundWhereTheyBegan) {
    Page page(
        "{name: Plain, Gradient: {slide: 1}, RadialGradientAnimation: {duration: 2}},"
        "{name: Soft, Gradient: {slide: 1}, RadialGradientSequenceAnimation: {duration: 2}}",
        RegisterGame);
    auto &plain = page.Get<Gradient>("Plain"), &soft = page.Get<Gradient>("Soft");
    // The sequence starts at the low end of its swing, whereas the plain one starts from the
    // middle, yet both reach 1.2 after one second and 0.8 after two.
    EXPECT_NEAR(soft.slide, 0.8, 0.01);
    for (float slide : {1.2f, 0.8f}) {
        page.test.Seconds(1);
        EXPECT_NEAR(plain.slide, slide, 0.02);
        EXPECT_NEAR(soft.slide, slide, 0.02);
    }
    page.test.Seconds(0.5);
    // Switched off halfway up, the gradient still finishes that half of the swing and then stays
    // at 1.2.
    page["Plain"].SetActive(false);
    page.test.Seconds(3);
    EXPECT_FLOAT_EQ(plain.slide, 1.2f) << "what had begun ends, and nothing follows";
    // The swing is still centred on the first value, 1. Had the centre been read again from 1.2,
    // the peak would lie higher.
    page["Plain"].SetActive(true);
    page.test.Seconds(1);
    EXPECT_NEAR(plain.slide, 1.2, 0.02);

    auto& colours = page.Get<RadialGradientSequenceAnimation>("Soft");
    // This change would take five seconds. The next call has to replace it, or colour A would
    // still be on its way to blue after 0.3 seconds.
    colours.SetColorA({0, 0, 1, 1}, 5);
    colours.SetColors({1, 0, 0, 1}, {0, 1, 0, 1});
    page.test.Seconds(0.3);
    EXPECT_EQ(soft.colorA, (Colour{1, 0, 0, 1}));
    EXPECT_EQ(soft.colorB, (Colour{0, 1, 0, 1}));
}

TEST(SmallAnimations, FlipBounceAndShineWhileTheGameStandsStill) {
    Page page(
        "{name: Book, Image: {icon: Coin}, ImageSpriteAnimation: {frames: [Coin, Gem, Key, Star], delay: 0.5}},"
        "{name: Arrow, Rectangle: {offset: [5, 100]}, UpDownAnimation: {}}, {name: Badge, template: NotificationBadge}",
        RegisterGame, {"content", "tests/content"});
    // With the scale at zero, anything that moves below is driven by unscaled time.
    Engine::Time().scale = 0;
    std::string frames;
    std::set<float> heights;
    float shone = 0;
    for (int i = 0; i < 9; ++i) {
        page.test.engine.Frame(0.25f);
        frames += page.Get<Image>("Book").icon->Name()[0];
        // Rounding makes the top of the swing compare exactly with 110, ten above the arrow's
        // offset of 100.
        heights.insert(std::round(page.Get<Rectangle>("Arrow").Position().y));
        shone = std::max(shone, page.Get<Shine>("Sign").progress);
    }
    // One initial is kept for each quarter second. The run goes Gem, Key, Star, holds on Star for
    // three more frames and starts again at Gem, so Coin isn't seen.
    EXPECT_EQ(frames, "GKSSSSGKS");
    EXPECT_NEAR(*heights.begin(), 100, 1);
    EXPECT_EQ(*heights.rbegin(), 110);
    EXPECT_EQ(shone, 1);
    page.Get<NotificationBadge>("Badge").SetEnabled(false);
    EXPECT_FALSE(page.Get<Timeline>("Badge").IsPlaying());
}

TEST(Stripes, TakeColourAndTitle) {
    Page page(
        "{name: Head, template: StripeHeader, Stripe: {color: Cyan}, StripeHeader: {term: resource.gems, "
        "usePresetShadowColor: false}}",
        RegisterGame, {"content", "tests/content"});
    auto& header = page.Get<StripeHeader>("Head");
    // A value of 9 leaves the cyan picture in place, and asking for its shadow still gives a
    // colour.
    header.Stripe()->SetColor(StripeColor(9));
    EXPECT_EQ(page.Get<Image>("Right").icon->Name(), "StripeCyan");
    EXPECT_EQ(Stripe::GetShadowColor(StripeColor(9)), ReadColour("#720500"));
    header.SetShadowColor(StripeColor::Violet);
    EXPECT_EQ(page.Get<Text>("Back").shadow, ReadColour("#260064"));
    EXPECT_NE(page.Get<Text>("Front").Value(), "");
    // An unknown term empties both copies of the title rather than showing its key.
    header.SetTerm("no.such.thing");
    EXPECT_EQ(page.Get<Text>("Front").Value() + page.Get<Text>("Back").Value(), "");
}

TEST(SettingsToggle, TellsOfTapsButNotOfItsOwnersChanges) {
    Page page("{name: Switch, template: SettingsToggle}", RegisterGame, {"content", "tests/content"});
    auto& toggle = page.Get<SettingsToggle>("Switch");
    std::vector<bool> told;
    toggle.OnUpdate.Subscribe([&](bool on) { told.push_back(on); });
    page.Tap("Switch");
    page.Tap("Switch");
    // Setting the field moves the knob and swaps the signs within 0.4 seconds, but subscribers
    // hear only the two taps.
    toggle.isOn = true;
    page.test.Seconds(0.4);
    EXPECT_THAT(told, testing::ElementsAre(true, false));
    EXPECT_EQ(page.Get<Rectangle>("Knob").Position(), glm::vec2(75, 0));
    EXPECT_TRUE(page["OnSign"].IsActive() && !page["OffSign"].IsActive());
}

using SmallWidgetsInTheGame = PlayedGame;

TEST_F(SmallWidgetsInTheGame, ShowReceiptsAndTheFrameRateAlsoUnderAPopup) {
    Play("wait 1");
    auto make = [](const char* name) -> Object& { return LoadAsset<Template>(name)->Root().Copy(); };
    auto& receipt = make("ReceiptIcon");
    auto& count = *receipt.FindInChildren<Text>();
    // Zero is shown as no text at all and 1.5 keeps its fraction. The font size changes from case
    // to case along with the radius.
    for (auto [number, radius, text, size] :
         {std::tuple(0.f, RectRadius::L, "", 30), {12.f, RectRadius::XL, "12", 50}, {1.5f, RectRadius::S, "1.5", 28}}) {
        receipt.Find<ReceiptIcon>()->Build(GearType::Ring, number, radius);
        EXPECT_EQ(count.Value(), text);
        EXPECT_EQ(count.FontSize(), size);
    }
    EXPECT_EQ(receipt.FindDeep("Picture")->Find<Image>()->icon->Name(), "ReceiptRing");

    Runtime::ConstantGameSettings().isDebug = false;
    // Outside debug mode the counter is gone as soon as it is made, so a reference to it is empty.
    EXPECT_FALSE(Ref<Object>(&make("ShowFPS")));
    Runtime::ConstantGameSettings().isDebug = true;
    auto& fps = *make("ShowFPS").Find<Text>();
    Engine::Time().scale = 0;
    for (auto [rate, size] : {std::pair(30, 38), {25, 57}}) {
        // 130 frames are over four seconds at 30 a second and over five at 25, enough for the
        // reading to settle after the rate changes. The lower rate is written larger.
        for (int i = 0; i < 130; ++i) test->engine.Frame(1.f / float(rate));
        EXPECT_EQ(fps.Value(), fmt::format("FPS: {}", rate));
        EXPECT_EQ(fps.FontSize(), size);
    }
}
