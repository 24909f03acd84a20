/*
 * Checks the layout widgets by building small trees and comparing the boxes, anchors and child
 * counts that come out. Grids and rows are described as text and opened in a Page, while the
 * KitBench tests copy templates to a canvas and work on their components. The tabs also answer
 * over time, so their test lets the engine run before it compares sizes and events.
 */
#include "engine/ui/Page.h"
#include "ui/widgets/KitBench.h"
#include "ui/widgets/RegisterControls.h"
#include "ui/widgets/counters/IAnimatedCounter.h"
#include "ui/widgets/layouts/CanvasPositioningExt.h"
#include "ui/widgets/layouts/DynamicGrid.h"
#include "ui/widgets/layouts/FlexibleGridAlignment.h"
#include "ui/widgets/layouts/PopulateItems.h"
#include "ui/widgets/layouts/RectTransformExtensions.h"
#include "ui/widgets/layouts/SetCanvasBounds.h"
#include "ui/widgets/tabs/TabController.h"

// Doubled braces come out of the formatting as single ones, and the cells are named C0, C1 and so
// on, so the last is found as C followed by the count less one.
static std::string GridOf(int cells, std::string_view fields) {
    std::string children;
    for (int i = 0; i < cells; ++i) children += fmt::format("{{name: C{}, Rectangle: {{}}}},", i);
    return fmt::format(
        "{{name: Grid, Rectangle: {{size: [430, 600]}}, FlexibleGridLayoutGroup: {{{}}}, children: [{}]}}", fields,
        children);
}

TEST(FlexibleGrid, PlacesItsLastCell) {
    // The vector holds the last cell's x, y, width and height, with y counted down from the top.
    // The separate height is what the grid itself ends with: its given 600 unless the cells decide
    // it.
    struct Case {
        int cells;
        const char* fields;
        glm::vec4 last;
        float height = 600;
    };
    for (auto& [cells, fields, last, height] : {
             // Five cells make three columns: (430 - 2 * 5) / 3 = 140, so the fifth starts at 145.
             // The first case also has three rows of 200, the last one empty, while Width keeps to
             // two rows of 300. In the fourth case ten cells break into 4, 4 and 2; the last two
             // span 210 and are centred from 110, which puts the tenth at 220. In the fifth, (430
             // - 3 * 10) / 4 = 100 wide at a ratio of 0.5 is 200 high, and two rows with their gap
             // make 410.
             Case{5, "fitX: true, fitY: true, spacing: [5, 0]", {145, 200, 140, 200}},
             {5, "fitType: Width, fitX: true, fitY: true, spacing: [5, 0]", {145, 300, 140, 300}},
             {5, "fitType: FixedRows, rows: 1, cellSize: 50, align: BottomRight", {380, 550, 50, 50}},
             {10,
              "fitType: FixedColumns, columns: 4, cellSize: 100, spacing: 10, align: Top, breakVertical: true",
              {220, 220, 100, 100}},
             {5,
              "fitType: FixedColumns, columns: 4, fitX: true, forceRatio: 0.5, spacing: 10",
              {0, 210, 100, 200},
              410},
         }) {
        Page page(GridOf(cells, fields), RegisterControls);
        EXPECT_THAT(page.Box(fmt::format("C{}", cells - 1)), IsBox(last.x, last.y, last.z, last.w)) << fields;
        EXPECT_EQ(page.Box("Grid").w, height) << fields;
    }
}

TEST(FlexibleGrid, LaysOutNothingWithoutChildrenOrColumns) {
    EXPECT_EQ(Page(GridOf(0, "fitX: true"), RegisterControls).Box("Grid").z, 430);
    // FixedColumns without a number of columns is reported as an error, and the cells keep a width
    // of zero.
    Page page(GridOf(2, "fitType: FixedColumns, fitX: true"), RegisterControls);
    EXPECT_THAT(page.test.TakeErrors(), testing::ElementsAre(testing::HasSubstr("columns has to be at least 1")));
    EXPECT_EQ(page.Box("C1").z, 0);
}

