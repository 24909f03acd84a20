/*
 * Tests how objects and their components behave in a running engine: the order of callbacks,
 * destruction, copying, parenting and notices of movement, and at the end the conversion between
 * angles and rotations. Listener components write into one shared list, which Heard() empties as
 * it reads, so a check sees just what came since the last one. Start and frame callbacks come only
 * when a test runs frames by hand.
 */
#include "engine/world/Object.h"

#include "engine/world/World.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

std::vector<std::string> heard;

/// Records each callback that it gets.
struct Listener : Component {
    void Note(const char* what) { heard.push_back(Owner().name + " " + what); }
    void OnCreate() override { Note("create"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnFrame() override { Note("frame"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
};

std::vector<std::string> Heard() {
    return std::exchange(heard, {});
}

// Holds references singly and in a list beside a plain number, to show which values a copy
// redirects and which it takes over as they are.
struct Friend : Component {
    Ref<Listener> listener;
    Ref<Object> child;
    std::vector<Ref<Object>> all;
    int number = 0;
    FIELDS(Friend, listener, child, all, number)
};

}  // namespace

TEST(Object, CallbacksComeOnceAndInOrder) {
    TestEngine test;
    auto& parent = Object::Make("parent");
    // Under a parent that is off even create is held back. It comes later in tree order, parent
    // first, although the child got its component first.
    parent.SetActive(false);
    auto& child = Object::Make("child", &parent);
    child.Add<Listener>();
    parent.Add<Listener>();
    EXPECT_THAT(Heard(), ElementsAre());
    parent.SetActive(true);
    EXPECT_THAT(Heard(), ElementsAre("parent create", "parent enable", "child create", "child enable"));
    test.Frames();
    EXPECT_THAT(Heard(), ElementsAre("parent start", "child start", "parent frame", "child frame"));
    // Off and on again brings disable and enable, but no second create or start.
    child.SetActive(false);
    child.SetActive(true);
    test.Frames();
    EXPECT_THAT(Heard(), ElementsAre("child disable", "child enable", "parent frame", "child frame"));

    // Destruction goes from the child up to the parent, and the reference is empty at once, before
    // another frame runs.
    Ref<Object> known = &child;
    parent.Destroy();
    EXPECT_THAT(Heard(), ElementsAre("child disable", "child destroy", "parent disable", "parent destroy"));
    EXPECT_FALSE(known);
    test.Frames();
    EXPECT_THAT(Heard(), ElementsAre());
}

TEST(Object, MayDestroyItselfInItsOwnCallback) {
    struct Suicidal : Component {
        std::string after;
        void OnFrame() override {
            Owner().Destroy();
            // The memory of a destroyed component stays valid until the end of the frame.
            after = std::string(100, 'x');
        }
    };
    TestEngine test;
    auto count = Engine::World().ObjectCount();
    Object::Make("one").Add<Suicidal>();
    test.Frames();
    EXPECT_EQ(Engine::World().ObjectCount(), count);
}

TEST(Object, CopiesPointIntoTheirOwnTree) {
    TestEngine test;
    auto& outside = Object::Make("outside");
    auto& source = Object::Make("source");
    auto& child = Object::Make("child", &source);
    auto& listener = child.Add<Listener>();
    auto& holder = source.Add<Friend>();
    holder.number = 5;
    holder.listener = &listener;
    // child and source lie in the copied tree, so the copy must point to their twins; outside
    // doesn't, so it must stay the same object.
    holder.all = {&child, &outside, &source};

    auto& copy = source.Copy();
    auto* twin = copy.Find<Friend>();
    EXPECT_EQ(twin->number, 5);
    EXPECT_EQ(&twin->listener->Owner(), copy.FindChild("child"));
    EXPECT_THAT(twin->all, ElementsAre(copy.FindChild("child"), &outside, &copy));
}

TEST(Object, KeepsItsPlaceInTheWorldOrInItsParent) {
    TestEngine test;
    auto& parent = Object::Make("parent");
    // From the parent's place the child is (0, 0, 4) away. Turned back by 90 degrees that is (-4,
    // 0, 0), and divided by the scale of 2 it is (-2, 0, 0).
    parent.SetLocal({{1, 0, 0}, FromAngles({0, 90, 0}), glm::vec3(2)});
    auto& child = Object::Make("child");
    child.SetPosition({1, 0, 4});
    child.SetParent(&parent);
    EXPECT_LT(glm::distance(child.Position(), {1, 0, 4}), 1e-5);
    EXPECT_LT(glm::distance(child.Local().position, {-2, 0, 0}), 1e-5);
    child.SetParent(nullptr, Object::Keep::Local);
    EXPECT_LT(glm::distance(child.Position(), {-2, 0, 0}), 1e-5);
}

TEST(Object, TellsWhoeverWantsToKnowThatItMoved) {
    struct Follower : Component {
        std::vector<glm::vec3> places;
        void OnMove() override { places.push_back(Owner().Position()); }
    };
    TestEngine test;
    auto& parent = Object::Make("parent");
    auto& follower = Object::Make("child").Add<Follower>();
    // Not attached yet, so the follower hears nothing. Attaching with Keep::Local then takes it
    // from the origin to (1, 0, 0).
    parent.SetPosition({1, 0, 0});
    follower.Owner().SetParent(&parent, Object::Keep::Local);
    parent.SetLocalPosition({2, 0, 0});
    follower.Owner().SetActive(false);
    parent.SetPosition({3, 0, 0});
    EXPECT_THAT(follower.places, ElementsAre(glm::vec3(1, 0, 0), glm::vec3(2, 0, 0)));
}

TEST(Placement, AnglesTurnYawOutermost) {
    EXPECT_LT(glm::distance(FromAngles({0, 90, 0}) * glm::vec3(0, 0, 1), glm::vec3(1, 0, 0)), 1e-5);
    // The angles are compared number by number, so ToAngles must give 350 here and not -10, though
    // both are the same turn.
    for (glm::vec3 angles : {glm::vec3(10, 200, 30), {350, 20, 315}, {0, 0, 90}, {80, 300, 200}})
        EXPECT_LT(glm::distance(ToAngles(FromAngles(angles)), angles), 0.01);
    EXPECT_LT(glm::distance(LookAlong({0, 0, 5}, {0, 0, 1}) * glm::vec3(0, 0, 1), glm::vec3(0, 0, 1)), 1e-5);
    EXPECT_LT(glm::distance(LookAlong({-1e-6f, 9, 0}) * glm::vec3(0, 0, 1), glm::vec3(0, 1, 0)), 1e-5)
        << "almost upright";
}
