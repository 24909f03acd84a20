/*
 * Checks the arena's view from the places of points on the screen up to a whole scene, along with
 * the models, puppets, shapes and particles shown in it. Most tests write model files into a
 * folder, start an engine with a camera, place models with Show and read pixels from a Shot.
 * Loading a faulty model doesn't end a test: its problems are collected until TakeErrors hands
 * them over. The tests of Solid and Block ask the shapes directly and need no engine.
 */
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/BoxView.h"
#include "engine/draw/models/Block.h"
#include "engine/draw/models/ModelView.h"
#include "engine/draw/models/Solid.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/draw/puppet/PuppetPainter.h"
#include "engine/world/Object.h"
#include "engine/world/Scenes.h"
#include "support/Shot.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

const char* const ball = "{main: \"#ff0000\", shadow: 0, parts: [{from: [0, 0.5, 0], radius: 0.5, finish: Flat}]}";

struct ArenaTest : testing::Test {
    Folder folder;
    std::unique_ptr<TestEngine> test;
    // Belongs to the camera object, so it is null before Start and must not be used once the
    // engine has gone.
    ArenaView* view = nullptr;

    void Start() {
        test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}});
        auto& camera = Object::Make("camera");
        camera.SetPosition({0, 20, -16});  // now the point 0, 0, 4 is in the centre of the picture
        view = &camera.Add<ArenaView>();
        test->Frames(2);
    }
    // The result belongs to its object in the world; tests move, flash or hide the model through
    // this reference.
    ModelView& Show(const std::string& model, glm::vec3 at, Colour colour) {
        auto& shown = Object::Make(model).Add<ModelView>();
        shown.Owner().SetPosition(at);
        shown.model = LoadAsset<Model>(model);
        shown.colour = colour;
        return shown;
    }
};

// Measured in fractions of the screen where ToScreen is tested, so 0.03 is three hundredths of its
// width or height.
MATCHER_P(Near, point, "") {
    return glm::distance(arg, point) < 0.03f;
}

}  // namespace

TEST_F(ArenaTest, PlacesAreFoundOnTheScreen) {
    Start();
    EXPECT_THAT(view->ToScreen({0, 0, 4}), Near(glm::vec2(0.5f)));
    // Screen heights run from 0 at the bottom to 1 at the top. From the centre at depth 4, another
    // 12 / slant along the ground reaches the upper edge.
    EXPECT_THAT(view->ToScreen({0, 0, 4 + 12 / slant}), Near(glm::vec2(0.5f, 1)));
    view->size = 6;
    // The camera looks down at 45 degrees, so a point 3 high at depth 1 appears where the ground
    // at depth 4 does. With a size of 6, the upper edge is then 6 / slant away.
    EXPECT_THAT(view->ToScreen({0, 3, 1 + 6 / slant}), Near(glm::vec2(0.5f, 1)));
    view->shake = {0, 1};
    EXPECT_GT(view->ToScreen({0, 0, 4}).y, 0.5f);
}

TEST_F(ArenaTest, TheNearerOneCoversTheFartherOne) {
    folder.Write("Ball.Model.yaml", ball);
    Start();
    Colour blue{0, 0, 1}, green{0, 1, 0};
    auto& front = Show("Ball", {0, 0, 3.9f}, blue);
    Show("Ball", {0, 0, 4.2f}, green);
    // Takes a new shot at each call, so it shows a change made just before.
    auto middle = [&] { return Shot().At(view->ToPixels({0, 0.5f, 4})); };
    test->Frames();
    EXPECT_EQ(middle(), blue);
    // The camera stands at a negative z, so a smaller z is nearer: moving from 3.9 to 4.3 puts the
    // blue ball behind the green one at 4.2.
    front.Owner().SetPosition({0, 0, 4.3f});
    EXPECT_EQ(middle(), green);
    front.Owner().SetPosition({0, 0, 3.9f});
    // Blue and green have no red in them, so the red in the middle can only come from the flash.
    front.flash = 1;
    EXPECT_GT(middle().r, 0.6f);
    front.Owner().SetActive(false);
    EXPECT_EQ(middle(), green);

    auto& box = Object::Make("box").Add<BoxView>();
    box.size = {2, 1, 1};
    box.Owner().SetPosition({0, 0, 3});
    EXPECT_NE(middle(), green);
}

