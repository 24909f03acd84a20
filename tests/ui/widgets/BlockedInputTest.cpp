/*
 * Checks which taps get through while input is blocked except for chosen markers. Buttons and
 * markers both write into one string: a button adds its name, a marker its id, and the button
 * comes first, so a working A gives Aa. A safe block gives way when a popup covers the allowed
 * marker, a hard one doesn't. Blocks last until their handle is disposed of, or until the marker
 * they allow is destroyed.
 */
#include "engine/ui/Page.h"
#include "engine/ui/controls/Button.h"
#include "ui/widgets/RegisterControls.h"
#include "ui/widgets/input/BlockInputService.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

namespace {

class BlockedInput : public testing::Test {
protected:
    BlockedInput() {
        // The name is captured by value because the loop variable is gone when the click comes.
        for (std::string name : {"A", "B", "Cover"})
            page.Get<Button>(name).onClick.Subscribe([this, name] { heard += name; });
        CustomStandaloneInputModule::Current().OnUIMarkClick.Subscribe([this](auto& id) { heard += id; });
    }
    // Dropping the handle doesn't lift the block: some tests ignore it and still find the other
    // objects blocked.
    Handle Allow(const char* name, bool safe) {
        return BlockInputService::BlockInput(safe, {&page.Get<UIMarker>(name)});
    }
    /// Taps the objects A and B. Returns which buttons have reacted, in capitals, and which markers, in small letters.
    std::string TapBoth() {
        page.Tap("A");
        page.Tap("B");
        // Empties the record as well, so each call returns only its own taps.
        return std::exchange(heard, {});
    }

    // A has no image of its own; a tap hits its child's and must find its way up to the button and
    // marker. Popup reaches 150 from the middle, so it hides A, which reaches 100, but not B,
    // which begins at 300. Cover has no marker and is heard only by its name.
    Page page{R"(
        {name: A, Rectangle: {size: 200}, Button: {}, UIMarker: {Id: a}, children: [{Rectangle: {size: 100}, Image: {}}]},
        {name: B, Rectangle: {size: 200, offset: [0, 400]}, Image: {}, Button: {}, UIMarker: {Id: b}},
        {name: Rail, Rectangle: {size: [800, 100], offset: [0, -400]}, Image: {},
         UIMarker: {Id: r, InteractionType: PointerDown}},
        {name: Popup, active: false, Rectangle: {size: 300}, Canvas: {order: 5},
         children: [{name: Cover, Rectangle: {anchor: Fill}, Image: {}, Button: {}}]})",
              RegisterControls};
    std::string heard;
};

}  // namespace

TEST_F(BlockedInput, OnlyTheAllowedMarkerAnswersUntilAPopupCoversIt) {
    EXPECT_EQ(TapBoth(), "AaBb");
    auto block = Allow("A", true);
    EXPECT_EQ(Engine::Ui().pointer.Selected(), nullptr) << "or Return would press B again";
    EXPECT_EQ(TapBoth(), "Aa");
    page["Popup"].SetActive(true);
    // A can't be reached under the popup. If the block held on, nothing could be tapped at all, so
    // B answers again as well.
    EXPECT_EQ(TapBoth(), "CoverBb");
    page["Popup"].SetActive(false);
    EXPECT_EQ(TapBoth(), "Aa");
    block->Dispose();
    EXPECT_EQ(TapBoth(), "AaBb");
}

TEST_F(BlockedInput, AHardBlockNeverGivesWay) {
    auto first = Allow("A", false);
    page["Popup"].SetActive(true);
    EXPECT_EQ(TapBoth(), "");
    // A safe block on top doesn't soften the hard one, which stays in force until its own handle
    // is disposed of.
    BlockInputService::BlockInput(true);
    EXPECT_EQ(TapBoth(), "");
    first->Dispose();
    EXPECT_EQ(TapBoth(), "CoverBb");
}

TEST_F(BlockedInput, AMarkerThatItsClickDestroysIsReportedAndLocksNobodyOut) {
    Allow("A", true);
    // Subscribed after the fixture's own handler, so the A is written before the object goes.
    page.Get<Button>("A").onClick.Subscribe([this] { page["A"].Destroy(); });
    page.Tap("A");
    page.Tap("B");
    EXPECT_EQ(heard, "AaBb");
}

TEST_F(BlockedInput, AMarkerWhoseButtonIsNotClickedIsNotReported) {
    Allow("B", true);
    // B reaches a quarter of the distance between A and B to each side of its middle. With 0.22
    // the finger starts and ends inside B and still travels 0.44 of that distance.
    glm::vec2 edge = (page.Middle("B") - page.Middle("A")) * 0.22f;
    page.MoveTo(page.Middle("B") - edge);
    Engine::Input().Press();
    page.test.Frames();
    page.MoveTo(page.Middle("B") + edge);
    page.Release();
    EXPECT_EQ(heard, "") << "the finger has moved too far for a tap";
    // Pressed on the blocked A and released on the allowed B, which therefore never got a press of
    // its own.
    page.Press("A");
    page.MoveTo(page.Middle("B"));
    page.Release();
    EXPECT_EQ(heard, "") << "the press was blocked";
}

TEST_F(BlockedInput, NothingDragsAndARestingFingerIsReportedInEveryFrame) {
    struct Dragged : Component, IDrag {
        int steps = 0;
        void OnDrag(PointerEvent&) override { ++steps; }
    };
    auto& dragged = page["Rail"].Add<Dragged>();
    Allow("Rail", true);
    page.Press("Rail");
    page.MoveTo(page.Middle("Rail") + glm::vec2(100, 0));
    page.test.Frames();
    page.Release();
    // The marker reacts to the pointer being down, so it reports repeatedly during a single press.
    // Dragging stays off even on the allowed object.
    EXPECT_EQ(heard, "rrr");
    EXPECT_EQ(dragged.steps, 0);
}
