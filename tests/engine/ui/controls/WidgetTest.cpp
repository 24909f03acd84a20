/*
 * Operates the controls as a player would and checks the values they report. Listen collects what
 * an event raises in one shared list, and Raised hands the list over and empties it, so each check
 * sees just what came since the one before. The scroll tests share a fixture with a view of 400
 * units on content of 1400, which leaves 1000 units to scroll.
 */
#include "engine/ui/Page.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<Value> raised;
std::vector<Value> Raised() {
    return std::exchange(raised, {});
}
void Listen(Event& event) {
    event.Subscribe([](const Value& value) { raised.push_back(value); });
}

}  // namespace

TEST(Toggle, TellsOnlyNewValues) {
    Page page("{name: T, Rectangle: {size: [50, 50]}, Image: {}, Toggle: {on: On}, children: [{name: On}]}");
    Listen(page.Get<Toggle>("T").onChange);
    EXPECT_FALSE(page["On"].IsActive());
    // The toggle is off already, so this raises nothing, and the true from the tap is the single
    // value.
    page.Get<Toggle>("T").SetValue(false);
    page.Tap("T");
    EXPECT_TRUE(page["On"].IsActive());
    EXPECT_THAT(Raised(), ElementsAre(Value(true)));
}

TEST(InputField, TellsEachEditAndTheEnd) {
    Page page(
        "{name: I, Rectangle: {size: [500, 50]}, Image: {}, InputField: {label: L, limit: 4}, children: ["
        "{name: L, Rectangle: {anchor: Fill}, Text: {tags: false}}]}");
    auto& field = page.Get<InputField>("I");
    Listen(field.onChange);
    // Both events fill the same list, so the last "An" in the final check is the one from onEnd.
    Listen(field.onEnd);
    auto& input = Engine::Input();
    // Typed before the field is tapped, so it must not arrive.
    input.Type("x");
    page.test.Frames();
    page.Tap("I");
    // The limit counts characters and not bytes: "Ané" has 3, so only the "<" of the last input
    // still fits.
    for (const char* typed : {"A", "né", "<b>"}) {
        input.Type(typed);
        page.test.Frames();
    }
    EXPECT_THAT(Raised(), ElementsAre(Value("A"), Value("Ané"), Value("Ané<")));
    input.Hold("Backspace");
    page.test.Frames();
    input.Let("Backspace");
    page.test.Frames();
    input.Hold("Backspace");
    page.test.Frames();
    EXPECT_EQ(page.Get<Text>("L").Value(), "An");
    input.Hold("Return");
    page.test.Frames(2);
    EXPECT_FALSE(field.IsWriting());
    EXPECT_THAT(Raised(), ElementsAre(Value("Ané"), Value("An"), Value("An")));
}

TEST(Dropdown, OpensItsListAndChooses) {
    Page page(
        "{name: D, Rectangle: {size: [300, 50]}, Image: {}, Dropdown: {options: [One, Two], label: L, list: List, "
        "item: Item},"
        "children: [{name: L, Text: {}}, {name: List, Rectangle: {size: [300, 200], offset: [0, 200]}, ColumnLayout: "
        "{}, children: ["
        "{name: Item, Rectangle: {size: [300, 50]}, Image: {}, Button: {}, children: [{name: Word, Text: {}}]}]}]}");
    auto& dropdown = page.Get<Dropdown>("D");
    Listen(dropdown.onChange);
    EXPECT_EQ(page.Get<Text>("L").Value(), "One");
    page.Tap("D");
    // The open list has a row for each option, made from Item and named after the option, so it
    // can be found as "Two".
    page.Tap("Two");
    EXPECT_THAT(Raised(), ElementsAre(Value(1)));
    EXPECT_EQ(page.Get<Text>("L").Value(), "Two");
    EXPECT_FALSE(page["List"].IsActive());
}

namespace {

struct ScrollTest : testing::Test {
    Page page{
        "{name: View, Rectangle: {size: [400, 400]}, Image: {}, Mask: {}, ScrollView: {content: Rows, horizontal: "
        "false},"
        "children: [{name: Rows, Rectangle: {anchor: WideTop, size: [0, 1400]}, children: ["
        "{name: Item, Rectangle: {anchor: Top, size: [400, 100], offset: [0, -600]}, Image: {}, Button: {}}]}]}"};
    // Refers into the page, so it has to be declared after it.
    ScrollView& view = page.Get<ScrollView>("View");
    float Top() { return page.Box("Rows").y; }
};

}  // namespace

TEST_F(ScrollTest, PutsItsContentWhereItIsTold) {
    EXPECT_EQ(view.Normalized(), glm::vec2(0, 1));
    view.SetNormalized({0, 0.5f});
    EXPECT_NEAR(Top(), -500, 0.1);
    // The middle of the item is 650 below the top of the content. Less half the view, that is 650
    // - 200 = 450.
    view.CenterOn(page.Get<Rectangle>("Item"));
    EXPECT_NEAR(Top(), -450, 0.1);
    // Now the middle is at 1350, which would need 1150 of the 1000 units, so the view stops at its
    // end.
    page.Get<Rectangle>("Item").SetPosition({0, -1300});
    view.CenterOn(page.Get<Rectangle>("Item"));
    EXPECT_NEAR(view.Normalized().y, 0, 0.001);
}

TEST_F(ScrollTest, FollowsTheFingerRollsOnAndPullsBack) {
    view.SetNormalized({0, 0.5f});
    int clicks = 0;
    page.Get<Button>("Item").onClick.Subscribe([&] { ++clicks; });
    // Taken before the drag, because the item moves along with the content.
    glm::vec2 at = page.Middle("Item");
    page.Press("Item");
    float pixels = Engine::Screen().Size().x / 1080;
    for (int i = 1; i <= 5; ++i) page.MoveTo(at + glm::vec2(30, 20 * i) * pixels);
    // The first pixels only prove that this is a drag and not a tap, so they don't scroll.
    EXPECT_NEAR(Top(), -600, 25);
    float before = Top();
    page.Release();
    page.test.Seconds(0.2);
    EXPECT_LT(Top(), before - 20);
    EXPECT_EQ(clicks, 0);

    view.SetNormalized({0, 1});
    page.Press("View");
    // The content is at its top already, so it resists: it follows, but by less than the 400 units
    // of the finger.
    for (int i = 1; i <= 20; ++i) page.MoveTo(page.Middle("View") - glm::vec2(0, 20 * i) * pixels);
    EXPECT_GT(Top(), 50);
    EXPECT_LT(Top(), 350);
    page.Release();
    page.test.Seconds(2);
    EXPECT_NEAR(Top(), 0, 0.5);
    page.MoveTo(page.Middle("View"));
    Engine::Input().Turn(-1);
    page.test.Frames();
    EXPECT_NEAR(Top(), -120, 0.5);
}
