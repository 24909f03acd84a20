/*
 * Shows the widget kit in a gallery scene, works its controls page by page, and then checks that
 * the widgets clean up after themselves. The first test collects the type names of the components
 * it meets and compares them with those that RegisterKit registers, so a new widget fails the test
 * until it stands on a page. The second test copies the kit's templates into a dialog, sets them
 * in motion, and destroys or switches them off in the middle. It compares the counts of tweens,
 * routines and objects with those taken at rest.
 */
#include <set>

#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/flow/Tween.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"
#include "game/PlayedGame.h"
#include "ui/widgets/RegisterKit.h"
#include "ui/widgets/buttons/ButtonPrice.h"
#include "ui/widgets/buttons/PointerHelper.h"
#include "ui/widgets/counters/ResourceSlot.h"
#include "ui/widgets/labels/SettingsToggle.h"
#include "ui/widgets/labels/Stripe.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"
#include "ui/widgets/popovers/Popover.h"
#include "ui/widgets/shapes/FlatRadialRect.h"
#include "ui/widgets/shapes/RadialRect.h"
#include "ui/widgets/shapes/RndRadial.h"
#include "ui/widgets/tabs/TabButton.h"
#include "ui/widgets/texts/StatModifierText.h"

namespace {

class GalleryTest : public PlayedGame {
protected:
    // Runs before each test body, so the tests start from the main scene.
    GalleryTest() { Play("expect scene Main within 5"); }

    /// Opens a page, takes a screenshot, and records which components are on the page.
    void Visit(std::string_view script) {
        // The script comes first, so the picture and the names show the page as the script leaves
        // it. Something that is closed again within the script isn't recorded.
        Play(script);
        Engine::Screen().SavePicture((device->path / "page.png").string());
        // Looks through the open scenes and not just the gallery, so a dialog opened by a page
        // counts too. For each component the base types are added as well, which means that a
        // registered base is covered by a page that shows one of its derived types.
        for (auto& scene : Engine::Scenes().All())
            for (auto* root : scene->Roots())
                for (auto* component : root->FindAllInChildren<Component>(Object::Look::All))
                    for (auto* type = component->Class().type; type; type = type->base) seen.insert(type->name);
    }
    template <class T>
    static T& The(std::string_view name) {
        // The widget must exist on the gallery's first root, as neither the search nor the
        // component is checked here.
        return *Engine::Scenes().Find("Gallery")->Roots()[0]->FindDeep(name)->Find<T>();
    }

    // Gathers over the visits of one test; each test has a fixture of its own and starts with an
    // empty set.
    std::set<std::string> seen;
};

/// The names of all templates in the folders of the kit.
std::vector<std::string> KitTemplates(const std::filesystem::path& content) {
    std::vector<std::string> names;
    // A template's file name has two endings: for "Stripe.Template.x" the stem is
    // "Stripe.Template", whose own extension is ".Template", and the stem of that is "Stripe". The
    // folders are listed by hand, so a new one has to be added here before its templates are
    // tested.
    for (auto* folder : {"bars", "buttons", "cards", "counters", "effects", "labels", "layouts", "panels", "popovers",
                         "shapes", "tabs"})
        for (auto& file : std::filesystem::directory_iterator(content / "ui" / folder))
            if (file.path().stem().extension() == ".Template") names.push_back(file.path().stem().stem());
    // A directory is read in no fixed order, and sorting keeps the runs alike.
    std::ranges::sort(names);
    return names;
}

/// Starts all animations of a widget.
void Stir(Object& widget) {
    // Each slot gets a variable of its own, so that the value 50 touches none of the player's
    // resources.
    for (auto* slot : widget.FindAllInChildren<ResourceSlot>()) {
        slot->variable = std::make_shared<FloatVariable>();
        slot->variable->SetValue(50);
    }
    for (auto* price : widget.FindAllInChildren<ButtonPrice>()) price->SetCurrency(Currency::Soft);
    for (auto* popover : widget.FindAllInChildren<Popover>()) popover->Show();
    for (auto* tab : widget.FindAllInChildren<TabButton>()) tab->AnimateTo(100, 300, 1, 1);
    for (auto* pointer : widget.FindAllInChildren<PointerHelper>()) pointer->wheelSpeed = [] { return 3.f; };
    // The values 1 and 2 follow at once, so the second call meets whatever the first has started.
    for (auto* stat : widget.FindAllInChildren<StatModifierText>())
        for (float value : {1, 2}) stat->SetValues(value, 3, "", false, true, 0);
    // Also calls each function that a scene can call, with the first argument that the function accepts.
    auto found = widget.FindAllInChildren<Component>();
    // Works on a copy made of Refs, because a called method may destroy components further on in
    // the list. Their Refs are then empty and are skipped.
    for (auto& component : std::vector<Ref<Component>>(found.begin(), found.end())) {
        if (!component || !component->Class().type || component->Class().name == "Popup") continue;
        // Tries a number, a truth value and a text in turn and stops at the first that the method
        // takes without failing. For Click and Stop the condition is true before the call is
        // reached, so these two are left out altogether.
        for (auto& method : component->Class().type->methods)
            for (auto& argument : {Value(2), Value(true), Value("Ready")})
                if (std::string_view(method.name) == "Click" || std::string_view(method.name) == "Stop" ||
                    FailureOf([&] { method.call(component->Class().self(component.Get()), argument); }) ==
                        "nothing failed")
                    break;
    }
}

}  // namespace

