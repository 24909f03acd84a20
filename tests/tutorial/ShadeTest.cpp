/*
 * Checks how the shade of the guide moves its hole to a marker, follows that marker, and behaves
 * when the marker is gone. Markers are placed on the canvas by parts of the screen, and
 * ExpectHole() compares in the same unit. Each finished motion adds a word to `calls`, which makes
 * the order visible. The last test is about the decision to scroll.
 */
#include "tutorial/actions/StepActions.h"
#include "tutorial/view/ShadeCarve.h"
#include "ui/widgets/KitBench.h"

namespace {

class ShadeTest : public KitBench {
protected:
    ShadeTest() { guide.FindDeep("GuideContent")->SetActive(true); }

    /// Both arguments are parts of the screen, from 0 to 1, starting at its lower left corner.
    UIMarker& MarkerAt(glm::vec2 middle, glm::vec2 size) {
        auto& object = Object::Make("Marked", &canvas);
        auto& place = Rectangle::On(object);
        // With both anchors at one point, the size below is the full size, and position 0 puts the
        // centre at `middle`.
        place.SetAnchors(middle, middle);
        place.SetPivot({0.5f, 0.5f});
        place.SetSize(size * Rectangle::On(canvas).Size());
        place.SetPosition({0, 0});
        return object.Add<UIMarker>();
    }
    void ExpectHole(glm::vec2 middle, glm::vec2 size) {
        EXPECT_LT(glm::distance(shade.Image().Hole().Centre(), middle), 0.005f);
        EXPECT_LT(glm::distance(shade.Image().Hole().size, size), 0.005f);
    }

    Object& guide = LoadAsset<Template>("Guide")->Copy();
    ShadeCarve& shade = In<ShadeCarve>(guide, "GuideShade");
    std::string calls;
};

}  // namespace

TEST_F(ShadeTest, MotionsTakeTurnsAndTheHoleFollowsItsMarker) {
    // There is no hole to close yet, but the function must still be called, and before that of the
    // first marker.
    shade.UnCarveSmooth([&] { calls += "none "; });
    auto &first = MarkerAt({0.5f, 0.5f}, {0.1f, 0.2f}), &second = MarkerAt({0.8f, 0.1f}, {0.2f, 0.1f});
    EXPECT_NEAR(ShadeCarve::CalculateFactor(first.GetRect()), 20, 0.01);
    shade.StartCarveSmooth(first, [&] { calls += "first "; });
    shade.StartCarveSmooth(second, [&] { calls += "second"; });
    test.Seconds(0.4);
    // Both motions were requested together. Only one is over by now, so the second has waited for
    // it.
    EXPECT_EQ(calls, "none first ");
    test.Seconds(0.3);
    EXPECT_EQ(calls, "none first second");
    ExpectHole({0.8f, 0.1f}, {0.2f, 0.1f});
    // 540 is half the width of the canvas, so the centre moves from 0.8 to 0.3.
    second.RectTransform()->SetPosition({-540, 0});
    test.Frames();
    ExpectHole({0.3f, 0.1f}, {0.2f, 0.1f});
}

TEST_F(ShadeTest, AHoleIsThereAtOnceWithoutAMotion) {
    auto& marker = MarkerAt({0.5f, 0.5f}, {0.1f, 0.2f});
    auto following = shade.StartCarve(marker);
    test.Frames();
    ExpectHole({0.5f, 0.5f}, {0.1f, 0.2f});
    // From here on, the hole stays in place while its marker moves away.
    following->Dispose();
    marker.RectTransform()->SetPosition({-540, 0});
    test.Frames();
    ExpectHole({0.5f, 0.5f}, {0.1f, 0.2f});
}

TEST_F(ShadeTest, AMotionOutlivesItsMarkerAndTheEndOfItsTutorial) {
    auto& marker = MarkerAt({0.3f, 0.7f}, {0.2f, 0.1f});
    shade.StartCarveSmooth(marker, [&] { calls += "late"; });
    // Stops in the middle of the motion. It must still reach the marker's last place, but its
    // function must not be called any more.
    test.Seconds(0.1);
    marker.Owner().Destroy();
    shade.Dispose();
    test.Seconds(0.3);
    ExpectHole({0.3f, 0.7f}, {0.2f, 0.1f});
    EXPECT_EQ(calls, "");
}

TEST_F(ShadeTest, OnlyWhatLiesFarOutNeedsAScroll) {
    // This marker reaches from 0.8 to 0.9 of the width and needs a scroll although it is visible.
    // The next one lies below the screen, but in the middle of its width, and needs none.
    EXPECT_TRUE(ScrollToUpgradeableEquipGear::NeedScroll(*MarkerAt({0.85f, 0.5f}, {0.1f, 0.1f}).RectTransform()));
    EXPECT_FALSE(ScrollToUpgradeableEquipGear::NeedScroll(*MarkerAt({0.5f, -0.5f}, {0.1f, 0.1f}).RectTransform()));
}
