/*
 * Checks where a rectangle ends up for its anchor, size, offset and pivot, when it reports a new
 * size, and what it keeps when its object moves or gets another parent. The rectangles lie in a
 * sheet that starts with 1000 by 500 units, and their boxes are measured from the parent's upper
 * left corner.
 */
#include "engine/ui/Rectangle.h"

#include "engine/ui/Page.h"

using testing::ElementsAre;

namespace {

/// Records the widths of which it is notified.
struct Widths : Component {
    // Shared by all instances, so a test has to clear it before it opens its page.
    static inline std::vector<int> heard;
    void Note() { heard.push_back(int(std::lround(Rectangle::On(Owner()).Size().x))); }
    void OnCreate() override { Note(); }
    void OnResize() override { Note(); }
    FIELDS(Widths)
};

std::string Sheet(std::string_view inner) {
    return fmt::format("{{name: Sheet, Rectangle: {{size: [1000, 500]}}, children: [{}]}}", inner);
}

}  // namespace

TEST(Rectangle, HoldsOnToItsAnchors) {
    struct Case {
        const char* rectangle;
        glm::vec4 box;
    };
    // Along a stretched axis, the size is added to the anchored span: Fill with a width of -40
    // gives 1000 - 40 = 960, centred at left 20, and the offset 5 makes it 25. Offsets point
    // upwards, so -20 at Top is 20 below the upper edge.
    for (auto& [rectangle, box] : std::vector<Case>{
             {"size: [100, 50]", {450, 225, 100, 50}},
             {"anchor: Top, size: [100, 50], offset: [0, -20]", {450, 20, 100, 50}},
             {"anchor: BottomRight, size: [100, 50], offset: [-10, 10]", {890, 440, 100, 50}},
             {"anchor: BottomRight, size: [100, 50], pivot: [0, 0]", {1000, 450, 100, 50}},
             {"anchor: Fill", {0, 0, 1000, 500}},
             {"anchor: Fill, size: [-40, -20], offset: [5, 0]", {25, 10, 960, 480}},
             {"anchor: WideTop, size: [0, 80]", {0, 0, 1000, 80}},
             {"anchor: TallRight, size: [60, -100]", {940, 50, 60, 400}},
             {"anchor: [0.1, 0, 0.3, 1]", {100, 0, 200, 500}},
         }) {
        Page page(Sheet(fmt::format("{{name: One, Rectangle: {{{}}}}}", rectangle)));
        EXPECT_THAT(page.Box("One"), IsBox(box.x, box.y, box.z, box.w)) << rectangle;
    }
}

TEST(Rectangle, HasItsSizeWhenCreatedAndTellsOfNewOnes) {
    Widths::heard.clear();
    Page page(Sheet("{name: One, Rectangle: {anchor: Fill, size: [-100, 0]}, Widths: {}}"),
              [](Types& types) { types.Add<Widths>(); });
    page.Get<Rectangle>("Sheet").SetSize({600, 500});
    // A mere move keeps the size, so no width is heard for it.
    page.Get<Rectangle>("Sheet").SetPosition({50, 0});
    page.Get<Rectangle>("One").SetLength(0, 200);
    EXPECT_THAT(Widths::heard, ElementsAre(900, 500, 200));
    EXPECT_THAT(page.Box("One"), IsBox(200, 0, 200, 500));
}

TEST(Rectangle, MovesWithItsObjectAndKeepsItsPlaceOrItsAnchors) {
    Page page(
        Sheet("{name: One, Rectangle: {anchor: TopLeft, size: [100, 50]}},"
              "{name: Other, Rectangle: {anchor: BottomRight, size: [200, 200]}}"));
    auto& one = page.Get<Rectangle>("One");
    page["One"].SetLocalPosition(page["One"].Local().position + glm::vec3(30, 0, 0));
    EXPECT_LT(glm::distance(one.Position(), {30, 0}), 0.01);
    page.Get<Rectangle>("Sheet").SetSize({1200, 500});
    EXPECT_THAT(page.Box("One"), IsBox(30, 0, 100, 50));

    glm::vec2 before = page.Middle("One");
    page["One"].SetParent(&page["Other"]);
    EXPECT_LT(glm::distance(page.Middle("One"), before), 0.01);
    page["One"].SetParent(&page["Sheet"]);
    // Keep::Local carries over the anchored place instead of the place on the screen, so the box
    // has the same numbers in the new parent.
    page["One"].SetParent(&page["Other"], Object::Keep::Local);
    EXPECT_THAT(page.Box("One"), IsBox(30, 0, 100, 50));
    // The lower left and upper right corners relative to the anchor: the top is 20 below it, and
    // the height is -20 + 60 = 40.
    one.SetOffsets({10, -60}, {50, -20});
    EXPECT_THAT(page.Box("One"), IsBox(10, 20, 40, 40));
}
