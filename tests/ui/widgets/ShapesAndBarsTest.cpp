/*
 * Checks that shapes and bars turn their fields and sizes into the right material, corners, fill
 * and labels. Each page is built from text with the game's types and the test content, and values
 * are read back from the parts by name. Some setters act at once, while others wait for a separate
 * apply or build call, so the order of calls in the tests matters. The last test lets a bar's
 * queued changes play out frame by frame.
 */
#include "app/Game.h"
#include "engine/ui/Page.h"
#include "ui/widgets/bars/PlayerLevelProgress.h"
#include "ui/widgets/bars/ProgressBarBase.h"
#include "ui/widgets/bars/ProgressBarIcon.h"
#include "ui/widgets/shapes/FlatRadialRect.h"
#include "ui/widgets/shapes/RadialRect.h"
#include "ui/widgets/shapes/SizeBroadcast.h"

TEST(Shapes, HaveALookOfTheirOwnThatFollowsFieldsAndSize) {
    Page page(
        "{name: One, template: RndTexturedShadowed, RndTexturedShadowed: {texture: StripeYellow}}, {name: Two, "
        "template: "
        "RndTexturedShadowed},"
        "{name: Frame, Rectangle: {size: [500, 300]}, SizeBroadcast: {material: Sky}, children: ["
        "  {name: Inside, template: RndFlatVarying, Rectangle: {anchor: Fill, size: [0, 0]}}, {name: Sky, Gradient: "
        "{}}]}",
        RegisterGame, {"content", "tests/content"});
    auto& one = page.Get<RndTexturedShadowed>("One");
    EXPECT_FLOAT_EQ(one.Material().pictureRatio, 196.f / 32);
    one.SetTexture(LoadAsset<Icon>("Coin"));
    // A new texture doesn't reach the material until the props are applied, so the ratio is still
    // the stripe's. The radius below needs no such call.
    EXPECT_FLOAT_EQ(one.Material().pictureRatio, 196.f / 32);
    one.ApplyProps();
    EXPECT_EQ(one.Material().pictureRatio, 1);
    one.SetRadius(10);
    EXPECT_EQ(one.Material().radii, glm::vec4(10));
    // The second shape comes from the same template but keeps its own radii, so a change to one
    // material doesn't leak into the other.
    EXPECT_EQ(page.Get<RndTexturedShadowed>("Two").Material().radii, glm::vec4(44));

    page.Get<Rectangle>("Frame").SetSize({600, 200});
    // The inner shape is anchored to fill its parent and follows each resize, whereas the gradient
    // keeps the 500 by 300 it was given at the start.
    EXPECT_EQ(page.Get<RndFlat>("Inside").Size(), glm::vec2(600, 200));
    EXPECT_EQ(page.Get<RndFlat>("Inside").Material().radii, glm::vec4(60, 60, 8, 8));
    EXPECT_EQ(page.Get<Gradient>("Sky").width, 500) << "it is told once";
    EXPECT_EQ(page.Get<Gradient>("Sky").height, 300);

    Engine::Screen().DrawFrame();
    // Taken after a draw, so that the pictures needed so far are already counted.
    auto made = Picture::Made();
    // Near 10 floats lie about 0.00000095 apart, so this value really differs from 10, yet too
    // little to be worth a new picture. Setting the same colour again must not cost one either.
    one.SetRadius(10.000001f);
    one.SetStartColor(one.StartColor());
    page.test.Frames();
    Engine::Screen().DrawFrame();
    EXPECT_EQ(Picture::Made(), made);
}

TEST(Shapes, TakeNoZerosButAFillingDoes) {
    Page page(
        "{name: Line, Rectangle: {size: [90, 40]}, RadialRectWithLinear: {point2: [1, 1], originalMat: {start: sun, "
        "from: [0.2, 0.2]}}},"
        "{name: Filling, template: ProgressFilling}",
        RegisterGame, {"content", "tests/content"});
    auto& line = page.Get<RadialRectWithLinear>("Line");
    EXPECT_EQ(line.Material().start, ReadColour("sun"));
    EXPECT_EQ(line.Material().from, glm::vec2(0.2f));
    EXPECT_EQ(line.Material().to, glm::vec2(1));
    auto& filling = page.Get<ProgressFilling>("Filling");
    for (auto name : {"Line", "Filling"}) page.Get<Rectangle>(name).SetSize({0, 20});
    // The zero width makes the line refuse the whole size, so the height of 20 isn't taken either.
    EXPECT_EQ(line.Size(), glm::vec2(90, 40));
    EXPECT_EQ(filling.Size(), glm::vec2(0, 20));
    EXPECT_EQ(filling.GetWidthNormalized(), -1);
    filling.SetWidthNormalized(0.25f);
    EXPECT_EQ(filling.Material().share, 0.25f);
}

