/*
 * Checks three layout helpers: filling a list with copies of a template, placing cards in a grid
 * and scrolling an item to the middle. The list test writes its own template to a folder, the grid
 * is plain arithmetic without an engine, and the scroll test needs time to pass before the view
 * arrives.
 */
#include "engine/ui/Page.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Template.h"
#include "support/TestEngine.h"
#include "ui/widgets/layouts/CustomGridLayout.h"
#include "ui/widgets/layouts/PopulateItems.h"
#include "ui/widgets/layouts/ScrollToCenter.h"

TEST(PopulateItems, GrowsAndShrinksAtTheEnd) {
    Folder folder;
    folder.Write("Row.Template.yaml", "Text: {}");
    TestEngine test{EngineOptions{.content = {folder.path}}};
    auto row = LoadAsset<Template>("Row");
    auto& list = Object::Make("list");
    std::vector<Ref<Text>> views;
    PopulateItems(3, *row, views, list);
    auto first = views[0];
    // Here the number is the total wanted. Views are taken from the end, so the first one survives
    // both changes.
    PopulateItems(1, *row, views, list);
    EXPECT_EQ(list.Children().size(), 1u);
    PopulateItems(2, *row, views, list);
    EXPECT_EQ(views.size(), 2u);
    EXPECT_EQ(views[0], first);

    std::string told;
    PopulateItemsWithData(2, *row, views, list, [&](Text&) { told += "+"; });
    // In this variant the number is a change: two are added to two, and -9 stops after the four
    // there are. Because a removal callback is given, the objects themselves stay in the list.
    PopulateItemsWithData(-9, *row, views, list, {}, [&](Text&) { told += "-"; });
    EXPECT_EQ(told, "++----");
    EXPECT_EQ(list.Children().size(), 4u) << "whoever hears of a removal sees to it";
}

TEST(CustomGridLayout, PutsTwoColumnsBelowALargeCard) {
    CustomGridLayout grid(465, 3);
    ASSERT_EQ(grid.rects.size(), 5u);
    // Each rectangle is a centre, with y going down as negative, and a size. Below the large card
    // and a gap of 65, the first small row is centred at 465 + 65 + 100 = 630 and the next one 265
    // lower.
    EXPECT_EQ(grid.rects[0], glm::vec4(232.5f, -232.5f, 465, 465));
    EXPECT_EQ(grid.rects[1], glm::vec4(100, -630, 200, 200));
    EXPECT_EQ(grid.rects[4], glm::vec4(365, -895, 200, 200));
    EXPECT_EQ(grid.openedCardTotalHeight, 465 + 65 + 700);
    EXPECT_EQ(grid.totalHeight, 2 * 65 + 465 + 65 + 2 * 265);
}

TEST(ScrollToCenter, RollsThere) {
    Page page(
        "{name: View, Rectangle: {size: [400, 400]}, Image: {}, ScrollView: {content: Rows}, children: [{name: Rows,"
        " Rectangle: {anchor: WideTop, size: [0, 1400]}, children: [{name: Item, Rectangle: {anchor: Top, size: [400,"
        " 100], offset: [0, -600]}}]}]}");
    auto& view = page.Get<ScrollView>("View");
    auto item = TransformBoundsTo(&page.Get<Rectangle>("Item"), page.Get<Rectangle>("View"));
    // The item's centre is 650 down the content and the view's is at 200, so 450 of the 1000 that
    // can scroll are missing. Since 1 is the top, the view ends at 1 - 0.45 = 0.55.
    EXPECT_NEAR(NormalizeScrollDistance(view, 1, item.Centre().y), -0.45f, 1e-4);
    ScrollToCenter(view, page.Get<Rectangle>("Item"), 0.2f);
    EXPECT_FLOAT_EQ(view.Normalized().y, 1);
    page.test.Seconds(0.3);
    EXPECT_FLOAT_EQ(view.Normalized().y, 0.55f);
}
