/*
 * Checks the context that owns the object pools, temporary objects and delayed actions. The
 * fixture writes a small template, a pool preset and an empty scene to a folder, starts an engine
 * on it and loads the template that the pools copy. The tests then take and release copies, break
 * some of them on purpose, change the scene and dispose the context.
 */
#include "core/pools/SOContext.h"

#include "core/RegisterCore.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "support/Folder.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

struct Spark : Component, IActivatable {
    static inline int failures;
    void Activate() override {
        // Each throw uses up one failure, so a value of 2 breaks the next two activations,
        // whichever copies they belong to.
        if (failures > 0 && failures--) throw Error("broken");
    }
    FIELDS(Spark)
};

struct SOContextTest : testing::Test {
    Folder folder;
    std::unique_ptr<TestEngine> test;
    std::shared_ptr<Template> spark;
    SOContextTest() {
        folder.Write("Spark.Template.yaml", "{at: [1, 2, 3], Spark: {}}");
        folder.Write("Sparks.PoolPreset.yaml", "{objects: [Spark], minPoolSize: 3}");
        folder.Write("Empty.Scene.yaml", "[]");
        test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}});
        RegisterCore(Engine::Types());
        // The template has a Spark in it, so the type is registered before the template is loaded.
        Engine::Types().Add<Spark>();
        spark = LoadAsset<Template>("Spark");
        // The counter is static and outlives a test, so it starts from zero here.
        Spark::failures = 0;
    }
};

}  // namespace

TEST_F(SOContextTest, PoolsGiveBackWhatRestedLongest) {
    auto& context = SOContext::Make();
    EXPECT_EQ(context.Owner().name, "[SOContext]");
    // The pool starts empty, and the three takes below make its three copies.
    auto& pool = context.GetPool(spark, 0);
    auto& place = Object::Make("place");
    std::vector<PoolItem*> taken;
    for (int i = 0; i < 3; ++i) taken.push_back(&pool.Take(&place));
    EXPECT_EQ(pool.Length(), 3);
    EXPECT_EQ(pool.Available(), 0);
    EXPECT_EQ(taken[0]->Owner().Local().position, glm::vec3(1, 2, 3));
    // Moved away to show that the next Take puts the copy back at the template's place.
    taken[0]->Owner().SetPosition({9, 9, 9});
    for (auto* item : taken) item->Release();
    // A second release must not enter the item twice, or Available would be 4.
    taken[1]->Release();
    EXPECT_EQ(pool.Available(), 3);
    EXPECT_FALSE(taken[0]->Owner().IsActive());
    // Items come back in the order they were released, the first one first.
    for (auto* item : taken) EXPECT_EQ(&pool.Take(&place), item);
    EXPECT_EQ(taken[0]->Owner().Local().position, glm::vec3(1, 2, 3));
    // A destroyed copy leaves the pool by itself, even while it is taken.
    taken[1]->Owner().Destroy();
    EXPECT_EQ(pool.Length(), 2);
}

TEST_F(SOContextTest, APoolSkipsOneBrokenCopy) {
    auto& pool = SOContext::Make().GetPool(spark, 3);
    // The first of three copies fails to activate, is dropped and logged, and Take goes on to the
    // next; two remain.
    Spark::failures = 1;
    EXPECT_TRUE(pool.Take().Owner().IsActive());
    EXPECT_EQ(pool.Length(), 2);
    EXPECT_THAT(test->TakeErrors(), ElementsAre("Pool items broken: broken"));
    Spark::failures = 2;
    // Two failures in a row are too many: Take gives up and throws the error of the copy.
    EXPECT_EQ(FailureOf([&] { pool.Take(); }), "broken");
    test->TakeErrors();
}

TEST_F(SOContextTest, TidiesUpWhenTheSceneChanges) {
    auto& context = SOContext::Make();
    auto preset = LoadAsset<PoolPreset>("Sparks");
    // The null entry is skipped and the repeated preset adds nothing: the pool has the three
    // copies of minPoolSize, and asking for 10 afterwards doesn't make it grow.
    context.InitPoolPresets({preset, nullptr, preset});
    auto& pool = context.GetPool(spark, 10);
    EXPECT_EQ(pool.Length(), 3);
    // One copy is taken into an object of the scene and one without a parent; both must be back
    // once the scene has changed.
    pool.Take(&Object::Make("lost with its scene"));
    pool.Take();
    context.CreateTempGameObject("for a while");
    Engine::Scenes().LoadNow("Empty");
    EXPECT_EQ(pool.Available(), pool.Length());
    EXPECT_FALSE(context.Owner().FindChild("for a while"));
}

TEST_F(SOContextTest, RunsDelayedActionsUntilItIsDisposed) {
    auto& context = SOContext::Make();
    std::vector<std::string> done;
    context.ExecuteAfter(0.5f, [&] { done.push_back("later"); });
    context.ExecuteAfter(0, [&] { done.push_back("this frame"); });
    test->Frames();
    EXPECT_THAT(done, ElementsAre("this frame"));
    context.Dispose();
    // One second is well past the half second of the first action, so it was dropped and not just
    // late.
    test->Seconds(1);
    EXPECT_EQ(done.size(), 1u);
}
