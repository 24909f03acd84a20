/*
 * Checks the parts that buttons are built from: price, kind, texts, hint, delayed click and the
 * feedback of a spinning wheel. Each test puts one prefab on the bench, changes it through its
 * components and reads back texts, colours and scales. Many changes show only after some frames or
 * seconds, so the places where time is advanced matter. Two tests stop the game clock to tell
 * apart what follows it and what doesn't.
 */
#include "core/device/Haptic.h"
#include "engine/base/Time.h"
#include "engine/draw/Theme.h"
#include "engine/text/Terms.h"
#include "ui/widgets/KitBench.h"
#include "ui/widgets/buttons/ButtonHint.h"
#include "ui/widgets/buttons/ButtonPrice.h"
#include "ui/widgets/buttons/ButtonText.h"
#include "ui/widgets/buttons/ButtonType.h"
#include "ui/widgets/buttons/ButtonWarning.h"
#include "ui/widgets/buttons/PointerHelper.h"
#include "ui/widgets/buttons/ScaleButton.h"

TEST_F(KitBench, APriceShowsAtTheEndOfTheFrameOnceItHasACurrency) {
    auto& button = Put("PriceButton");
    auto& price = *button.Find<ButtonPrice>();
    auto& sign = In<Image>(button, "Currency");
    // A price alone isn't written, because without a currency it isn't known what it is counted
    // in.
    price.SetPrice("120");
    test.Frames();
    EXPECT_EQ(Says(button, "Price"), "");

    price.SetCurrency(Currency::Soft);
    // Still empty straight after the call: setters only note the change, and the text is written
    // later in the frame.
    EXPECT_EQ(Says(button, "Price"), "");
    test.Frames(2);
    EXPECT_EQ(Says(button, "Price"), "120");
    EXPECT_EQ(sign.icon->Name(), "Coin");
    EXPECT_TRUE(sign.Owner().IsActive());

    price.SetPrice("");
    test.Seconds(0.3);
    EXPECT_EQ(Says(button, "Price"), "Free");
    EXPECT_FALSE(sign.Owner().IsActive());
    // After 0.3 seconds the text is in the middle of its pulse. The check further down wants
    // exactly 1 once the pulse is over.
    EXPECT_GT(button.FindDeep("Price")->Local().scale.x, 1.1f);

    price.SetPurchased(true);
    test.Seconds(0.7);
    EXPECT_EQ(Says(button, "Price"), "Collected");
    EXPECT_EQ(button.FindDeep("Price")->Local().scale.x, 1);
    EXPECT_FLOAT_EQ(button.Find<Image>()->tint.b, 130 / 255.f);

    price.SetPreviousPrice("9");
    price.SetPreviousPrice("");
    // Unlike the price, the previous price can be read at once, with no frame in between.
    EXPECT_EQ(Says(button, "PreviousPrice"), "9");
}

TEST_F(KitBench, APriceThatChangedWhileOffShowsWhenItIsBack) {
    auto& button = Put("PriceButton");
    auto& price = *button.Find<ButtonPrice>();
    price.SetCurrency(Currency::Hard);
    price.SetPrice("1");
    // Switched off before the first price was written. The change made meanwhile must not get lost
    // with the interrupted update.
    button.SetActive(false);
    test.Frames();
    price.SetPrice("2");
    button.SetActive(true);
    test.Frames();
    EXPECT_EQ(Says(button, "Price"), "2");
}

TEST_F(KitBench, AButtonFollowsItsKindItsWarningAndTheLanguage) {
    auto& button = Put("AdvertButton");
    EXPECT_EQ(button.Find<Image>()->colour, Engine::Theme()["ad"]);
    button.Find<ButtonType>()->SetType(ButtonTypeInternal::Action);
    EXPECT_EQ(button.Find<Image>()->colour, Engine::Theme()["good"]);
    button.Find<ButtonWarning>()->SetIsWarning(true);
    // A warning colours the text of the price and not the button, whose colour belongs to its
    // kind.
    EXPECT_EQ(In<Text>(button, "Price").colour, Engine::Theme()["warning"]);

    button.Find<ButtonText>()->SetTerm("pause.stay");
    // Set as plain text although it looks like a term, so the change of language must leave it
    // alone.
    button.Find<ButtonTextPrefix>()->SetText("pause.leave");
    Engine::Terms().SetLanguage("German");
    EXPECT_EQ(Says(button, "Label"), "Bleiben");
    EXPECT_EQ(Says(button, "Prefix"), "pause.leave");
    // A term that isn't found is shown as it stands.
    button.Find<ButtonText>()->SetTerm("no term");
    EXPECT_EQ(Says(button, "Label"), "no term");
}