TEST_F(ArenaTest, AFramePaintsAFewNewPicturesAndAScreenshotAll) {
    folder.Write("Ball.Model.yaml", ball);
    Start();
    std::vector<Object*> fighters;
    // Ten different colours keep the balls from sharing one picture.
    for (int i = 0; i < 10; ++i) fighters.push_back(&Show("Ball", {i - 5, 0, 4}, {1, float(i) / 10, 0}).Owner());
    auto& sprites = Engine::Sprites();
    Engine::Screen().DrawFrame();
    // Counts on the first frame having painted all ten, so a tenth of the bytes is the size of one
    // picture.
    auto each = sprites.Bytes() / 10;
    // Counts the pictures beyond the first ten, which are still stored: the bytes of 14 pictures
    // give 4. This works because a turned ball needs a picture of the same size.
    auto painted = [&] { return sprites.Bytes() / each - 10; };
    for (auto* fighter : fighters) fighter->SetRotation(FromAngles({0, 90, 0}));
    Engine::Screen().DrawFrame();
    EXPECT_EQ(painted(), 4u);
    // A shot can't leave old pictures in place, so it paints the remaining six and brings the
    // count from 4 to 10.
    Shot();
    EXPECT_EQ(painted(), 10u);
}

TEST_F(ArenaTest, ModelsMirrorTheirLeftAndNameWhatIsWrong) {
    folder.Write("Odd.Model.yaml", R"(
joints: {leftArm: [-1, 1, 0], body: [0, 1, 0]}
hold: {leftArm: body, tail: body}
parts:
  - {on: leftArm, from: [-1, 0, 0], mirrored: true}
  - {on: leg}
)");
    Start();
    auto model = LoadAsset<Model>("Odd");
    // The file names only the left arm. Its twin gets the other sign of x, and the same holds for
    // what carries it and for the mirrored part.
    EXPECT_EQ(*model->joints.Find("rightArm"), glm::vec3(1, 1, 0));
    EXPECT_EQ(*model->hold.Find("rightArm"), "body");
    // Two parts are written and the mirrored twin is added at the end, at index 2. The part on the
    // unknown joint is reported but stays in the list.
    ASSERT_EQ(model->parts.size(), 3u);
    EXPECT_EQ(model->parts[2].on, "rightArm");
    EXPECT_EQ(model->parts[2].from.x, 1);
    EXPECT_THAT(test->TakeErrors(), ElementsAre("Odd.Model.yaml: a part lies on \"leg\", which is no joint",
                                                "Odd.Model.yaml: body can't hold tail: one of them is no joint"));
}

TEST_F(ArenaTest, AModelLikeAnotherSaysOnlyWhatSetsItApart) {
    folder.Write("Odd.Model.yaml", R"(
height: 2
joints: {leftArm: [-1, 1, 0]}
parts: [{on: leftArm, from: [-1, 0, 0], mirrored: true}]
)");
    folder.Write("Odder.Model.yaml", "{like: Odd, height: 3}");
    folder.Write("Lost.Model.yaml", "{like: Nobody}");
    Start();
    auto model = LoadAsset<Model>("Odder");
    EXPECT_EQ(model->height, 3);
    EXPECT_TRUE(model->joints.contains("rightArm"));
    // One part and its twin. Mirroring again what was taken over from Odd would give more.
    EXPECT_EQ(model->parts.size(), 2u) << "mirrored only once";
    LoadAsset<Model>("Lost");
    EXPECT_THAT(test->TakeErrors(), ElementsAre("Lost.Model.yaml: there is no Model \"Nobody\""));
}

