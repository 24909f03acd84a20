/*
 * Draws small pages and reads single pixels back to check pictures, panels, effects and the arena,
 * and looks into particles, timelines and texts directly. Open builds the page with the fixture's
 * folder as additional content, so assets have to be written into it first. A Shot shows the state
 * at the moment it is made, and At finds the pixel for a point of an object. Some tests also count
 * the pictures made, since movement must not need new ones for its frames.
 */
#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/IconView.h"
#include "engine/text/Terms.h"
#include "engine/ui/Page.h"
#include "engine/ui/effects/Gradient.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/effects/Shine.h"
#include "engine/ui/effects/Timeline.h"
#include "engine/ui/graphics/Text.h"
#include "support/Shot.h"

namespace {

struct PaintTest : testing::Test {
    PaintTest() {
        // The left half is red, the right one blue, and it is twice as wide as high. Its lower
        // edge lies at y = 0 and its middle at x = 0, which the arena test relies on for its feet.
        files.Write("Flag.svg",
                    R"(<svg viewBox="-20 -20 40 20"><rect x="-20" y="-20" width="20" height="20" fill="#f00"/>
                                   <rect x="0" y="-20" width="20" height="20" fill="#00f"/></svg>)");
    }
    Page& Open(std::string_view children) { return page.emplace(children, nullptr, Page::Folders{files.path}); }
    /// The colour on the screen at a point of an object. `part` is the position in it, from 0 to
    /// 1, from its lower left corner.
    Colour At(const Shot& shot, std::string_view name, glm::vec2 part) const {
        auto corners = page->Get<Rectangle>(name).WorldCorners();
        glm::vec2 pixel = glm::mix(corners[0], corners[2], part);
        // Corners count upwards from the lower edge of the screen, a shot downwards from the upper
        // one.
        return shot.At({pixel.x, Engine::Screen().Size().y - pixel.y});
    }
    void DrawFrames(int count) {
        for (; count > 0; --count) {
            page->test.Frames();
            Engine::Screen().DrawFrame();
        }
    }
    static auto Is(float r, float g, float b) {
        // Ignores the opacity and allows a distance of 0.1 over the three channels together.
        return testing::Truly([=](Colour c) { return glm::distance(glm::vec3(c.r, c.g, c.b), {r, g, b}) < 0.1f; });
    }

    // Declared before the page, so that it outlives the engine that uses it.
    Folder files;
    std::optional<Page> page;
};

}  // namespace

TEST_F(PaintTest, APictureKeepsItsShapeAndOneThatCantBeReadIsNamed) {
    files.Write("Torn.svg", "<svg viewBox='0 0 1 1'><path");
    files.Write("Endless.svg", "<svg></svg>");
    Open(
        "{name: Kept, Rectangle: {size: [400, 400]}, Image: {icon: Flag}},"
        "{name: Pulled, Rectangle: {size: [400, 400], offset: [0, 500]}, Image: {icon: Flag, stretch: true}},"
        "{name: Bad, Rectangle: {size: [9, 9]}, Image: {icon: Torn}}, {name: Worse, Image: {icon: Endless}}");
    EXPECT_THAT(page->test.TakeErrors(),
                testing::ElementsAre(testing::HasSubstr("Torn.svg"), testing::HasSubstr("Endless.svg")));
    Shot shot;
    EXPECT_THAT(At(shot, "Kept", {0.05f, 0.5f}), Is(1, 0, 0));
    // In a square of 400 the flag is 400 by 200, so it fills the height from 0.25 to 0.75: 0.7 is
    // blue and 0.8 is empty.
    EXPECT_THAT(At(shot, "Kept", {0.95f, 0.7f}), Is(0, 0, 1));
    EXPECT_THAT(At(shot, "Kept", {0.95f, 0.8f}), Is(0, 0, 0));
    EXPECT_THAT(At(shot, "Pulled", {0.95f, 0.95f}), Is(0, 0, 1));
}