TEST_F(GalleryTest, EveryWidgetStandsOnAPageAndAnswers) {
    // Buttons is the page that the gallery shows first, so this visit needs no tap on a tab.
    Visit(R"(
        open Gallery
        wait 0.4
        expect text Said Buttons
        tap Accent
        expect text Said played
        press Eager 0.1
        expect text Said down
        tap Shrinking
        expect text Said shrunk within 0.2
        tap Quiet
        expect text Said clicked
        expect text ForSale/Price 150
        tap ForSale
        expect text ForSale/Price Collected
        expect text Free/Price Free
        expect text Reduced/PreviousPrice $4.99
        tap LevelUp
        expect text LevelUp/Hint "Not enough hero tokens"
    )");
    // Two cards are added and one is removed, which must leave one card and an empty place in the
    // grid.
    Visit(R"(
        tap CardsTab
        wait 0.3
        expect text Rarity Epic
        tap Ready
        expect object Ready/Tick
        tap Add
        tap Add
        tap Remove
        expect text Grid/Level 1
        expect object Grid/EmptyPlace
        expect text Won 50
    )");
    // Fly takes the purse from 150 to 200. The 160 on the way shows that the sum grows as the
    // pieces arrive and doesn't jump to its end.
    Visit(R"(
        tap CountersTab
        wait 0.3
        expect text Top/Energy 30/30
        expect text Endless ∞
        expect text Rate 120/h
        tap Give
        expect text Purse 150 within 1
        tap Fly
        expect text Purse 160 within 1
        expect text Purse 200 within 1
        tap Raise
        expect text Stat/Next (+17.5%) within 2
        expect text OnlyGoal 200/200
    )");
    // After Block, the taps on Refused and on CardsTab must do nothing: Said keeps its text, and
    // the page stays, or the tap on Allowed would find no target.
    Visit(R"(
        tap TouchTab
        wait 0.3
        tap Spin
        tap Upwards
        expect text Upwards/Header COINS
        tap Ability2
        expect text Explainer/Header ABILITY2
        tap Block
        tap Refused
        tap CardsTab
        expect text Said blocked
        tap Allowed
        expect text Said "marker allowed"
        tap Refused
        expect text Said other
    )");
    // The two results can't be read as texts, so the checks below ask the widgets themselves.
    Visit("tap ShapesTab\nwait 0.3\ntap Grey\ntap Round");
    EXPECT_EQ(The<RndRadial>("HeroGround").Saturation(), 0);
    EXPECT_EQ(The<RadialRect>("CardM").radius, RectRadius::XL);
    Visit(R"(
        tap BarsTab
        wait 0.3
        tap AllKeys
        expect text KeyBar 25/25 within 2
        tap Drain
        tap LevelUp
        expect text LevelBar Lvl.2
        tap HideLine
        tap Keys/Header
        expect object Keys/Words within 1
    )");
    EXPECT_FLOAT_EQ(The<ProgressFilling>("Filling").GetWidthNormalized(), 0.35f);
    // The hidden line has to give up its height as well, or it would leave a gap in the layout.
    EXPECT_LT(The<SmoothAppearenceElement>("Line").Height(), 1);
    Visit("tap LabelsTab\nwait 0.3\ntap Recolour\nwait 1.1\ntap SoundSwitch\nexpect sound Tap");
    EXPECT_TRUE(The<SettingsToggle>("SoundSwitch").isOn);
    EXPECT_EQ(The<Stripe>("RedStripe").Color(), StripeColor::Cyan);
    Visit("tap EffectsTab\nwait 0.3\ntap Again\ntap Pay\ntap Dusk\nexpect object Night");
    Visit(R"(
        tap BasicsTab
        wait 0.3
        expect text Term Claim
        expect text Double Twice
        expect text Thousand/Words "1 of 1000"
        tap Music
        expect object Music/On
    )");
    // Visit records the layout while it is open, and only then does Play close it. The time scale
    // must be 1 again after each, or the layouts that follow would run at the wrong speed. The Tab
    // layout opens the scene GalleryMenu; the other scenes are named after their layouts.
    for (std::string layout : {"Dialog", "Celebration", "Event", "Tab"}) {
        Visit("tap Open" + layout + "\nwait 0.4");
        Play("tap Close\nwait 0.3");
        EXPECT_EQ(Engine::Time().scale, 1) << layout;
        EXPECT_FALSE(Engine::Scenes().Find("Gallery" + (layout == "Tab" ? "Menu" : layout)));
    }

    // A registry of its own is filled with nothing but the kit, so components from other parts of
    // the game aren't asked for.
    Types kit;
    RegisterKit(kit);
    seen.insert("LoadingController");  // belongs to the loading screen, so it isn't in the gallery
    for (auto& [name, known] : kit.Components()) EXPECT_TRUE(seen.contains(name)) << name << " stands on no page";
}