TEST_F(ArenaTest, APuppetTurnsBendsAndChangesItsFace) {
    // The drawing has 50 units to one of the model, with y pointing down. The joint at 0.8, 1 is
    // therefore the point (40, -50), the inner end of the arm. The face is wider than the body,
    // which shows whether a printed piece is cut off at the body's edge.
    folder.Write("DollPuppet.svg", R"(<svg viewBox="-100 -100 200 100">
<g id="arm"><rect x="40" y="-60" width="50" height="20" fill="#ff0"/></g>
<g id="body" data-box="-41 -101 82 102"><rect x="-40" y="-100" width="80" height="100" fill="#00f"/></g>
<g id="face"><rect x="-100" y="-90" width="200" height="20" fill="#0f0"/></g>
<g id="roar"><rect x="-20" y="-90" width="40" height="20" fill="#f00"/></g></svg>)");
    folder.Write("Doll.Model.yaml", R"(
main: "#0000ff"
drawing: DollPuppet
handed: true
joints: {rightArm: [0.8, 1, 0]}
pieces:
  - {group: arm, on: rightArm, from: [0.8, 1, 0], to: [1.8, 1, 0]}
  - {group: body}
  - {group: face, side: Front, printed: true, without: fury}
  - {group: roar, side: Front, printed: true, with: fury}
  - {group: tail}
)");
    Start();
    auto model = LoadAsset<Model>("Doll");
    EXPECT_THAT(test->TakeErrors(), ElementsAre("Doll.Model.yaml: its drawing has no group \"tail\""));
    // "fury" is no joint here: scaling it up swaps the face for the roar. The turned arm swings
    // around (40, -50) and then covers x from 30 to 50 and y from -100 to -50, where (45, -85)
    // lies.
    const Pose angry{{{"fury", {.scale = glm::vec3(2)}}, {"rightArm", {.turn = {0, 0, 90}}}}}, &calm = Pose::AtRest();
    const std::uint32_t none = 0, white = 0xffffffff, blue = 0xff0000ff, green = 0xff00ff00, red = 0xffff0000,
                        yellow = 0xffffff00;
    struct Case {
        const char* what;
        float heading;
        const Pose& pose;
        glm::vec2 point;
        std::uint32_t seen;
        // The same blue as the main colour of the model file and the fill of the body. A stance
        // with another main colour recolours the body but leaves the yellow arm alone.
        Colour main{0, 0, 1};
        bool hasRim = false;
    };
    for (auto& one :
         {Case{"its face", 180, calm, {0, -80}, green},
          Case{"the face ends with the body", 180, calm, {-70, -80}, none},
          Case{"no face from behind", 0, calm, {0, -80}, blue}, Case{"another face", 180, angry, {0, -80}, red},
          Case{"its arm", 180, calm, {70, -50}, yellow}, Case{"the arm is raised", 180, angry, {45, -85}, yellow},
          Case{"the arm leads to the left", -30, calm, {-65, -40}, yellow},
          Case{"another main colour", 180, calm, {0, -20}, red, {1, 0, 0}},
          Case{"that leaves the others", 180, calm, {70, -50}, yellow, {1, 0, 0}},
          Case{"nothing around its outline", 180, calm, {-43, -20}, none},
          Case{"a rim around its outline", 180, calm, {-43, -20}, white, {0, 0, 1}, true}}) {
        Stance stance{.pose = &one.pose, .turn = {0, one.heading, 0}, .main = one.main, .hasRim = one.hasRim};
        auto sprite = PuppetPainter(*model, stance, 50, 2).Paint();
        // The sprite covers just the area around the figure, so the point is first moved by the
        // corner of that area. The point (-43, -20) lies 3 units outside the body, where only a
        // rim can be.
        glm::ivec2 at = one.point - sprite.around.at, size = sprite.around.size;
        auto dot = at.x < 0 || at.y < 0 ? none : sprite.picture->Read().at(std::size_t(at.y * size.x + at.x));
        // A dot without alpha counts as empty, whatever its other bytes hold.
        EXPECT_EQ(dot >> 24 ? dot : none, one.seen) << one.what;
    }
}