TEST_F(PaintTest, ATurnedPictureHasNoStairsAndStaysBehindItsMask) {
    Open(
        "{name: Window, Rectangle: {size: [900, 150]}, Mask: {}, children: [{name: Flag, Rectangle: {size: [600, 300]},"
        " Image: {icon: Flag}}]}");
    page->Get<Rectangle>("Flag").motion.turn = 10;
    Shot shot;
    int rows = 0, mixed = 0;
    // Follows the slanted border of red and blue. Where the edge is smoothed, some pixel in a row
    // has both colours; with stairs, rows would jump from one to the other.
    for (float up = 0.3f; up < 0.7f; up += 0.02f, ++rows) {
        bool isMixed = false;  // whether there is a mixture of red and blue in this row
        for (float across = 0.45f; across < 0.55f; across += 0.003f)
            if (auto dot = At(shot, "Flag", {across, up}); dot.r > 0.1f && dot.b > 0.1f) isMixed = true;
        mixed += isMixed;
    }
    EXPECT_GT(mixed, rows / 2);
    EXPECT_THAT(At(shot, "Flag", {0.1f, 0.5f}), Is(1, 0, 0));
    EXPECT_THAT(At(shot, "Flag", {0.9f, 0.5f}), Is(0, 0, 1));
    // 0.85 of 300 is 105 above the middle, while the mask ends at 75.
    EXPECT_THAT(At(shot, "Flag", {0.7f, 0.85f}), Is(0, 0, 0));
}

TEST_F(PaintTest, APictureStandsOnItsFeetOrLiesAndTurns) {
    Open("");
    auto& view = Object::Make("View").Add<ArenaView>();
    auto& flag = Object::Make("Flag").Add<IconView>();
    flag.icon = LoadAsset<Icon>("Flag");
    flag.width = 4;
    page->test.Frames();
    EXPECT_THAT(Shot().At(view.ToPixels({-1, 1, 0})), Is(1, 0, 0));
    EXPECT_THAT(Shot().At(view.ToPixels({-1, -0.5f, 0})), Is(0, 0, 0));
    flag.lying = flag.turns = true;
    // A quarter turn brings the left, red half to positive z. With a width of 4 the flag ends at
    // 2, so 1.7 is on it and 2.3 beside it.
    flag.Owner().SetRotation(FromAngles({0, 90, 0}));
    Shot turned;
    EXPECT_THAT(turned.At(view.ToPixels({0, 0, 1.7f})), Is(1, 0, 0));
    EXPECT_THAT(turned.At(view.ToPixels({0, 0, -1.7f})), Is(0, 0, 1));
    EXPECT_THAT(turned.At(view.ToPixels({0, 0, 2.3f})), Is(0, 0, 0));
}

TEST_F(PaintTest, APanelOnItsWayLooksAsAtRestAndCrowdsNoPictureOut) {
    Open(R"({name: Tab, Rectangle: {size: [400, 400]}, Image: {colour: "#ff0000", bottom: "#0000ff", radius: 100,
             corners: [1, 0, 1, 1], outline: 20, outlineColour: "#00ff00"}})");
    DrawFrames(1);
    auto kept = Engine::Ui().panels.Count();
    for (int i = 1; i <= 5; ++i) {
        page->Get<Rectangle>("Tab").SetSize(glm::vec2(float(400 + 60 * i)));
        // The fifth size, 700, is first drawn by the shot below, so that it catches the panel
        // while it still changes.
        if (i < 5) DrawFrames(1);
    }
    page->test.Frames();
    Shot moving;
    EXPECT_EQ(Engine::Ui().panels.Count(), kept);
    // One frame at rest may make the picture for the final size. The three after it must not make
    // another.
    DrawFrames(1);
    auto made = Picture::Made();
    DrawFrames(3);
    Shot resting;
    EXPECT_EQ(Picture::Made(), made);
    // The upper left corner is rounded and leaves this point empty. The upper right one has a 0 in
    // corners, so the outline is seen right in it.
    EXPECT_THAT(At(resting, "Tab", {0.01f, 0.99f}), Is(0, 0, 0));
    EXPECT_THAT(At(resting, "Tab", {0.99f, 0.99f}), Is(0, 1, 0));
    EXPECT_THAT(At(resting, "Tab", {0.5f, 0.5f}), Is(0.5f, 0, 0.5f));
    // Checks that there is no visible seam between the stretched parts.
    for (float part = 0.05f; part < 0.95f; part += 0.002f) {
        Colour rest = At(resting, "Tab", {part, part});
        EXPECT_THAT(At(moving, "Tab", {part, part}), Is(rest.r, rest.g, rest.b)) << part;
    }
}