TEST(FlexibleRow, SharesWhatIsLeftAtEachChildsTurn) {
    const char *fixed = "{name: F, Rectangle: {size: [50, 20]}, FixedWidthHeightLayoutMarker: {fixedWidth: true}}",
               *free = "{name: A, Rectangle: {}}, {name: B, Rectangle: {}}";
    // With F first, its 50 and a gap leave 240, so A and B take 120 each, gap included: B starts
    // at 60 + 120 = 180 and is 110 wide. With F last, nothing is held back for it, so they take
    // 150 each and F starts at 300, past the row's edge.
    for (bool fixedFirst : {true, false}) {
        Page page(fmt::format("{{Rectangle: {{size: [300, 80]}}, FlexibleHorizontalLayoutGroup: {{spacing: 10}}, "
                              "children: [{}, {}]}}",
                              fixedFirst ? fixed : free, fixedFirst ? free : fixed),
                  RegisterControls);
        EXPECT_THAT(page.Box("B"), fixedFirst ? IsBox(180, 0, 110, 80) : IsBox(150, 0, 140, 80));
        EXPECT_THAT(page.Box("F"), IsBox(fixedFirst ? 0 : 300, 0, 50, 20));
    }
}

TEST_F(KitBench, AGridFillsItsLastRowUp) {
    auto& grid = *Put("CardGrid").Find<DynamicGrid>();
    auto& places = grid.Owner().Children();
    // Places come in rows of five. The first card brings four fillers, the next four take their
    // places, and the sixth opens a second row.
    for (std::size_t wanted : {5, 5, 5, 5, 5, 10}) {
        grid.AddChild(Put("Card"));
        EXPECT_EQ(places.size(), wanted);
    }
    EXPECT_EQ(places[5]->name, "Card");
    // Five cards are left, which fill one row exactly, so the second row goes with its fillers.
    grid.RemoveChild(*places[0]);
    EXPECT_EQ(places.size(), 5u);
}

TEST_F(KitBench, ManyRewardsBeginAtTheTop) {
    auto& grid = Put("RewardGrid");
    auto& cards = *grid.Find<ChildInsertController>();
    std::vector<int> counts;
    for (int card = 1; card <= 9; ++card) {
        cards.Insert(*LoadAsset<Template>("EmptyPlace"));
        EXPECT_EQ(grid.Find<FlexibleGridLayoutGroup>()->align, card < 9 ? Align::Center : Align::Top);
    }
    // Subscribing after the nine inserts keeps their counts out of the list. Of the three calls
    // that follow, only two are heard.
    cards.OnChildCountChange.Subscribe([&](int count) { counts.push_back(count); });
    cards.Remove(Put("EmptyPlace"));
    cards.Remove(*grid.Children()[0]);
    cards.Purge();
    EXPECT_THAT(counts, testing::ElementsAre(9, 8));
}

TEST_F(KitBench, AViewThatDoesNotKnowItsObjectStays) {
    std::vector<Ref<IAnimatedCounter>> counters;
    PopulateItemsWithData(1, *LoadAsset<Template>("ResourceSlot"), counters, canvas);
    // The number is a change, not a total, so -1 asks for one view to be removed. It is known only
    // by its counter interface, and the removal ends in an error.
    PopulateItemsWithData(-1, *LoadAsset<Template>("ResourceSlot"), counters, canvas);
    EXPECT_THAT(test.TakeErrors(), testing::ElementsAre(testing::HasSubstr("Cannot destroy item view ")));
}