TEST(SolidTest, IsSeenWhereItIsNearest) {
    struct Case {
        const char* what;
        Solid solid;
        glm::vec2 point;
        float depth;
    };
    // Depth grows towards the eye. The ball of radius 5 has sqrt(25 - 9) = 4 at x = 3, and the
    // capsule that points at the eye adds this to its end at 20, which gives 24. On the leaning
    // one the axis is at 10, and its slope of 45 degrees stretches the radius by sqrt(2).
    for (auto& [what, solid, point, depth] :
         {Case{"a ball", Solid({0, 0, 0}, 5, {0, 0, 0}, 5), {3, 0}, 4},
          Case{"a lying capsule", Solid({-10, 0, 0}, 5, {10, 0, 0}, 5), {2, 4}, 3},
          Case{"a capsule that points at the eye", Solid({0, 0, 0}, 5, {0, 0, 20}, 5), {0, 3}, 24},
          Case{"a cone with its tip to the eye", Solid({0, 0, 0}, 10, {0, 0, 20}, 1), {0, 0}, 21},
          Case{"a capsule that leans to the eye",
               Solid({0, 0, 0}, 5, {20, 0, 20}, 5),
               {10, 0},
               10 + 5 * std::sqrt(2.f)}})
        EXPECT_NEAR(solid.At(point).depth, depth, 0.02f) << what;
}

TEST(BlockTest, ShowsTheFaceThatTurnsToTheEye) {
    float half = std::sqrt(0.5f) * 10;  // for a cube with edges of 20 units, one of which faces the camera
    // The three vectors are half edges of length 10. Turned by 45 degrees, the cube reaches 2 *
    // half, about 14.14, to each side.
    Block cube({0, 0, 0}, {{half, 0, half}, {0, 10, 0}, {-half, 0, half}});
    EXPECT_NEAR(cube.Distance({0, 12}), 2, 0.01f);
    // Negative inside the outline: 13 - 14.14 is about -1.14.
    EXPECT_NEAR(cube.Distance({13, 0}), 13 - 2 * half, 0.01f);
    // The front edge is 14.14 deep, and both faces lose one unit of depth for each unit to the
    // side, which leaves about 9.14 here.
    EXPECT_NEAR(cube.At({5, 0}).depth, 2 * half - 5, 0.01f);
    EXPECT_GT(cube.At({5, 0}).normal.x, 0.7f);
    EXPECT_LT(cube.At({-5, 0}).normal.x, -0.7f);
}

TEST_F(ArenaTest, ParticlesFlyForTheirTime) {
    Start();
    auto& particles = Object::Make("sparks").Add<ParticleView>();
    particles.duration = 0.5f;
    particles.burst = 10;
    particles.life = {0.2f, 0.7f};
    particles.Play();
    // The duration of 0.5 seconds is still running. After 1.0 seconds in all, both it and the
    // longest life of 0.7 are over.
    test->Seconds(0.4);
    EXPECT_TRUE(particles.IsPlaying());
    test->Seconds(0.6);
    EXPECT_FALSE(particles.IsPlaying());
    particles.loop = true;
    particles.Play();
    test->Seconds(2);
    EXPECT_TRUE(particles.IsPlaying());
    // Stopping lets the particles in the air finish, so the view still counts as playing; with
    // true they vanish at once.
    particles.Stop();
    EXPECT_TRUE(particles.IsPlaying());
    particles.Stop(true);
    EXPECT_FALSE(particles.IsPlaying());
}

/// The scene ShowRoom contains everything that can be drawn, from the content of the game and of the tests.
TEST(ShowRoomTest, IsDrawnWithoutALoggedProblem) {
    // The paths are relative, so the test has to run from the folder that holds both.
    TestEngine test({.content = {"content", "tests/content"}});
    Engine::Scenes().LoadNow("ShowRoom");
    test.Frames(10);
    auto* hero = Engine::Scenes().FindFirst<ModelView>();
    ASSERT_EQ(hero->Owner().name, "Hero");
    Shot shot;
    auto place = hero->Owner().Position();
    // The first point lies 0.7 units below the top of the hero, and the second is a fixed pixel.
    // Only colour channels are compared, so light and shade may vary.
    glm::vec2 head = ArenaView::Current()->ToPixels(hero->Top() - glm::vec3(0, 0.7f, 0)), grass(210, 890);
    EXPECT_GT(shot.At(grass).g, shot.At(grass).b) << "the meadow is green";
    EXPECT_GT(shot.At(head).b, shot.At(head).r) << "the cap is blue, at " << place.x;
}
