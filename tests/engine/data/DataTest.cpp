/*
 * Reads small made-up records from JSON and YAML text and writes them back, to pin down both the
 * values and the wording of problems. Text becomes a Value in ParseJson or ParseYaml, ReadAs fills
 * a record from it, and Write and WriteJson lead back to text. A Reading passed to ReadAs decides
 * how missing, unknown and doubled members are treated and who is told. Failures that end a call
 * are caught as text by FailureOf.
 */
#include "engine/data/Data.h"

#include "engine/data/Document.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Green is 5 although it stands second, so writing its position instead of its value would fail
// the test that expects 5.
enum class Paint { Red, Green = 5 };
NAMES(Paint, Red, Green)

struct Piece {
    int count = 3;
    std::optional<float> weight;
    FIELDS(Piece, count, weight)
    bool operator==(const Piece&) const = default;
};

struct Bag {
    std::string name = "bag";
    FIELDS(Bag, name)
};

struct Chest : Bag {
    std::uint8_t small = 0;
    std::int64_t time = 0;
    Paint colour = Paint::Red;
    std::vector<Piece> pieces;
    OrderedMap<int, Piece> byNumber;
    OrderedMap<Paint, int> byColour;
    std::unique_ptr<Piece> spare;
    // Not in the field list below, so it is absent from the written text; Open, called by name,
    // raises it.
    int opened = 0;
    void Open(int times) { opened += times; }
    FIELDS_WITH_BASE(Chest, Bag, small, time, colour, pieces, byNumber, byColour, spare)
    CALLS(Open)
};

}  // namespace

TEST(Data, WritesWhatItReads) {
    // Members stand in the order of the field lists, the base's name first. 200 needs an unsigned
    // byte and the time more than 32 bits. Key 7 comes before 2, so a map that sorted its keys
    // would fail.
    const std::string text =
        R"({"name":"gold","small":200,"time":1700000000000,"colour":"Green",)"
        R"("pieces":[{"count":1,"weight":35.0},{"count":2,"weight":null}],)"
        R"("byNumber":[{"Key":7,"Value":{"count":3,"weight":0.1}},{"Key":2,"Value":{"count":4,"weight":null}}],)"
        R"("byColour":{"Green":1,"Red":2},"spare":{"count":9,"weight":null}})";
    auto chest = ReadAs<Chest>(ParseJson(text, "chest"));
    EXPECT_EQ(chest.byNumber.begin()->first, 7);
    EXPECT_EQ(WriteJson(Write(chest)), text);
    EXPECT_THAT(WriteJson(Write(chest, {.enumsAsNumbers = true})), HasSubstr(R"("colour":5)"));
    EXPECT_EQ(WriteJson(Write(Chest().byNumber)), "{}");
}

TEST(Data, MissingMembersKeepTheirStartOrBecomeEmpty) {
    auto value = ParseJson(R"({"weight":2})", "piece");
    // The text has no count: it keeps the 3 of its initialiser, or becomes 0 with missingIsEmpty.
    EXPECT_EQ(ReadAs<Piece>(value).count, 3);
    EXPECT_EQ(ReadAs<Piece>(value, {.missingIsEmpty = true}).count, 0);
}

TEST(Data, ProblemsNameTheWayToTheField) {
    EXPECT_EQ(FailureOf([] { ReadAs<Chest>(ParseJson(R"({"pieces":[{"count":"x"}]})", "")); }),
              "pieces.0.count: a whole number wanted, \"x\" found");
    EXPECT_THAT(FailureOf([] { ReadAs<Chest>(ParseJson(R"({"small":256})", "")); }), HasSubstr("out of range"));

    std::vector<std::string> problems;
    Reading content{.document = "chest.yaml", .strict = true};
    content.onProblem = [&](std::string text) { problems.push_back(text); };
    // The strict reading reports to onProblem and goes on, so three problems arrive in the order
    // of their lines and a chest still comes back.
    auto chest = ReadAs<Chest>(ParseYaml("name: box\nsmal: 1\ncolour: Blue\nname: bag", "chest.yaml"), content);
    EXPECT_THAT(problems, ElementsAre("chest.yaml:2: Chest has no field \"smal\"",
                                      "chest.yaml:3: Chest.colour: there is no \"Blue\" here",
                                      "chest.yaml:4: Chest.name is given twice: the first value counts"));
    EXPECT_EQ(chest.name, "box");
}

