/*
 * Checks how the map of a scene becomes the ordered list of sections that a battle plays. Each
 * derived fixture holds one map as text, and Parse loads it and hands it to the parser together
 * with the level's data and the pipeline. Parsing also changes the scene: it removes what wasn't
 * chosen and lays out the slots, so the tests look at both the returned data and the objects that
 * are left.
 */
#include "battle/level/map/SectionParser.h"

#include "battle/level/LevelGame.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionTemplate.h"
#include "battle/level/modes/DefaultBattleMapPipeline.h"
#include "battle/level/modes/LevelInfo.h"
#include "battle/level/walls/SectionWall.h"
#include "engine/draw/ground/GroundView.h"
#include "engine/draw/ground/MeshView.h"

using testing::ElementsAre;

namespace {

/// Reads the map of a scene in the same way as a battle.
class SectionParserTest : public LevelGame {
protected:
    using LevelGame::LevelGame;
    std::vector<SectionData> Parse() {
        Engine::Scenes().LoadNow("Map");
        level.sectionMeta.resize(2);
        // Only the sections at index 0 and 1 have an entry in the level's data, so a third one
        // shows what happens without it.
        level.sectionMeta[1].enemyLevel = 7;
        return ParseSections(*Engine::Scenes().FindFirst<MapInfo>(), level, pipeline);
    }
    static std::vector<std::string> Names(const std::vector<SectionData>& sections) {
        std::vector<std::string> names;
        for (auto& section : sections) names.push_back(section.name);
        return names;
    }
    LevelInfo level;
    DefaultBattleMapPipeline pipeline;
};

// Sections written directly into the map. The number in brackets gives the place and the text
// after the dash the name, while an entry without such a text keeps its whole name. A child
// without brackets, such as A, isn't taken as a section, and two entries with the same number are
// variants of one place.
class WrittenSections : public SectionParserTest {
protected:
    WrittenSections()
        : SectionParserTest(R"(
- name: "[Root]"
  MapInfo: {worldObjects: Forest}
  children:
    - {name: "[Section 0] - start", template: Section}
    - {name: A, template: Section}
    - {name: "[Section 1] - hill", template: Section}
    - {name: "[Section 1] - the tutorial", template: Section}
    - {name: "[Section 2]", template: Section}
)") {}
};

// Slots are filled by their index and not by their order in the text. Those with onlyLink take a
// section from the pool, and firstSection names the one that a new player gets there.
class Slots : public SectionParserTest {
protected:
    Slots()
        : SectionParserTest(R"(
- name: "[Root]"
  MapInfo: {isVersion2: true, worldObjects: Forest}
  children:
    - {name: Last, MapItemSection: {index: 2, data: Crates}}
    - {name: First, MapItemSection: {index: 0, data: Clearing}}
    - {name: Link, MapItemSection: {index: 1, pool: Pool, firstSection: Lake, onlyLink: true}}
    - {name: Link2, MapItemSection: {index: 3, pool: Pool, onlyLink: true}}
    - {name: Pool, children: [{name: Lake, MapItemSection: {data: Lake}}, {name: Pack, MapItemSection: {data: Pack}}]}
)") {}
};

// The middle section is narrower than the first, which is where a gap beside the ground could
// open.
class NarrowPass : public SectionParserTest {
protected:
    NarrowPass()
        : SectionParserTest(R"(
- name: "[Root]"
  MapInfo: {isVersion2: true, worldObjects: Forest, worldStyleGlobalSideBuilder: Winter}
  children:
    - {name: First, MapItemSection: {index: 0, data: Pack}}
    - {name: Pass, MapItemSection: {index: 1, data: Thorns}}
    - {name: Last, MapItemSection: {index: 2, data: Throne}}
)") {}
};

}  // namespace

TEST_F(NarrowPass, HasNoGapBetweenItsGroundAndTheSides) {
    auto sections = Parse();
    ASSERT_LT(sections[1].bounds.Size().x, sections[0].bounds.Size().x);
    auto corners = [](const char* side) {
        return Engine::Scenes().Active()->Roots()[0]->FindDeep(side)->Find<MeshView>()->Mesh().vertices;
    };
    // The strips must reach inwards at least to the edges of the narrow floor, on the left to its
    // smallest x and on the right to its largest.
    EXPECT_GE(corners("[Side left]")[1].x, sections[1].bounds.Min().x);
    EXPECT_LE(corners("[Side right]")[0].x, sections[1].bounds.Max().x);
    auto& ground = *sections[1].sectionRoot->FindChild("Floor")->Find<GroundView>();
    // Half the ground's width plus its border has to exceed half the first section's width by more
    // than 1.
    EXPECT_GT(ground.size.x / 2 + ground.border, sections[0].bounds.extents.x + 1)
        << "the camera shows as much as in the first section";
}

