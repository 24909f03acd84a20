/*
 * Checks colours, drawing order, text and pictures by drawing small scenes and reading pixels, and
 * checks by itself how a Cache gives up its entries. A drawing test writes the files it needs,
 * calls Start, hangs a function on a Sketch and looks at the result through a Shot. A Sketch
 * reaches for the engine's screen in its constructor and destructor, so it has to be made after
 * Start and go before the engine does.
 */
#include "engine/data/Data.h"
#include "engine/draw/Cache.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Theme.h"
#include "engine/draw/fonts/Font.h"
#include "support/Folder.h"
#include "support/Shot.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

/// Draws what a test defines, and reads the colours of pixels.
struct Sketch : Drawer {
    explicit Sketch(DrawLayer layer = DrawLayer::Interface, float distance = 0) : distance(distance) {
        Engine::Screen().Add(*this, layer);
    }
    ~Sketch() override { Engine::Screen().Remove(*this); }
    void Draw(Batch& batch, DrawLayer) override { draw(batch); }
    float Distance() const override { return distance; }

    // Has to be set before the next frame, since calling an empty std::function throws.
    std::function<void(Batch&)> draw;
    float distance;
};

struct DrawTest : testing::Test {
    // Declared before the engine, so it is destroyed after it and the content folder outlasts its
    // user.
    Folder folder;
    std::unique_ptr<TestEngine> test;
    void Start() { test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}}); }
};

}  // namespace

TEST_F(DrawTest, ColoursAreReadFromNumbersAndFromTheTheme) {
    folder.Write("theme.yaml", "ink: \"#102030\"\nglass: \"#ffffff80\"\nbroken: \"#12\"");
    Start();
    EXPECT_THAT(test->TakeErrors(),
                ElementsAre("theme.yaml:3: broken: \"#12\" is no colour: write \"#rrggbb\" or \"#rrggbbaa\""));
    // Capitals come back as small letters, an alpha is written where one was given, and a name
    // from the theme comes back as its number.
    for (auto [text, written] : {std::pair("#2b1b3d", "#2b1b3d"), {"#2B1B3D40", "#2b1b3d40"}, {"ink", "#102030"}})
        EXPECT_EQ(Write(ReadColour(text)).AsText(), written);
    EXPECT_EQ(Engine::Theme().ink, ReadColour("#102030"));
    EXPECT_EQ(FailureOf([] { ReadColour("inc"); }), "the theme has no colour \"inc\"");
    EXPECT_EQ(FailureOf([] { ReadColour("#12345g"); }), "\"#12345g\" is no colour: write \"#rrggbb\" or \"#rrggbbaa\"");
}

TEST_F(DrawTest, LayersDistanceClipAndTransformDecideWhatIsSeen) {
    Start();
    Colour red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1}, black{0, 0, 0};
    // The nearer circle is added first, so drawing in the order of adding would hide its left half
    // behind the panel, and (90, 50) would be red.
    Sketch over(DrawLayer::Objects, 1), under(DrawLayer::Objects, 2), top(DrawLayer::Labels);
    under.draw = [&](Batch& batch) { batch.Panel({{0, 0}, {100, 100}}, 0, red); };
    over.draw = [&](Batch& batch) { batch.Circle({100, 50}, 20, green); };
    top.draw = [&](Batch& batch) {
        batch.SetClip(Rect{{200, 200}, {10, 50}});
        batch.SetTransform({2, 0, 0, -2, 200, 300});  // scales by 2, and makes the y axis point up
        // The corner (50, 50) lands at (300, 200), so the panel would fill 200 to 300 both ways.
        // The clip leaves x from 200 to 210 and y from 200 to 250.
        batch.Panel({{0, 0}, {50, 50}}, 0, blue);
        batch.SetTransform({1, 0, 0, 1, 0, 0});
        batch.SetClip({});
    };
    Shot seen;
    EXPECT_EQ(seen.At({50, 50}), red);
    EXPECT_EQ(seen.At({90, 50}), green);
    EXPECT_EQ(seen.At({110, 50}), green);
    EXPECT_EQ(seen.At({205, 240}), blue);
    EXPECT_EQ(seen.At({215, 240}), black);
    EXPECT_EQ(seen.At({205, 260}), black);
}