TEST_F(PaintTest, EffectsReachAllBelowAnObjectAndNothingElse) {
    Open(
        "{name: Card, Rectangle: {size: [400, 200]}, EffectGroup: {saturation: 0}, Shine: {duration: 1, width: 0.3, "
        "strength: 1},"
        " children: [{name: Flag, Rectangle: {anchor: Fill}, Image: {icon: Flag}}]},"
        "{name: Other, Rectangle: {size: [400, 200], offset: [0, 200]}, Image: {icon: Flag}}");
    auto& group = page->Get<EffectGroup>("Card");
    EXPECT_THAT(At(Shot(), "Flag", {0.2f, 0.5f}), Is(0.3f, 0.3f, 0.3f));
    EXPECT_THAT(At(Shot(), "Other", {0.2f, 0.5f}), Is(1, 0, 0));
    group.saturation = 1, group.white = 0.5f;
    EXPECT_THAT(At(Shot(), "Flag", {0.2f, 0.5f}), Is(1, 0.5f, 0.5f));
    group.white = 0, group.blur = {0, 60};
    // Measured 20 units below the flag, where red arrives only through the blur.
    EXPECT_GT(At(Shot(), "Flag", {0.2f, -0.1f}).r, 0.2f);
    group.blur = {};

    auto& shine = page->Get<Shine>("Card");
    shine.Play();
    page->test.Seconds(0.5);
    // Neither red nor blue contains green, so green shows that the band of light is in the middle
    // at half its time.
    EXPECT_GT(At(Shot(), "Flag", {0.5f, 0.5f}).g, 0.8f);
    EXPECT_THAT(At(Shot(), "Flag", {0.1f, 0.5f}), Is(1, 0, 0));
    page->test.Seconds(0.6);
    EXPECT_FALSE(shine.IsPlaying());
}

TEST_F(PaintTest, GradientAndRaysMoveWithoutNewPictures) {
    Open(R"({name: Sky, Rectangle: {anchor: Fill}, Gradient: {colorA: "#ff0000", colorB: "#0000ff", slide: 0.4},
             Rays: {colour: "#00ff00", count: 2, speed: 90, reach: 2, glow: 0}})");
    DrawFrames(1);
    auto made = Picture::Made();
    EXPECT_GT(At(Shot(), "Sky", {0.9f, 0.5f}).g, 0.7f);
    EXPECT_THAT(At(Shot(), "Sky", {0.5f, 0.98f}), Is(0, 0, 1));
    // The two opposite rays turn by a quarter, so the one on the right has left the measured
    // point.
    page->test.Seconds(1);
    page->Get<Gradient>("Sky").slide = 50;
    EXPECT_THAT(At(Shot(), "Sky", {0.9f, 0.5f}), Is(1, 0, 0));
    EXPECT_EQ(Picture::Made(), made);
}

TEST_F(PaintTest, ParticlesOnACanvasDifferGoOnUnderAPopupAndDieOut) {
    Open(
        "{name: Fog, Rectangle: {size: [100, 100]}, Particles: {loop: true, rate: 10, life: [50, 50], headStart: 1}},"
        "{name: Twin, Rectangle: {size: [100, 100]}, Particles: {loop: true, rate: 10, life: [50, 50], headStart: 1}}");
    auto &fog = page->Get<Particles>("Fog"), &twin = page->Get<Particles>("Twin");
    ASSERT_NEAR(double(fog.particles.size()), 10, 1);
    EXPECT_NE(fog.particles[0].at, twin.particles[0].at);
    Engine::Time().scale = 0;
    twin.simulationSpeed = 3;
    // The scale of 0 doesn't stop them: Fog gets 10 more, and Twin at triple speed gets 30 more.
    page->test.Seconds(1);
    EXPECT_NEAR(double(fog.particles.size()), 20, 1);
    EXPECT_NEAR(double(twin.particles.size()), 40, 1);
    fog.emits = false;
    fog.SetRemainingLife(0.5f);
    // A remaining life of 0.5 hasn't run out at 0.45, but has at 0.55.
    page->test.Seconds(0.45);
    EXPECT_NEAR(double(fog.particles.size()), 20, 1);
    page->test.Seconds(0.1);
    EXPECT_TRUE(fog.particles.empty());
}