TEST_F(WrittenSections, HaveVariantsOfWhichOneStays) {
    auto sections = Parse();
    EXPECT_THAT(Names(sections), ElementsAre("start", "hill", "[Section 2]"));
    EXPECT_EQ(sections[1].EnemyLevel(), 7);
    EXPECT_EQ(sections[2].EnemyLevel(), 1) << "the balance has no such section";
    EXPECT_FALSE(Engine::Scenes().Active()->Roots()[0]->FindChild("[Section 1] - the tutorial"));
    // The wall has to belong to the same object tree as its section, whose parent is the root of
    // the map.
    EXPECT_EQ(&dynamic_cast<Component*>(sections[0].sectionWall.Get())->Owner().Root(),
              sections[0].sectionRoot->Parent());
}

TEST_F(WrittenSections, IncludeTheTutorialForANewPlayer) {
    Runtime::PlayerState().onboardingData.isOnboardingPassed = false;
    // Must run before Parse, which then keeps the tutorial variant instead of the hill. Afterwards
    // the onboarding counts as passed.
    Runtime::Context().Run(pipeline.BeforeParse(nullptr, nullptr));
    EXPECT_THAT(Names(Parse()), ElementsAre("start", "the tutorial", "[Section 2]"));
    EXPECT_TRUE(Runtime::PlayerState().onboardingData.isOnboardingPassed);
}

TEST_F(Slots, ThatAreBadlyWrittenAreNamed) {
    auto failureWith = [&](auto damage) {
        // Loads the scene anew for each case, as the damage done by the last one would otherwise
        // still be there.
        Engine::Scenes().LoadNow("Map");
        auto& map = *Engine::Scenes().FindFirst<MapInfo>();
        damage(map);
        return FailureOf([&] { ParseSections(map, level, pipeline); });
    };
    EXPECT_THAT(failureWith([](MapInfo& map) { map.worldObjects = nullptr; }),
                testing::EndsWith("Clearing has no style"));
    // Stray lies in the pool but has no MapItemSection, so there is nothing to draw from it.
    EXPECT_THAT(failureWith([](MapInfo& map) { Object::Make("Stray", map.Owner().FindChild("Pool")); }),
                testing::EndsWith("Stray should be a slot for a section"));
    // This piece has no dust to show, which is reported as an error and doesn't end the call. The
    // test takes the error and compares it.
    Object::Make("Bare piece").Add<SectionWall>().Hide();
    EXPECT_THAT(test.TakeErrors(), ElementsAre(testing::HasSubstr("needs its dust")));
}

TEST_F(Slots, AreLaidEndToEndInTheirOrder) {
    auto sections = Parse();
    EXPECT_THAT(Names(sections), ElementsAre("First", "Lake", "Last", "Pack"));
    // Each section begins exactly where the one before it ends, and the first lies around the
    // origin.
    for (std::size_t i = 1; i < sections.size(); ++i)
        EXPECT_FLOAT_EQ(sections[i].bounds.Min().z, sections[i - 1].bounds.Max().z);
    EXPECT_EQ(sections[0].bounds.centre, glm::vec3(0));
    auto* first = sections[0].sectionRoot->Find<SectionTemplate>();
    // The value -1 marks an end without a neighbour, here before the first section and below after
    // the last.
    EXPECT_EQ(first->bottomWidth, -1);
    EXPECT_EQ(first->topWidth, 11);
    EXPECT_EQ(sections[3].sectionRoot->Find<SectionTemplate>()->topWidth, -1);
    // The pool only supplies sections, so it is gone after parsing.
    EXPECT_FALSE(Engine::Scenes().Active()->Roots()[0]->FindChild("Pool"));
}

TEST_F(Slots, DrawFromTheirPoolOnceThePlayerKnowsTheWay) {
    // With this progress firstSection no longer decides, so Lake and Pack may come in either
    // order. Neither is used twice.
    Runtime::PlayerState().miscData.maxSection = 3;
    auto names = Names(Parse());
    std::vector pool{names[1], names[3]};
    EXPECT_THAT(pool, testing::UnorderedElementsAre("Lake", "Pack"));
}