TEST(RadialRect, ChangesItsCornersAndHidesWhatIsClear) {
    Page page("{name: Card, template: RadialRect}", RegisterGame, {"content", "tests/content"});
    auto& card = page.Get<RadialRect>("Card");
    for (auto [radius, corner, beyond] :
         {std::tuple(RectRadius::XL, 60, 7.5f), {RectRadius::M, 38, 4.5f}, {RectRadius::S, 24, 4.5f}}) {
        card.BuildWith(radius);
        EXPECT_EQ(page.Get<Image>("Ground").radius, corner);
        EXPECT_EQ(page.Get<Rectangle>("Outer").OffsetMax(), glm::vec2(beyond));
    }
    Colour before = card.InnerBorderColor();
    // In both passes the inner ring is hidden and its image keeps the colour it had, so the clear
    // red is never written to it.
    for (Colour colour : {Colour{1, 0, 0, 0}, before}) {
        card.SetInnerBorderColor(colour);
        card.Build();
        EXPECT_FALSE(page["Inner"].IsActive());
        EXPECT_EQ(page.Get<Image>("Inner").colour, before);
    }
    card.SetInnerBorderColor({1, 0, 0, 1});
    card.Build();
    EXPECT_TRUE(page["Inner"].IsActive());
}

TEST(Bars, ShowSoManyOfSoManyAndWhat) {
    Page page("{name: Bar, template: ProgressBarBase, Rectangle: {size: [212, 60]}}", RegisterGame,
              {"content", "tests/content"});
    auto& bar = page.Get<ProgressBarBase>("Bar");
    // The fill has 200 to cover: 3 of 10 gives 60, and 12 of 10 stops at 200. A maximum of zero
    // gives an empty bar instead of a division by zero. The label shows the numbers as they were
    // set.
    for (auto [now, all, width, label] : {std::tuple(3, 10, 60, "3/10"), {12, 10, 200, "12/10"}, {5, 0, 0, "5/0"}}) {
        bar.SetCurrentValue(now);
        bar.SetMaxValue(all);
        EXPECT_NEAR(page.Get<Rectangle>("Fill").Size().x, width, 0.01);
        EXPECT_EQ(page.Get<Text>("Label").Value(), label);
    }
    auto stripe = LoadAsset<Icon>("StripeYellow");
    auto& icon = page.Get<ProgressBarIcon>("Icon");
    // With true the picture takes its native size, and with false it is fitted to a width of 96.
    icon.SetSprite(stripe, true);
    page.test.Frames();
    EXPECT_NEAR(page.Get<Rectangle>("Picture").Size().y, stripe->NativeSize().y, 0.01);
    icon.SetSprite(stripe, false);
    page.test.Frames();
    EXPECT_NEAR(page.Get<Rectangle>("Picture").Size().x, 96, 0.01);
    icon.SetSprite(nullptr, true);
    EXPECT_FALSE(page["Picture"].IsActive());
}

TEST(Bars, ALevelsChangesPlayOneAfterAnother) {
    Page page("{name: Bar, template: PlayerLevelProgress}", RegisterGame, {"content", "tests/content"});
    auto& bar = page.Get<PlayerLevelProgress>("Bar");
    // No frame passes between these four calls, so they queue up: the bar fills, empties, goes on
    // to 0.4 and then shows the new level.
    bar.SetCurrentValue(1, true);
    bar.ClearValue();
    bar.SetCurrentValue(0.4f, true);
    bar.SetCurrentLevel(7);
    std::vector<float> seen;
    for (int frame = 0; frame < 18; ++frame) {
        page.test.Frames();
        seen.push_back(page.Get<Slider>("Bar").Value());
    }
    auto full = std::ranges::max_element(seen);
    EXPECT_GT(*full, 0.6f);
    // The search starts at the highest value, so the low one must come after the bar was full and
    // not from its empty start.
    EXPECT_LT(*std::min_element(full, seen.end()), 0.3f) << "it empties at the new level";
    EXPECT_EQ(seen.back(), 0.4f);
    EXPECT_EQ(page.Get<Text>("Level").Value(), "Lvl.7");

    DOTSequencer line;
    float value = 0;
    Tween first = TweenTo(bar, value, 1, 1).Pause();
    line.Append(first);
    // With no duration this one would set 5 as soon as its turn came, so a value of 0 shows that
    // its turn never comes.
    line.Append(TweenTo(bar, value, 5, 0).Pause());
    first.Kill();
    page.test.Seconds(2);
    EXPECT_EQ(value, 0) << "a killed one holds up the rest";
}
