/*
 * Checks which object a finger or key reaches and in what order it is told. The small components
 * note their calls in one shared list together with the name of their object, and Heard hands the
 * list over and empties it, so comparing a whole sequence also proves that no other call was
 * noted. Later tests deal with taps that arrive just when one screen replaces another, and with
 * buttons and keys.
 */
#include "engine/ui/pointer/Pointer.h"

#include "engine/ui/Page.h"
#include "engine/ui/controls/Button.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> heard;
std::vector<std::string> Heard() {
    return std::exchange(heard, {});
}

struct Toucher : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit {
    void Note(const char* what) { heard.push_back(Owner().name + " " + what); }
    void OnPointerDown(PointerEvent&) override { Note("down"); }
    void OnPointerUp(PointerEvent&) override { Note("up"); }
    void OnPointerClick(PointerEvent&) override { Note("click"); }
    void OnPointerEnter(PointerEvent&) override { Note("enter"); }
    void OnPointerExit(PointerEvent&) override { Note("exit"); }
    FIELDS(Toucher)
};

struct Dragger : Component, IDrag, IDrop {
    void Note(const char* what) { heard.push_back(Owner().name + " " + what); }
    void OnDragBegin(PointerEvent&) override { Note("begins"); }
    void OnDrag(PointerEvent&) override { Note("drags"); }
    void OnDragEnd(PointerEvent&) override { Note("ends"); }
    void OnDrop(PointerEvent& event) override { heard.push_back(Owner().name + " gets " + event.dragged->name); }
    FIELDS(Dragger)
};

struct Closer : Component {
    void Close() {
        heard.push_back("closed");
        // Destroys the whole tree while the click is still being handled, including the button
        // that called it.
        Owner().Root().Destroy();
    }
    FIELDS(Closer)
    CALLS(Close)
};

void AddAll(Types& types) {
    types.Add<Toucher>();
    types.Add<Dragger>();
    types.Add<Closer>();
}

}  // namespace

TEST(Pointer, MeetsTheTopmostThingThatTakesHits) {
    struct Case {
        const char *things, *met;
    };
    const char* const box = "Rectangle: {size: [200, 200]}, Image: {}";
    // The boxes lie on the middle of the screen unless they have an offset. The mask reaches from
    // 40 to 140 beside it, so B is cut off there and A is met. An opacity of 0 doesn't let the
    // finger through, but hits: false does, and on a FadeGroup also for what is below it.
    for (auto& [things, met] : std::vector<Case>{
             {"{name: A, @}, {name: B, @}", "B"},
             {"{name: A, @, children: [{name: C, @}]}, {name: B, Rectangle: {size: [9, 9], offset: [200, 0]}, Image: "
              "{}}",
              "C"},
             {"{name: A, @}, {name: B, Rectangle: {size: [200, 200]}, Image: {hits: false}}", "A"},
             {"{name: A, @}, {name: G, FadeGroup: {hits: false}, children: [{name: B, @}]}", "A"},
             {"{name: A, @}, {name: G, FadeGroup: {opacity: 0}, children: [{name: B, @}]}", "B"},
             {"{name: A, @}, {name: M, Rectangle: {size: [100, 100], offset: [90, 0]}, Mask: {}, children: [{name: B, "
              "@}]}",
              "A"},
             {"{name: A, @, Canvas: {order: 2}}, {name: B, @}", "A"},
             {"{name: A, @}, {name: B, @, scale: [0.1, 0.1, 1], turn: [0, 0, 45]}", "B"},
             {"{name: A, @}, {name: B, @, active: false}", "A"},
         }) {
        std::string text = things;
        for (auto at = text.find('@'); at != std::string::npos; at = text.find('@')) text.replace(at, 1, box);
        Page page(text);
        auto hits = Engine::Ui().HitsAt(Engine::Screen().Size() * 0.5f);
        ASSERT_THAT(hits, testing::Not(IsEmpty())) << things;
        EXPECT_EQ(hits[0]->name, met) << things;
    }
}

TEST(Pointer, TellsTheNearestListenerWhatTheFingerDoes) {
    Page page(
        "{name: A, Rectangle: {size: [300, 300]}, Image: {}, Toucher: {}, children: ["
        "{name: Picture, Rectangle: {size: [50, 50]}, Image: {}}]},"
        "{name: B, Rectangle: {size: [100, 100], offset: [0, 400]}, Image: {}, Toucher: {}}",
        AddAll);
    // Picture takes the hit but listens to nothing, so its parent A is told.
    page.Tap("Picture");
    EXPECT_THAT(Heard(), ElementsAre("A enter", "A down", "A up", "A click"));
    // There is no second enter, because the finger has been over A since the tap.
    page.Press("Picture");
    page.MoveTo(page.Middle("Picture") + glm::vec2(120, 0));
    page.MoveTo(page.Middle("Picture"));
    page.Release();
    EXPECT_THAT(Heard(), ElementsAre("A down", "A exit", "A enter", "A up")) << "a thumb that steers taps nothing";
    page.Press("A");
    // The up belongs to the object that was pressed, although the finger is over B by then.
    page.MoveTo(page.Middle("B"));
    page.Release();
    EXPECT_THAT(Heard(), ElementsAre("A down", "A exit", "B enter", "A up"));
}