TEST_F(KitBench, PlacesAndSizesOnACanvas) {
    auto screen = Engine::Screen().Size();
    auto& safe = Put("SafeArea");
    // An area from 1/8 of the height, 3/4 high, ends at 7/8, hence the anchors 0.125 and 0.875.
    safe.Find<SetCanvasBounds>()->ApplySafeAreaNew({{0, screen.y / 8}, {screen.x, screen.y * 3 / 4}});
    EXPECT_EQ(safe.Find<Rectangle>()->AnchorMin(), glm::vec2(0, 0.125f));
    EXPECT_EQ(safe.Find<Rectangle>()->AnchorMax(), glm::vec2(1, 0.875f));
    EXPECT_FLOAT_EQ(CanvasPositioningExt::ScreenToCanvasPosition(*canvas.Find<Canvas>(), {0, 0}).x, -540);

    auto& view = Object::Make("view").Add<ArenaView>();
    auto middle = view.ToGround({0.5f, 0.5f});
    auto right = CanvasPositioningExt::WorldToCanvasPosition(*canvas.Find<Canvas>(), middle + glm::vec3(1, 0, 0));
    // The middle of the view is the canvas's origin, so one unit to the right is its pixels scaled
    // from the screen's width to the canvas's 1080.
    EXPECT_NEAR(right.x, view.PixelsPerUnit() * 1080 / screen.x, 0.1f);
    EXPECT_NEAR(right.y, 0, 0.1f);

    auto& inset = Rectangle::On(Object::Make("inset", &canvas));
    inset.SetAnchors({0, 0}, {1, 1});
    RectTransformExtensions::SetLeft(inset, 10);
    RectTransformExtensions::SetRight(inset, 20);
    RectTransformExtensions::SetTop(inset, 30);
    RectTransformExtensions::SetBottom(inset, 40);
    // The rectangle stretches with its parent, so the insets add up: 10 + 20 across and 30 + 40
    // down.
    EXPECT_EQ(Rectangle::On(canvas).Size() - inset.Size(), glm::vec2(30, 70));

    auto& ribbon = *Put("Ribbon").Find<Image>();
    ImageExtensions::SetBoundingSize(ribbon, 736);
    EXPECT_NEAR(ribbon.Owner().Find<Rectangle>()->Size().y, 166, 0.01);
}

TEST(OverrideCanvasScaler, RestoresTheFirstMatchEveryTime) {
    Page page("{name: Tall, OverrideCanvasScaler: {canvasScaler: Canvas, match: 1}}", RegisterControls);
    auto& canvas = *page["Tall"].FindInParents<Canvas>();
    EXPECT_EQ(canvas.match, 1);
    page["Tall"].SetActive(false);
    // The value to restore is the one found before the first override, 0, and this later 0.5 must
    // not replace it.
    canvas.match = 0.5f;
    page["Tall"].SetActive(true);
    page["Tall"].SetActive(false);
    EXPECT_EQ(canvas.match, 0);
}

TEST_F(KitBench, TabsOpenOnTheSecondAndMakeRoomForTheChosenOne) {
    auto& shelf = Object::Make("Shelf", &canvas);
    // Under an inactive parent the row can be given its tabs and listener before it wakes on the
    // canvas.
    shelf.SetActive(false);
    auto& row = *LoadAsset<Template>("TabRow")->Copy(&shelf).Find<TabController>();
    for (int i = 0; i < 5; ++i) row.tabs.push_back(LoadAsset<Template>("Tab")->Copy(&row.Owner()).Find<TabButton>());
    std::string heard;
    row.OnActivateTab.Subscribe([&](int next, int previous) { heard += fmt::format("{}>{} ", previous, next); });
    row.Owner().SetParent(&canvas, Object::Keep::Local);
    row.SetActiveTab(TabController::firstTab);
    test.Seconds(0.4);
    Tap(row.tabs[1]->Owner());
    // 7 and -1 are outside the five tabs and are dropped. The changes to 4 and 2 are not heard at
    // once but follow in order as time passes.
    for (int index : {7, -1, 4, 2}) row.SetActiveTab(index);
    EXPECT_EQ(heard, "0>1 ");
    row.tabs[0]->SetNotificationsCount(2);
    test.Seconds(0.4);
    EXPECT_EQ(heard, "0>1 1>4 4>2 ");
    // The chosen tab is wider, and 273.58 + 4 * 201.61 fills the 1080 of the canvas. Tab 3 comes
    // after the wide one and two narrow ones.
    EXPECT_NEAR(row.tabs[2]->Owner().Find<Rectangle>()->Size().x, 273.58, 0.01);
    EXPECT_NEAR(row.tabs[3]->Owner().Find<Rectangle>()->Position().x, 273.58 + 2 * 201.61, 0.02);
    for (int index : {0, 1, 2}) {
        auto& tab = row.tabs[std::size_t(index)]->Owner();
        EXPECT_EQ(In<Text>(tab, "Title").colour.a, float(index == 2));
        EXPECT_EQ(tab.FindDeep("Badge")->Local().scale.x, float(index == 0));
    }
}