TEST_F(PaintTest, ATimelineMovesItsChildrenCallsOnTimeAndCanWait) {
    // The pose at 0.2 doesn't name Chest, which therefore moves evenly from 0 to 1. At 0.48 it has
    // 52 of its 100 units left and an opacity of 0.48.
    files.Write("Drop.Clip.yaml",
                "length: 1\nsparse: true\nevents: [{at: 0.7, call: Show, text: Prize}]\nposes:\n"
                "  - {at: 0, Chest: {move: [0, 100, 0], opacity: 0}}\n  - {at: 0.2, whole: {turn: [0, 0, 30]}}\n  - "
                "{at: 1, Chest: {}}");
    Open(
        "{name: Stage, Rectangle: {}, Timeline: {clip: Drop}, children: [{name: Chest, Rectangle: {}}, {name: Prize, "
        "active: false}]}");
    auto& timeline = page->Get<Timeline>("Stage");
    auto& chest = page->Get<Rectangle>("Chest").motion;
    Engine::Time().scale = 0;
    page->test.Seconds(0.48);
    timeline.Pause();
    page->test.Seconds(1);
    EXPECT_FALSE(timeline.IsPlaying());
    EXPECT_NEAR(chest.move.y, 50, 3);
    EXPECT_NEAR(chest.opacity, 0.5, 0.03);
    EXPECT_EQ(page->Get<Rectangle>("Stage").motion.turn, 30);
    EXPECT_FALSE((*page)["Prize"].IsActive());
    // Goes on from 0.48 and not from the start, so 0.55 more reach both the event at 0.7 and the
    // end at 1.
    timeline.Play();
    page->test.Seconds(0.55);
    EXPECT_TRUE((*page)["Prize"].IsActive());
    EXPECT_FALSE(timeline.IsPlaying());
    EXPECT_EQ(chest, Rectangle::Motion());

    timeline.Play();
    EXPECT_EQ(chest.opacity, 0) << "its first pose is seen at once";
    // Disabling it on its way must take the pose back, or the chest would stay invisible.
    timeline.SetEnabled(false);
    EXPECT_EQ(chest, Rectangle::Motion());
}

TEST_F(PaintTest, ATextFollowsItsTermIntoAnotherLanguage) {
    files.Write("game.yaml", "name: Test\nlanguages: {English: en, German: de}");
    files.Write("English.Texts.yaml", "language: English\ntexts: {left: '{0} left, {TIME}'}");
    files.Write("German.Texts.yaml", "language: German\ntexts: {left: 'noch {0}, {TIME}'}");
    Open(
        "{name: Left, Text: {term: left, parameters: {0: \"3\"}}}, {name: Own, Text: {term: left}}, {name: Lost, Text: "
        "{term: lost}}");
    EXPECT_THAT(page->test.TakeErrors(), testing::ElementsAre(testing::HasSubstr("there is no term \"lost\"")));
    Engine::Terms().SetLanguage("English");
    auto& left = page->Get<Text>("Left");
    left.SetParameter("TIME", "5h");
    EXPECT_EQ(left.Value(), "3 left, 5h");
    // A value set by code replaces the term, so the change of language below leaves it alone.
    page->Get<Text>("Own").SetValue("12");
    Engine::Terms().SetLanguage("German");
    EXPECT_EQ(left.Value(), "noch 3, 5h");
    EXPECT_EQ(page->Get<Text>("Own").Value(), "12");
    // An unknown term is shown by its own name.
    left.SetTerm("nowhere");
    EXPECT_EQ(left.Value(), "nowhere");
}