TEST(Data, UnknownAndDoubledKeysAreNamedAndOnlyAStrictReadingLeavesThemOut) {
    auto text = ParseJson(R"({"smal": 1, "byColour": {"Red": 1, "Red": 2}, "byNumber": [
        {"Key": 7, "Value": {"count": 1}}, {"Key": 7, "Value": {"cuont": 2, "count": 3}}, {"Key": 8, "Vale": {}}]})",
                          "chest");
    for (bool isStrict : {true, false}) {
        std::vector<std::string> named;
        // No document is set, and the expected messages begin with the way from the root, where an
        // entry of byNumber is named by its key, not its place.
        Reading how{.strict = isStrict, .root = &text};
        (isStrict ? how.onProblem : how.onPassedOver) = [&](std::string key) { named.push_back(std::move(key)); };
        auto chest = ReadAs<Chest>(text, how);
        std::string which = isStrict ? "the first value counts" : "the last value counts";
        std::vector<std::string> expected = {"smal: Chest has no field \"smal\"",
                                             "byColour.Red: the key 0 is given twice: " + which,
                                             "byNumber[7].Value: the key 7 is given twice: " + which,
                                             "byNumber[7].Value.cuont: Piece has no field \"cuont\"",
                                             "byNumber[8].Vale: \"Vale\" is neither Key nor Value"};
        // A strict reading leaves out the second value of key 7 without looking into it, so its
        // "cuont" goes unreported. The other reading takes that value, and its count of 3 replaces
        // 1.
        if (isStrict) expected.erase(expected.begin() + 3);
        EXPECT_EQ(named, expected);
        EXPECT_EQ(chest.byColour[Paint::Red], isStrict ? 1 : 2);
        EXPECT_EQ(chest.byNumber[7].count, isStrict ? 1 : 3);
    }
    int named = 0;
    // Five messages would be due, but the limit ends them after two. The reading itself still runs
    // to its end.
    Reading how{.onPassedOver = [&](auto) { ++named; }, .mostPassedOver = 2, .root = &text};
    EXPECT_EQ(ReadAs<Chest>(text, how).byNumber[7].count, 3);
    EXPECT_EQ(named, 2);
}

TEST(Data, PathsReachThroughRecordsAndMethodsAreCalledByName) {
    Chest chest;
    SetByPath(&chest, TypeOf<Chest>(), "name", "tin");
    EXPECT_EQ(chest.name, "tin");
    // A new chest has no spare, and SetByPath fails instead of making one.
    EXPECT_THAT(FailureOf([&] { SetByPath(&chest, TypeOf<Chest>(), "spare.count", 2); }),
                HasSubstr("there is no record to hold"));
    void* self = &chest;
    TypeOf<Chest>().FindMethod("Open", self)->call(self, 3);
    EXPECT_EQ(chest.opened, 3);
}

TEST(Document, ProblemsOfYamlNameTheirLine) {
    auto problemOf = [](const char* text) { return FailureOf([=] { ParseYaml(text, "a.yaml"); }); };
    EXPECT_EQ(problemOf("a: 1\nb: *c"), "a.yaml:2: no value before it has the anchor \"c\"");
    EXPECT_EQ(problemOf("a: 1\nb: \xff\nc: 2"), "a.yaml:2: invalid leading UTF-8 octet");
    EXPECT_EQ(problemOf("a: 1\nb: [2\nc: 3\nd: 4"),
              "a.yaml:3: did not find expected ',' or ']' while parsing a flow sequence from line 2");
}

TEST(Document, HostileTextsEndInOneError) {
    EXPECT_THAT(FailureOf([] { ParseJson(std::string(100000, '['), "save"); }),
                HasSubstr("save: lists and maps are nested too deep in it"));
    EXPECT_THAT(FailureOf([] { ParseJson("{\"a\":", "save"); }), HasSubstr("save: "));
    // The first list holds ten values and each later one names the list before it ten times, so
    // the short text stands for 10^12 values in a11. The limit has to count what the aliases
    // unfold to, not the length of the text.
    std::string bomb = "a0: &a0 [1,1,1,1,1,1,1,1,1,1]\n";
    for (int i = 1; i < 12; ++i) {
        auto last = "*a" + std::to_string(i - 1);
        bomb += "a" + std::to_string(i) + ": &a" + std::to_string(i) + " [" + last;
        for (int k = 0; k < 9; ++k) bomb += "," + last;
        bomb += "]\n";
    }
    EXPECT_THAT(FailureOf([&] { ParseYaml(bomb, "manifest"); }), HasSubstr("it is too large"));
    EXPECT_THAT(FailureOf([] { WriteJson(Value(1.0f / 0.0f)); }), HasSubstr("isn't finite"));
}