TEST(Pointer, DragsAndDrops) {
    Page page(
        "{name: A, Rectangle: {size: [100, 100]}, Image: {}, Dragger: {}, children: ["
        "{name: Inner, Rectangle: {anchor: Fill}, Image: {}, Toucher: {}}]},"
        "{name: B, Rectangle: {size: [100, 100], offset: [0, 400]}, Image: {}, Dragger: {}},"
        "{name: Ghost, Dragger: {}}",
        AddAll);
    // The press hits Inner, which covers A. Inner hears the press, but the drag goes to its parent
    // A, which can be dragged. Once it begins, Inner gets its up and no click.
    page.Press("A");
    // A few pixels aren't a drag, because a thumb is never quite still.
    page.MoveTo(page.Middle("A") + glm::vec2(3, 0));
    EXPECT_THAT(Heard(), ElementsAre("Inner enter", "Inner down"));
    page.MoveTo(page.Middle("B"));
    page.Release();
    EXPECT_THAT(Heard(), ElementsAre("Inner exit", "Inner up", "A begins", "A drags", "B gets A", "A ends"));

    page.Press("Inner");
    // Hands the running press to an object that the finger isn't on. Ghost then gets the whole
    // drag, and A hears nothing of it.
    Engine::Ui().pointer.DragInstead(page["Ghost"]);
    page.MoveTo(page.Middle("B"));
    page.Release();
    EXPECT_THAT(Heard(), ElementsAre("Inner enter", "Inner down", "Inner up", "Inner exit", "Ghost begins",
                                     "Ghost drags", "B gets Ghost", "Ghost ends"));
}

TEST(Pointer, AGuardDecidesWhatReachesTheInterface) {
    Page page(
        "{name: A, Rectangle: {size: [100, 100]}, Image: {}, Toucher: {}},"
        "{name: B, Rectangle: {size: [100, 100], offset: [0, 400]}, Image: {}, Toucher: {}}",
        AddAll);
    auto& pointer = Engine::Ui().pointer;
    std::vector<std::string> told;
    pointer.tapped.Subscribe([&](const PointerEvent& event) { told.push_back(event.over->name); });
    // Judges by the object under the finger. Where it refuses, even the enter is withheld, and
    // tapped isn't raised either.
    pointer.accepts = [&](const PointerEvent& event) { return event.over == &page["B"]; };
    page.Tap("A");
    EXPECT_THAT(Heard(), IsEmpty());
    page.Tap("B");
    EXPECT_THAT(Heard(), ElementsAre("B enter", "B down", "B up", "B click"));
    EXPECT_THAT(told, ElementsAre("B"));
}

// The objects lie on top of each other in the middle, and the finger taps on without moving. A
// screen that opens on top swallows one tap, since that was meant for what was there before. One
// that comes to light when another closes swallows taps until the finger has paused.
TEST(Pointer, FastTapsGoOnWithinAScreenButDontFallThroughToTheNext) {
    Page page(
        "{name: Second, Rectangle: {size: [100, 100]}, Image: {}, Toucher: {}},"
        "{name: First, Rectangle: {size: [100, 100]}, Image: {}, Toucher: {}},"
        "{name: Menu, active: false, Canvas: {order: -1}, children: [{name: Play, Rectangle: {size: [100, 100]}, "
        "Image: {}, Toucher: {}}]},"
        "{name: Popup, active: false, Canvas: {order: 1}, children: [{name: Take, Rectangle: {size: [100, 100]}, "
        "Image: {}, Toucher: {}}]},"
        "{name: Top, active: false, Canvas: {order: 1}, children: [{name: Next, Rectangle: {size: [100, 100]}, "
        "Image: {}, Toucher: {}}]}",
        AddAll);
    auto tapAgain = [&] {
        // Drops what earlier frames caused, such as an enter when the screen changed.
        Heard();
        Engine::Input().Press();
        page.test.Frames();
        page.Release();
        return Heard();
    };
    page.Tap("First");
    page["First"].SetActive(false);
    EXPECT_THAT(tapAgain(), testing::Contains("Second click"));

    auto& popup = page["Popup"];
    auto& menu = page["Menu"];
    auto& top = page["Top"];
    // Makes each a screen of its own instead of a part of the page's canvas, where page could no
    // longer find it by name.
    for (auto* screen : {&popup, &menu, &top}) screen->SetParent(nullptr);
    popup.SetActive(true);
    page.test.Frames();
    EXPECT_THAT(tapAgain(), IsEmpty());
    EXPECT_THAT(tapAgain(), testing::Contains("Take click")) << "many popups are tapped away in a row";

    top.SetActive(true);
    page.test.Frames();
    EXPECT_THAT(tapAgain(), IsEmpty());
    EXPECT_THAT(tapAgain(), testing::Contains("Next click"));

    auto reachesOnlyAfterAPause = [&](const char* uncovered) {
        for (int taps = 0; taps < 10; ++taps) {
            EXPECT_THAT(tapAgain(), IsEmpty());
            // Each swallowed tap starts the wait anew: ten of them 0.3 seconds apart are all lost,
            // and a pause of 0.6 seconds lets the next one through.
            page.test.Seconds(0.3);
        }
        page.test.Seconds(0.3);
        EXPECT_THAT(tapAgain(), testing::Contains(uncovered)) << "the finger has paused, and means it";
    };
    top.SetActive(false);
    page.test.Frames();
    reachesOnlyAfterAPause("Take click");

    popup.SetActive(false);
    // Menu has a lower order than the page's canvas, so Second would otherwise cover it.
    page["Second"].SetActive(false);
    menu.SetActive(true);
    page.test.Frames();
    reachesOnlyAfterAPause("Play click");
}