TEST_F(GalleryTest, AWidgetThatGoesInMidMotionLeavesNothingBehind) {
    Play("open GalleryDialog\nwait 0.5");
    auto& canvas = *Engine::Scenes().Find("GalleryDialog")->Roots()[0];
    auto busy = [] { return std::pair(Engine::Tweens().Count(), Engine::Routines().Count()); };
    // Taken once the dialog has settled. Its own tweens and routines are part of this count, so
    // later counts must equal it and not zero.
    const auto atRest = busy();
    for (auto& name : KitTemplates(device->Options().engine.content[0])) {
        auto prefab = LoadAsset<Template>(name);
        Ref<Object> widget = &prefab->Copy(&canvas);
        // Lets the widget live for one frame before it is stirred.
        test->Frames();
        if (widget) Stir(*widget);  // the frame counter destroys itself outside of debug mode
        // Four frames bring the motions under way without letting the longer ones finish, so that
        // the widget really goes in the middle.
        test->Frames(4);
        if (widget) widget->Destroy();
        test->Frames(2);
        EXPECT_EQ(busy(), atRest) << name << " is destroyed, and something of it goes on";
    }
    const auto objects = Engine::World().ObjectCount();
    auto& shelf = Object::Make("Shelf", &canvas);
    // Now the templates stand together under one parent, and are switched off instead of
    // destroyed.
    for (auto& name : KitTemplates(device->Options().engine.content[0])) LoadAsset<Template>(name)->Copy(&shelf);
    test->Frames();
    Stir(shelf);
    test->Frames(4);
    shelf.SetActive(false);
    // Motions that end by themselves get four seconds to do so. What still counts after that would
    // run for as long as the object is hidden.
    test->Seconds(4);
    EXPECT_EQ(busy(), atRest) << "something that is switched off goes on for good";
    shelf.Destroy();
    test->Frames();
    // With the shelf gone, the world must hold as many objects as before it was made.
    EXPECT_EQ(Engine::World().ObjectCount(), objects);
}
