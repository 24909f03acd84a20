/*
 * Checks popovers from their geometry to their opening and closing, and the backdrop's colours.
 * The first test sets an origin on a popover and builds it by hand; the next two go through a
 * controller, which opens, closes or moves popovers over some tenths of a second, so time has to
 * pass before the result is read.
 */
#include "ui/widgets/KitBench.h"
#include "ui/widgets/layouts/CanvasPositioningExt.h"
#include "ui/widgets/popovers/PopoverController.h"
#include "ui/widgets/popovers/PopoverControllerDynamic.h"
#include "ui/widgets/popovers/PopupBackdrop.h"

TEST_F(KitBench, APopoverHangsByItsOrigin) {
    auto& view = Put("Popover");
    auto& popover = *view.Find<Popover>();
    struct Case {
        Origin origin;
        glm::vec2 bubble, tail, tailPivot;
        const char* picture;
    };
    // The bubble lies on the far side of its origin, with y upwards: an origin at the bottom puts
    // it 77 above, one on the left 77 to the right. The tail's pivot and picture change with the
    // side.
    for (auto& [origin, bubble, tail, tailPivot, picture] :
         {Case{Origin::BottomCenter, {0, 77}, {0, 16}, {0.5f, 1}, "TailBottom"},
          {Origin::Left, {77, 0}, {9.5f, 0}, {1, 0.5f}, "TailLeft"},
          {Origin::Right, {-77, 0}, {-9.5f, 0}, {0, 0.5f}, "TailRight"},
          {Origin::TopRight, {80, -77}, {-63, -4}, {1, 0}, "TailTop"}}) {
        popover.transformOrigin = origin;
        popover.Build();
        EXPECT_EQ(In<Rectangle>(view, "Bubble").Position(), bubble) << picture;
        EXPECT_EQ(In<Rectangle>(view, "Tail").Position(), tail) << picture;
        EXPECT_EQ(In<Rectangle>(view, "Tail").Pivot(), tailPivot) << picture;
        EXPECT_EQ(In<Image>(view, "Tail").icon->Name(), picture);
    }

    auto &bubble = In<Rectangle>(view, "Bubble"), &tail = In<Rectangle>(view, "Tail");
    // So near the left edge the bubble would stick out, so it moves inwards. The tail is placed
    // relative to the bubble and moves back by the same amount, which makes the two x values
    // cancel out.
    Rectangle::On(view).SetPosition({-500, 0});
    popover.transformOrigin = Origin::BottomCenter;
    popover.Build();
    EXPECT_GT(CanvasPositioningExt::GetRect(bubble).at.x, 0) << "it stays on the screen";
    EXPECT_FLOAT_EQ(bubble.Position().x + tail.Position().x, 0) << "and points where it did";

    popover.transformOrigin = Origin::Center;
    popover.Build();
    EXPECT_FALSE(view.FindDeep("Tail")->IsActive());

    // Capitals are made for the text but not for the tags, and the sharp s becomes two letters.
    popover.SetHeader("Größe <color=sun>año</color> я");
    EXPECT_EQ(popover.Header(), "GRÖSSE <color=sun>AÑO</color> Я");
}

TEST_F(KitBench, ATapOpensAPopoverAndTheNextOneClosesIt) {
    auto& page = Put("TouchPage");
    test.Frames();
    auto& controller = In<PopoverController>(page, "Upwards");
    Tap(controller.Owner());
    test.Seconds(0.4);
    EXPECT_TRUE(controller.View()->Owner().IsActive());
    EXPECT_EQ(controller.View()->Header(), "COINS");
    // A term that isn't found empties the header, while the text beside it is still updated.
    controller.UpdateTexts("no.such", "pause.stay");
    EXPECT_EQ(controller.View()->Header(), "");
    EXPECT_EQ(controller.View()->Text(), "Stay");
    Tap(controller.Owner());
    test.Seconds(0.3);
    EXPECT_FALSE(controller.View()->Owner().IsActive());
}

TEST_F(KitBench, OnePopoverGoesFromThingToThing) {
    auto& page = Put("TouchPage");
    auto& controller = In<PopoverControllerDynamic>(page, "Explainer");
    // Searched afresh at each call, because popovers come and go between the checks.
    auto bubbles = [&] { return page.FindDeep("Abilities")->FindAllInChildren<Popover>(); };
    test.Frames();
    controller.Show({100, 400, 0}, "a", "b", 5);
    // Showing the same thing again takes it back, so two calls in a row leave nothing open.
    controller.Show({100, 400, 0}, "a", "b", 5);
    test.Seconds(0.3);
    EXPECT_EQ(bubbles().size(), 0u);

    controller.Show({100, 400, 0}, "a", "b", 5);
    test.Seconds(0.3);
    Ref<Popover> first = bubbles().at(0);
    controller.Show({300, 400, 0}, "c", "d", 6);
    test.Frames(2);
    // The open bubble doesn't jump: two frames later it is still at 100, and only after its time
    // is there a single one at 300.
    EXPECT_NEAR(first->Owner().Position().x, 100, 0.01);
    test.Seconds(0.3);
    ASSERT_EQ(bubbles().size(), 1u);
    EXPECT_NEAR(bubbles()[0]->Owner().Position().x, 300, 0.01);
}

TEST_F(KitBench, ABackdropFindsItsDeepColour) {
    auto& ground = Put("Backdrop");
    ground.Find<PopupBackdrop>()->SetMainColor({1, 0, 0});
    EXPECT_EQ(Write(In<Image>(ground, "Foot").colour).AsText(), "#66001f");
    EXPECT_EQ(Write(In<Image>(ground, "Left").colour).AsText(), "#c2000c");
    ground.Find<PopupBackdrop>()->SetDeepColor({0, 0, 1});
    // Once a deep colour is set by hand, a new main colour no longer works out the foot's colour
    // and leaves the blue alone.
    ground.Find<PopupBackdrop>()->SetMainColor({1, 0, 0});
    EXPECT_EQ(In<Image>(ground, "Foot").colour, (Colour{0, 0, 1}));
}
