/*
 * Checks how marked text is read, broken into lines and fitted into rectangles. The first two
 * tests work on RichText directly with a size of 40 and a given width, the last one on Text
 * components inside a page. Widths depend on the font, so the checks compare texts with each other
 * or leave some room instead of naming exact widths.
 */
#include "engine/ui/graphics/Text.h"

#include "engine/ui/Page.h"

using testing::ElementsAre;

TEST(RichText, ReadsItsMarksAndShowsWhatItDoesNotKnow) {
    TestEngine test;
    struct Case {
        const char *text, *plain;
    };
    // A mark that is unknown or has an unusable value stays as it was typed, while a closing mark
    // without an opening one disappears.
    for (auto& [text, plain] : std::vector<Case>{
             {"You won <color=#ff0000>120</color> coins", "You won 120 coins"},
             {"<b>Big</b><br><size=150%>words</size>", "Big\nwords"},
             {"1 < 2 <3 <nonsense> <color=nothing>x", "1 < 2 <3 <nonsense> <color=nothing>x"},
             {"<sprite=1e20>", "<sprite=1e20>"},
             {"</b></color>still <size=>fine <", "still <size=>fine <"},
         })
        EXPECT_EQ(RichText(text, true).Plain(), plain);
    EXPECT_EQ(RichText("<b>", false).Plain(), "<b>");

    // Each change of style starts a new piece: a, b, c, d and e. The d is green again after the
    // larger c, and e has no colour of its own.
    auto lines = RichText("a<color=#00ff00>b<size=80>c</size>d</color>e", true).Break(40, 1, 1000);
    ASSERT_EQ(lines.size(), 1);
    ASSERT_EQ(lines[0].pieces.size(), 5);
    EXPECT_EQ(lines[0].pieces[3].style.colour, (Colour{0, 1, 0, 1}));
    EXPECT_FALSE(lines[0].pieces[4].style.colour);
    EXPECT_GT(lines[0].pieces[2].width, lines[0].pieces[0].width * 1.5);
}

TEST(RichText, BreaksBetweenWordsAndInsideWhenItMust) {
    TestEngine test;
    auto broken = [](std::string_view text, float width) {
        std::vector<std::string> lines;
        for (auto& line : RichText(text, true).Break(40, 1, width)) {
            EXPECT_LE(line.width, width + 0.1) << text;
            std::string all;
            for (auto& piece : line.pieces) all += piece.text;
            lines.push_back(all);
        }
        return lines;
    };
    EXPECT_THAT(broken("one two three", 170), ElementsAre("one two", "three"));
    EXPECT_THAT(broken("one <b>two</b>\n\nthree", 1000), ElementsAre("one two", "", "three"));
    EXPECT_GT(broken("unbreakable", 80).size(), 1);
    // There are no spaces, so it breaks between signs: six signs of about 40 make 240, more than
    // one line of 130 takes.
    EXPECT_EQ(broken("日本語日本語", 130).size(), 2);
    EXPECT_THAT(broken("", 100), ElementsAre());
    // Whole numbers from five digits on are grouped by thousands. Decimals, 9999 and digits at the
    // end of a word stay.
    EXPECT_THAT(broken("45000 of 1234567 coins at 0.12345, not 9999 or gems10000", 5000),
                ElementsAre("45 000 of 1 234 567 coins at 0.12345, not 9999 or gems10000"));
    EXPECT_EQ(RichText("12345", false).Break(40, 1, 1000)[0].pieces[0].text, "12345") << "a name may be a number";
}

TEST(Text, AsksForItsRoomAndShrinksToFit) {
    Page page(
        "{name: Row, Rectangle: {size: [900, 300]}, ColumnLayout: {}, children: ["
        "{name: Hug, Text: {text: Hello}}, {name: Tall, Rectangle: {size: [200, 0]}, Text: {text: Hello big world out "
        "there}}]},"
        "{name: Fitting, Rectangle: {size: [120, 60]}, Text: {text: Hello again, minSize: 10, wrap: false}},"
        "{name: Narrow, Rectangle: {size: [120, 300]}, Text: {text: Unbreakable, minSize: 10}},"
        "{name: Even, Text: {text: Hello big world it, align: Left, balanced: true}}");
    auto& hug = page.Get<Text>("Hug");
    auto small = page.Get<Rectangle>("Hug").Size();
    EXPECT_GE(small.x, hug.Measure().x);
    hug.SetValue("Hello <color=#ffffff>again</color>");
    page.test.Frames();
    EXPECT_GT(page.Get<Rectangle>("Hug").Size().x, small.x);
    EXPECT_EQ(page.Get<Rectangle>("Hug").Size().y, small.y);
    EXPECT_GE(page.Get<Rectangle>("Tall").Size().y, small.y * 2);

    // Outside the row no layout sets its size again, so the test can do it.
    hug.Owner().SetParent(page["Row"].Parent());
    float whole = hug.Caret().size.y;
    // Without minSize, the text keeps its size even in a rectangle that is too narrow.
    page.Get<Rectangle>("Hug").SetSize({hug.Measure().x * 0.75f, 100});
    EXPECT_EQ(hug.Caret().size.y, whole);
    auto& fitting = page.Get<Text>("Fitting");
    EXPECT_LT(fitting.Caret().size.y, whole);
    EXPECT_GT(fitting.Caret().size.y, whole * 0.5);
    EXPECT_LE(fitting.Caret().at.x, 120.5);
    EXPECT_LT(page.Get<Text>("Narrow").Caret().size.y, whole * 0.6) << "a word isn't cut while it can be smaller";

    auto& even = page.Get<Text>("Even");
    const float oneLine = even.Measure().x;
    // Just too narrow for one line, so plain breaking would leave "it" alone below. A caret beyond
    // 30% shows that more went down with it.
    page.Get<Rectangle>("Even").SetSize({oneLine * 0.95f, 300});
    EXPECT_GT(even.Caret().at.x, oneLine * 0.3) << "the last word doesn't stand alone";
}