TEST_F(KitBench, AHintGoesByItselfAlsoWhileTheClockStands) {
    // With the game clock stopped, the hint can only disappear if it counts real time.
    Engine::Time().scale = 0;
    auto& button = Put("ActionButton");
    auto& hint = *button.Find<ButtonHint>();
    hint.SetTerm("pause.stay");
    test.Seconds(1.5);
    EXPECT_EQ(Says(button, "Words"), "Stay");
    // New words don't restart the time. 1.5 + 0.8 = 2.3 seconds after the first call the hint is
    // gone, though these words have been up for only 0.8.
    hint.SetText("again");
    test.Seconds(0.8);
    EXPECT_FALSE(button.FindDeep("Hint")->IsActiveSelf()) << "the first call's time is up";

    button.SetActive(false);
    // On an inactive button the term is kept but the hint isn't opened, so it can't pop up later
    // when the button returns.
    hint.SetTerm("unseen");
    EXPECT_EQ(hint.Term(), "unseen");
    EXPECT_FALSE(button.FindDeep("Hint")->IsActiveSelf());
}

TEST_F(KitBench, AScaleButtonClicksAMomentLaterInGameTime) {
    auto& button = Put("Button");
    int clicks = 0;
    button.Add<ScaleButton>().OnClick.Subscribe([&] { ++clicks; });
    Engine::Time().scale = 0;
    Tap(button, 10);
    // The button shrinks even while the clock stands, but its click waits for game time: 0.4 real
    // seconds bring none, 0.1 seconds of running time are enough.
    EXPECT_LT(button.Local().scale.x, 1);
    EXPECT_EQ(button.Find<Rectangle>()->motion, Rectangle::Motion());
    test.Seconds(0.4);
    EXPECT_EQ(clicks, 0);
    Engine::Time().scale = 1;
    test.Seconds(0.1);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button.Local().scale.x, 1);
}

TEST_F(KitBench, ThePointerRattlesWhileTheWheelIsFast) {
    auto& pointer = Put("SpinPointer");
    auto& helper = *pointer.Find<PointerHelper>();
    float speed = 0;
    // The speed is asked for through a callback, so changing the variable is all a test has to do.
    helper.wheelSpeed = [&] { return speed; };
    // The phase rises as the wheel slows down, from 0 at 2.5 to 4 at 0.1.
    for (auto [at, phase] : {std::pair(2.5f, 0), {2, 1}, {0.7f, 2}, {0.2f, 3}, {0.1f, 4}}) {
        speed = at;
        EXPECT_EQ(helper.CurrentPhase(), phase) << at;
    }
    speed = 2.5f;
    test.Seconds(0.5);
    EXPECT_GT(std::abs(pointer.Local().rotation.z), 0.01f);
    EXPECT_TRUE(In<Particles>(pointer, "Sparks").IsPlaying());
    // The wheel is still turning, but too slowly for the rattle: the pointer returns to rest and
    // the sparks stop.
    speed = 0.5f;
    test.Seconds(1);
    EXPECT_NEAR(pointer.Local().rotation.z, 0, 1e-3);
    EXPECT_EQ(pointer.Find<Rectangle>()->motion, Rectangle::Motion());
    EXPECT_FALSE(In<Particles>(pointer, "Sparks").IsPlaying());
}

TEST_F(KitBench, ATapOnTheWheelsCentreShinesOnlyWhereTheHandCanFeelIt) {
    auto& page = Put("TouchPage");
    auto& shine = In<Shine>(page, "Needle");
    int knocks = 0;
    Haptic::Motor().asked.Subscribe([&](HapticTypes) { ++knocks; });
    test.Frames();
    for (bool supported : {false, true}) {
        Haptic::Motor().supported = supported;
        Tap(*page.FindDeep("Wheel"));
        test.Seconds(1.1);
        EXPECT_EQ(shine.IsPlaying(), supported);
        // The counter isn't reset between the passes: 0 knocks without support, then 1 in all.
        EXPECT_EQ(knocks, int(supported));
    }
    // The shine of the previous tap is still running. Had this tap restarted it, it would still
    // play 1.1 seconds later, as it did in the loop.
    Tap(*page.FindDeep("Wheel"));
    test.Seconds(1.1);
    EXPECT_EQ(knocks, 2);
    EXPECT_FALSE(shine.IsPlaying()) << "a tap while it shines only knocks";
}
