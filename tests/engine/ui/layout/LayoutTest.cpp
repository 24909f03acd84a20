/*
 * Checks where layouts put their children, how they share out space, and how sizes travel from
 * children up to their parents. A, B and C have different sizes, so that a wrong order or
 * alignment changes the numbers. Sizes are settled by the frames that a page runs, or at once by a
 * call of Arrange.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/ui/Page.h"
#include "engine/ui/layout/GridLayout.h"

namespace {

std::string Sheet(std::string_view layout, std::string_view children) {
    return fmt::format("{{name: Sheet, Rectangle: {{size: [400, 200]}}, {}, children: [{}]}}", layout, children);
}
const char* const three =
    "{name: A, Rectangle: {size: [100, 50]}}, {name: B, Rectangle: {size: [80, 30]}}, "
    "{name: C, Rectangle: {size: [60, 20]}}";

}  // namespace

TEST(Layout, PlacesChildrenInRowsColumnsAndGrids) {
    struct Case {
        const char* layout;
        glm::vec4 a, b, c;
    };
    // With expandWidth, 400 less 240 for the children and 10 for the gaps leaves 150, so each gets
    // 50 more. In the WrapLayout, A and B take 100 + 150 + 80 = 330 and start at 35; C no longer
    // fits and gets a row of its own.
    for (auto& [layout, a, b, c] : std::vector<Case>{
             {"RowLayout: {spacing: 10, padding: [20, 5]}", {20, 5, 100, 50}, {130, 5, 80, 30}, {220, 5, 60, 20}},
             {"RowLayout: {align: Right}", {160, 75, 100, 50}, {260, 85, 80, 30}, {340, 90, 60, 20}},
             {"RowLayout: {expandWidth: true, expandHeight: true, spacing: 5}",
              {0, 0, 150, 200},
              {155, 0, 130, 200},
              {290, 0, 110, 200}},
             {"ColumnLayout: {align: Center}", {150, 50, 100, 50}, {160, 100, 80, 30}, {170, 130, 60, 20}},
             {"GridLayout: {cell: [150, 40], spacing: [10, 5]}", {0, 0, 150, 40}, {160, 0, 150, 40}, {0, 45, 150, 40}},
             {"GridLayout: {cell: [100, 40], columns: 1, align: BottomRight}",
              {300, 80, 100, 40},
              {300, 120, 100, 40},
              {300, 160, 100, 40}},
             {"GridLayout: {cell: [100, 40], columns: 2, align: Top, alignsLastRow: true}",
              {100, 0, 100, 40},
              {200, 0, 100, 40},
              {150, 40, 100, 40}},
             {"WrapLayout: {spacing: [150, 10], align: Top}", {35, 0, 100, 50}, {285, 10, 80, 30}, {170, 60, 60, 20}},
         }) {
        Page page(Sheet(layout, three));
        EXPECT_THAT(page.Box("A"), IsBox(a.x, a.y, a.z, a.w)) << layout;
        EXPECT_THAT(page.Box("B"), IsBox(b.x, b.y, b.z, b.w)) << layout;
        EXPECT_THAT(page.Box("C"), IsBox(c.x, c.y, c.z, c.w)) << layout;
    }
}

TEST(Layout, GivesWhatIsLeftToThoseThatGrowAndShrinksAllAlike) {
    Page page(Sheet("RowLayout: {}",
                    "{name: A, LayoutElement: {width: 200, minWidth: 100, height: 50}},"
                    "{name: B, LayoutElement: {width: 100, minWidth: 0, growWidth: 1, height: 50}}"));
    // The wishes add up to 300 of 400, and the 100 left go to B, the one that grows.
    EXPECT_THAT(page.Box("B"), IsBox(200, 0, 200, 50));
    page.Get<Rectangle>("Sheet").SetSize({200, 200});
    page.test.Frames();
    // Now the wishes exceed the 200 by 100. Both can give up 100 before they reach their minimum,
    // so each gives half of that.
    EXPECT_THAT(page.Box("A"), IsBox(0, 0, 150, 50));
    EXPECT_THAT(page.Box("B"), IsBox(150, 0, 50, 50));
}

TEST(Layout, FollowsItsChildrenAndFitsAroundThem) {
    Page page(
        "{name: Outer, SizeFitter: {width: true, height: true}, ColumnLayout: {padding: 10}, children: ["
        "{name: Inner, RowLayout: {spacing: 10}, children: [" +
        std::string(three) + "]}, {name: Last, Rectangle: {size: [10, 10]}}]}");
    // Inner is 100 + 80 + 60 and two gaps wide, 260, and 50 high. Outer adds its padding of 20,
    // and 10 for Last in height.
    EXPECT_EQ(page.Get<Rectangle>("Outer").Size(), glm::vec2(280, 80));
    page["A"].SetActive(false);
    page.test.Frames();
    EXPECT_EQ(page.Get<Rectangle>("Outer").Size(), glm::vec2(170, 60));
    page["A"].SetActive(true);
    page["A"].SetSiblingIndex(2);
    page["B"].Destroy();
    page.Get<Rectangle>("C").SetSize({100, 100});
    // Code that needs the sizes in the same frame can calculate them at once.
    Engine::Ui().layouts.Arrange(page.Get<Rectangle>("Outer"));
    // B must no longer count, though no frame has run since it was destroyed: C and A give 100 +
    // 10 + 100, with the padding 230.
    EXPECT_EQ(page.Get<Rectangle>("Outer").Size(), glm::vec2(230, 130));
    EXPECT_THAT(page.Box("A"), IsBox(110, 0, 100, 50));
    EXPECT_THAT(page.Box("Last"), IsBox(10, 110, 10, 10));
}
