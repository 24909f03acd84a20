/*
 * Checks how short table descriptions in YAML expand into lists of rows, by comparing the
 * resulting JSON.
 */
#include "settings/sheets/Tables.h"

#include "engine/data/Document.h"
#include "support/TestEngine.h"

TEST(Tables, CurvesBecomeRows) {
    auto table = ParseYaml(R"(
levels:
  rows: 3
  health: {from: 123.45, times: 10}
  rank: {from: 1, plus: 0.5}
  cost: {from: 0.012345}
  progress: {hp: {from: 1, times: 1.5}, fixed: 7}
  drop: [a, {x: 1}]
other: [1, {rows: 0}]
)",
                           "table");
    // Computed numbers keep three significant digits: 1234.5 becomes 1230. A list gives one entry
    // per row, then null.
    EXPECT_EQ(WriteJson(ExpandTables(table)),
              R"({"levels":[{"health":123.0,"rank":1.0,"cost":0.0123,"progress":{"hp":1.0,"fixed":7},"drop":"a"},)"
              R"({"health":1230.0,"rank":1.5,"cost":0.0123,"progress":{"hp":1.5,"fixed":7},"drop":{"x":1}},)"
              R"({"health":12300.0,"rank":2.0,"cost":0.0123,"progress":{"hp":2.25,"fixed":7},"drop":null}],)"
              R"("other":[1,[]]})");
    EXPECT_NE(FailureOf([] { ExpandTables(ParseYaml("{rows: 2000000000}", "")); }), "nothing failed");
}

TEST(Tables, AColumnFollowsAnother) {
    // In the second row a.hp is 2 * 2 = 4, so b.hp is 4 * 1.5 = 6.
    auto table = ParseYaml("{rows: 2, a: &a {hp: {from: 2, times: 2}, fixed: 10}, b: {like: *a, by: 1.5}}", "table");
    EXPECT_EQ(WriteJson(ExpandTables(table).AsList()[1]["b"]), R"({"hp":6.0,"fixed":15.0})");
}
