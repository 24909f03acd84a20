/*
 * Checks that hiding a scene freezes the waits of its routines, and that bringing it back leaves
 * off what was off before or was switched off meanwhile.
 */
#include "engine/world/HiddenScene.h"
#include "engine/world/Scenes.h"
#include "support/TestEngine.h"

TEST(HiddenScene, RoutinesWaitWithTheirTimeAndWhatWasOffStaysOff) {
    struct Sleeper : Component {
        void OnStart() override { Run(Sleep()); }
        Routine Sleep() {
            co_await Seconds(1);
            isAwake = true;
        }
        bool isAwake = false;
    };
    TestEngine test;
    auto &root = Object::Make("Root"), &off = Object::Make("Off"), &child = Object::Make("Child", &root);
    auto &sleeper = root.Add<Sleeper>(), &switchedOff = child.Add<Sleeper>();
    off.SetActive(false);
    test.Seconds(0.5);

    HiddenScene::Put(*root.InScene());
    child.SetActive(false);
    test.Seconds(3);
    EXPECT_FALSE(root.IsActive());
    HiddenScene::BringBack();
    EXPECT_FALSE(off.IsActive());
    // 0.5 s before hiding and 0.4 s now make 0.9 of the 1 s wait, so the 3 hidden seconds didn't
    // count.
    test.Seconds(0.4);
    EXPECT_FALSE(sleeper.isAwake);
    test.Seconds(0.2);
    EXPECT_TRUE(sleeper.isAwake);
    EXPECT_FALSE(switchedOff.isAwake);
}