TEST(Pointer, AButtonAnswersAtOnceAfterATapBesideItOrOneThatWasBlocked) {
    Page page(
        "{name: Play, Rectangle: {size: [100, 100]}, Image: {}, Toucher: {}},"
        "{name: Popup, Canvas: {order: 1}, children: [{Rectangle: {size: [100, 100]}, Image: {}, Toucher: {}}]}",
        AddAll);
    auto tap = [&](float beside) {
        page.MoveTo(page.Middle("Play") + glm::vec2(beside * Engine::Screen().Size().x, 0));
        Heard();
        Engine::Input().Press();
        page.test.Frames();
        page.Release();
        return Heard();
    };
    auto& popup = page["Popup"];
    popup.SetParent(nullptr);
    tap(0);
    popup.SetActive(false);

    // Waits out the pause that the closed popup demands, so that just the refused tap below could
    // still hold Play back.
    page.test.Seconds(1);
    Engine::Ui().pointer.accepts = [](auto&) { return false; };
    EXPECT_THAT(tap(0), IsEmpty());
    Engine::Ui().pointer.accepts = {};
    EXPECT_THAT(tap(0), testing::Contains("Play click"));

    page.test.Seconds(1);
    // 0.06 of the screen's width is beyond the edge of Play, so this tap misses it and must not
    // delay the next one.
    EXPECT_THAT(tap(0.06f), testing::Not(testing::Contains("Play click")));
    EXPECT_THAT(tap(0), testing::Contains("Play click"));
}

TEST(Button, AnswersInTheSameFrameAndMayCloseItsOwnPopup) {
    Page page("{name: Close, Rectangle: {size: [200, 100]}, Image: {}, Closer: {}, Button: {onClick: Close}}", AddAll);
    page.MoveTo(page.Middle("Close"));
    auto& rectangle = page.Get<Rectangle>("Close");
    Engine::Input().Press();
    page.test.Frames();
    EXPECT_LT(rectangle.motion.scale.x, 1);
    EXPECT_EQ(rectangle.Size(), glm::vec2(200, 100));
    // Disabled between press and release, so the release must not click.
    page.Get<Button>("Close").interactable = false;
    page.Release();
    page.test.Seconds(1);
    EXPECT_EQ(rectangle.motion.scale.x, 1);
    EXPECT_THAT(Heard(), IsEmpty());

    Engine::Input().Press();
    page.test.Frames();
    EXPECT_NE(rectangle.motion.move.x, 0) << "it shakes its head";
    page.Release();
    page.test.Seconds(1);
    EXPECT_EQ(rectangle.motion.move.x, 0);
    EXPECT_THAT(Heard(), IsEmpty());

    page.Get<Button>("Close").interactable = true;
    // This tap destroys the page's root, so neither rectangle nor a lookup in the page may be used
    // afterwards.
    page.Tap("Close");
    EXPECT_THAT(Heard(), ElementsAre("closed"));
    EXPECT_THAT(Engine::Scenes().Find("Page")->Roots(), IsEmpty());
}

TEST(Pointer, KeysGoToWhatWasPressedLast) {
    struct Stepper : Component, IPointerDown, IMove, ISubmit {
        int steps = 0, submits = 0;
        // Empty, but it makes the component a listener for the press, after which the keys go to
        // it.
        void OnPointerDown(PointerEvent&) override {}
        void OnStep(glm::vec2 direction) override { steps += int(direction.x); }
        void OnSubmit() override { ++submits; }
    };
    Page page("{name: A, Rectangle: {size: [100, 100]}, Image: {}}");
    auto& stepper = page["A"].Add<Stepper>();
    page.Tap("A");
    Engine::Input().Hold("Right");
    page.test.Frames();
    EXPECT_EQ(stepper.steps, 1);
    page.test.Seconds(0.4);
    EXPECT_EQ(stepper.steps, 1);
    page.test.Seconds(0.65);  // after half a second, there are ten steps per second
    // Of 1.05 seconds, 0.55 lie after the first half second and give 5 or 6 steps, which with the
    // first one makes about 7.
    EXPECT_NEAR(stepper.steps, 7, 1);
    Engine::Input().Let("Right");
    // Pressed and released before a frame runs, and still counted once.
    Engine::Input().Hold("Return");
    Engine::Input().Let("Return");
    page.test.Frames();
    EXPECT_EQ(stepper.submits, 1);
}