TEST_F(DrawTest, ATextCoversWhatItMeasures) {
    Start();
    auto& font = Engine::Font();
    Sketch sketch;
    // Digits are drawn from a sheet, to which the last text adds two.
    for (std::string run : {"Meadow Gate", "1 284", "57 284"}) {
        sketch.draw = [&](Batch& batch) { font.Draw(batch, run, {100, 100}, {.size = 40}); };
        auto size = font.Measure(run, 40);
        Shot seen;
        // The limits start the wrong way round, so the first bright pixel sets both, and a text
        // that draws nothing fails the checks.
        int left = 420, right = 0;
        for (int y = 100; y < 100 + int(size.y); ++y)
            for (int x = 0; x < 420; ++x)
                if (seen.At({x, y}).r > 0.5f) left = std::min(left, x), right = std::max(right, x);
        EXPECT_NEAR(left, 100, 5) << run;
        EXPECT_NEAR(right, 100 + size.x, 5) << run;
    }
    auto half = font.Measure("Meadow Gate", 20), whole = font.Measure("Meadow Gate", 40);
    EXPECT_NEAR(half.x * 2, whole.x, 0.01);
}

TEST_F(DrawTest, TheLastUsedStayWithinTheLimit) {
    Cache<int, std::string> cache(10);
    // Three entries of weight 3 fit into 10, so 0 and 1 have gone by the end.
    for (int i = 0; i < 5; ++i) cache.Add(i, std::to_string(i), 3);
    EXPECT_EQ(cache.Weight(), 9u);
    EXPECT_TRUE(cache.Find(2));
    // Finding 2 has made it newer than 3. The new weight would bring the sum to 13, so 3 goes and
    // 10 remain.
    cache.Add(5, "5", 4);
    EXPECT_TRUE(cache.Find(2));
    EXPECT_FALSE(cache.Find(3));
    // An entry heavier than the limit is still kept, but alone.
    cache.Add(6, "too large for all", 100);
    EXPECT_EQ(cache.Count(), 1u);
    EXPECT_TRUE(cache.Find(6));

    Start();
    auto& font = Engine::Font();
    Sketch sketch;
    sketch.draw = [&](Batch& batch) {
        for (int i = 0; i < 400; ++i)
            font.Draw(batch, "a long enough label, number " + std::to_string(i), {0, 0}, {.size = 60});
    };
    Engine::Screen().DrawFrame();
    EXPECT_LE(font.LabelBytes(), 16u << 20);
}

TEST(Cache, SettlesToItsComfortButKeepsWhatTheFrameShows) {
    Cache<int, int> cache(10);
    for (int i = 0; i < 6; ++i) cache.Add(i, i);
    cache.Settle(2);
    // Nothing goes yet, as the six were added since the cache was made. Before the second Settle
    // only 0 is used, so it stays along with 5, the newest of the others.
    EXPECT_EQ(cache.Count(), 6u);
    cache.Find(0);
    cache.Settle(2);
    EXPECT_EQ(cache.Count(), 2u);
    EXPECT_TRUE(cache.Find(0) && cache.Find(5));
}

TEST(Cache, ForgetsWhatTheLastScenesHaveNotUsed) {
    Cache<int, int> cache(10);
    for (int i = 0; i < 5; ++i) cache.Add(i, i);
    // The end is left out: 2 and 3 go, while 4 stays and is found in the rounds below.
    cache.Remove(2, 4);
    cache.Age();
    EXPECT_EQ(cache.Count(), 3u);
    for (int scenes = 0; scenes < 10; ++scenes) {
        EXPECT_TRUE(cache.Find(4));
        cache.Age();
    }
    EXPECT_EQ(cache.Weight(), 1u);
}

TEST_F(DrawTest, ALargeTriangleFindsItsPlaceOnALargePicture) {
    Start();
    auto halfWhite = Picture::Paint({1000, 1000}, {0, 0, 0}, [](Batch& batch) {
        batch.Triangles(nullptr, {{1000, 0}, {1000, 1000}, {0, 1000}}, {{}, {}, {}}, {0, 1, 2});
    });
    Sketch sketch;
    sketch.draw = [&](Batch& batch) {
        // The point (200, 400) lies a sixth of the way along both edges, so it reads the picture
        // at about (0.87, 0.87), well inside the white half.
        batch.Triangles(halfWhite, {{0, 0}, {1200, 0}, {0, 2400}}, {{0.9f, 0.9f}, {0.7f, 0.9f}, {0.9f, 0.7f}},
                        {0, 1, 2});
    };
    EXPECT_EQ(Shot().At({200, 400}), (Colour{1, 1, 1}));
}
