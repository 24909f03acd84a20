/*
 * Checks the values that assets and code share, and the events that reach objects by way of
 * assets. Float variables round what they are given, tell their listeners and read numbers from
 * text; game events go to listeners on active objects, subject to a filter. Smaller tests cover
 * the table of water tiles, the text of an optional number and a value that is fetched once.
 * Assets are written to a folder first, since the engine is started on it.
 */
#include "core/variables/FloatVariable.h"

#include "core/Constants.h"
#include "core/RegisterCore.h"
#include "core/events/GameEvent.h"
#include "core/variables/CachedValue.h"
#include "core/variables/OptionalFloatText.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "support/Folder.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

TEST(FloatVariable, RoundsWhatItIsSetToAndTellsEverySet) {
    using Mode = IFloatVariable::RoundModeType;
    struct {
        Mode mode;
        // Trunk cuts towards zero, so -2.9 becomes -2. Round takes halves to the even neighbour:
        // 0.5 becomes 0, 1.5 becomes 2 and -2.5 becomes -2.
        float set, held;
    } cases[] = {{Mode::None, 0.5f, 0.5f}, {Mode::Trunk, 2.9f, 2},   {Mode::Trunk, -2.9f, -2}, {Mode::Round, 0.5f, 0},
                 {Mode::Round, 1.5f, 2},   {Mode::Round, -1.5f, -2}, {Mode::Round, -2.5f, -2}};
    for (auto& one : cases) {
        RuntimeFloatVariable variable(one.mode, 2.5f);
        // The starting value is kept as given, in the rounding modes too.
        EXPECT_EQ(variable.Value(), 2.5f);
        int told = 0;
        variable.OnUpdate.Subscribe([&] { ++told; });
        variable.SetValue(one.set);
        // The same value again is told again, unlike with a ReactiveProperty.
        variable.SetValue(one.set);
        EXPECT_EQ(variable.Value(), one.held) << one.set;
        EXPECT_EQ(told, 2);
    }
}

TEST(FloatVariable, IsSharedByNameAndReadsTexts) {
    Folder folder;
    folder.Write("Coins.FloatVariable.yaml", "{InitialValue: 7.6, RoundMode: Trunk}");
    TestEngine test{EngineOptions{.content = {folder.path}}};
    RegisterCore(Engine::Types());
    auto coins = LoadAsset<FloatVariable>("Coins");
    // A variable from an asset does round its initial value: 7.6 is cut to 7.
    EXPECT_EQ(coins->Value(), 7);
    // Spaces around the number and the comma between thousands are accepted. InitialValue keeps
    // the fraction, while Value is rounded to 1000.
    coins->SyncValue(" 1,000.5 ");
    EXPECT_EQ(coins->InitialValue, 1000.5f);
    // Loading by the same name gives the same variable, so the change shows here.
    EXPECT_EQ(LoadAsset<FloatVariable>("Coins")->Value(), 1000);
    EXPECT_EQ(FailureOf([&] { coins->SyncValue("abc"); }), "Invalid float value \"abc\" in Coins");
    RuntimeFloatVariable health(IFloatVariable::RoundModeType::None);
    // This variable has no name, so the message ends after the text.
    EXPECT_EQ(FailureOf([&] { health.SyncValue(""); }), "Invalid float value \"\"");
}

namespace {
// Shared by all ears, as the template makes them and the test can't hand them a list of its own.
// It outlives a test and has to be cleared before use.
std::vector<std::string> heard;
struct Ear : Component {
    void Hear(std::string what) { heard.push_back(Owner().name + " " + what); }
    FIELDS(Ear)
    CALLS(Hear)
};
}  // namespace

TEST(GameEvent, ReachesTheListenersWhoseFilterAllowsItsSource) {
    Folder folder;
    folder.Write("Bang.GameEvent.yaml", "{}");
    folder.Write("Below.GameEventFilter.yaml", "{filterType: FromChild}");
    folder.Write("Room.Template.yaml", R"(
Ear: {}
GameEventListener: {Event: Bang, Response: Hear}
children:
  - {name: Inner, Ear: {}, GameEventListener: {Event: Bang, Filter: Below, Response: Hear}}
)");
    TestEngine test{EngineOptions{.content = {folder.path}}};
    RegisterCore(Engine::Types());
    Engine::Types().Add<Ear>();
    auto& room = LoadAsset<Template>("Room")->Copy();
    auto bang = LoadAsset<GameEvent>("Bang");
    heard.clear();
    bang->Once([](const EventData& event) { heard.push_back("once from " + event.source->name); });
    // Inner's filter turns down an event from Room, its parent, but lets through the one that
    // Inner raises itself. Room has no filter and hears both.
    bang->Raise(room, "one");
    bang->Raise(*room.Children()[0], "two");
    room.SetActive(false);
    // Nobody hears this: the room is inactive, and Inner with it.
    bang->Raise(room, "three");
    EXPECT_THAT(heard, ElementsAre("Room one", "once from Room", "Room two", "Inner two"));
}

// The eight neighbours of a tile are bits in a circle, corners on 1, 4, 16 and 64 and sides
// between them. A corner counts just when both sides next to it are set: 1 alone is impossible,
// 131 (128 + 2 + 1) is possible. The table must hold exactly the 47 masks that pass.
TEST(Constants, KnowEveryWaterTile) {
    int tiles = 0;
    for (int mask = 0; mask < 256; ++mask) {
        bool possible = true;
        for (int corner : {1, 4, 16, 64}) {
            // The circle closes here: the side before corner 1 is the last bit, 128.
            int before = corner == 1 ? 128 : corner / 2, after = corner * 2;
            if ((mask & corner) && (!(mask & before) || !(mask & after))) possible = false;
        }
        EXPECT_EQ(Constants::waterSpriteMapping.contains(mask), possible) << mask;
        tiles += possible;
    }
    EXPECT_EQ(tiles, 47);
}

TEST(OptionalFloatVariable, WithoutANumberItsTextIsEmpty) {
    EXPECT_EQ(ToString(OptionalFloatVariable(2.5f)), "2.5");
    EXPECT_EQ(ToString(OptionalFloatVariable(2.5f), "{:.2f}"), "2.50");
    // The format isn't applied when there is no number.
    EXPECT_EQ(ToString(OptionalFloatVariable(), "{:.2f}"), "");
}

TEST(CachedValue, KeepsTheFirstValueReadButNotThePrewarmedOne) {
    int fetched = 0;
    // With true the function is called once right away, but that result is thrown away. The first
    // read fetches 2, which is then kept.
    CachedValue<int> cached([&] { return ++fetched; }, true);
    EXPECT_EQ(cached.Value(), 2);
    EXPECT_EQ(cached.Value(), 2);
}
