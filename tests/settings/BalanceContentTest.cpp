/*
 * Checks the packaged balance for gaps, contradictions and sudden jumps. The fixture loads the
 * settings and the game objects as the game does, and the tests compare the tables with each other
 * and with the objects. `All` and `Growth` turn a table into plain lists, so that a matcher can
 * check a whole column at once.
 */
#include <set>

#include "app/Game.h"
#include "core/StartOptions.h"
#include "settings/balance/BalanceDataProvider.h"
#include "settings/balance/DataReader.h"
#include "settings/balance/RawDataProvider.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "support/TestEngine.h"

using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAreArray;
using testing::Ge;
using testing::Gt;
using testing::IsSupersetOf;
using testing::Le;

using testing::Pointwise;
using testing::SizeIs;

namespace {

/// The balance that is packaged with the game. All errors in its files are logged, which makes the test fail.
struct BalanceContentTest : testing::Test {
    // The options of a start without arguments, so the data come from where the game itself looks
    // for them.
    TestEngine test{[] {
        std::vector<std::string> rest;
        return ReadStartOptions(0, nullptr, rest).engine;
    }()};
    std::shared_ptr<GameSettings> settings;
    std::shared_ptr<GameObjects> objects;

    BalanceContentTest() {
        // The types have to be known before the settings and assets that consist of them are
        // loaded.
        RegisterGame(Engine::Types());
        settings = GameSettings::LoadBuildIn();
        objects = LoadAsset<GameObjects>("GameObjects");
    }
    const Settings& Data() const { return settings->data; }
};

// Collects one value of each record. `field` can be a pointer to a member or a function, since
// `std::invoke` takes both.
template <class Records, class Field>
auto All(const Records& records, Field field) {
    // `records[0]` only serves to find the type and isn't evaluated, so an empty table is fine.
    // The values are copies.
    std::vector<std::decay_t<decltype(std::invoke(field, records[0]))>> values;
    for (auto& record : records) values.push_back(std::invoke(field, record));
    return values;
}

/// Returns by which factor each number is greater than the one before it.
std::vector<float> Growth(const std::vector<float>& numbers) {
    // For 100, 110 and 121 this gives 1.1 and 1.1. Fewer than two numbers give an empty list,
    // which satisfies every `Each`.
    std::vector<float> growth;
    for (std::size_t i = 1; i < numbers.size(); ++i) growth.push_back(numbers[i] / numbers[i - 1]);
    return growth;
}

}  // namespace

// The game itself ignores unknown keys in this file, because a newer version of its server could send them.
TEST_F(BalanceContentTest, EveryKeyOfTheEconomyIsKnownAndStandsOnce) {
    DataReader::Deserialize<BalanceData>(RawDataProvider::GetRawBalanceData(), "BalanceData.json",
                                         {.strict = true, .onProblem = [](auto fault) { ADD_FAILURE() << fault; }});
}

TEST_F(BalanceContentTest, AHeroHasOneNameEverywhere) {
    auto names = settings->inGameCreatedCharactersName;
    // Also compares the order, so the table, the settings and the prefabs must list the heroes
    // alike.
    EXPECT_THAT(All(Data().characters, &Character::name), ElementsAreArray(names));
    EXPECT_THAT(names, Contains(Data().startCharacter));
    std::vector<std::string> templates;
    // Keeps duplicates, because the number of heroes of each quality is checked below.
    std::multiset<CharacterQuality> qualities;
    for (auto& hero : objects->prefPlayers) {
        templates.push_back(hero->Root().name);
        auto* attributes = hero->Root().Find<PreviewAttributes>();
        ASSERT_TRUE(attributes) << hero->Name();
        qualities.insert(attributes->Quality);
    }
    EXPECT_THAT(templates, ElementsAreArray(names));
    // Otherwise, paying for another hero in the hero run event could only give the same one again.
    for (auto drawn : {CharacterQuality::Normal, CharacterQuality::Great, CharacterQuality::Rare})
        EXPECT_GE(qualities.count(drawn), 2u) << NameOf(drawn);
    for (auto& quality : qualities)
        EXPECT_THAT(All(Data().characterQualityWeights, &CharacterQualityWeight::quality), Contains(quality));
}

TEST_F(BalanceContentTest, HeroesGrowWithoutJumps) {
    for (auto& hero : Data().characters) {
        SCOPED_TRACE(hero.name);
        EXPECT_THAT(Growth(All(hero.levels, &CharacterLevel::health)), Each(AllOf(Ge(1.04f), Le(1.09f))));
        EXPECT_THAT(Growth(All(hero.levels, &CharacterLevel::damage)), Each(AllOf(Ge(1.04f), Le(1.1f))));
        auto prices = Growth(All(hero.levels, &CharacterLevel::expTolevelUp));
        EXPECT_THAT(prices, Each(Ge(1.05f)));
        // Skips the first five steps, up to level 6, so the upper limit holds from the step to
        // level 7 on. A hero needs at least six levels for this.
        EXPECT_THAT(std::vector(prices.begin() + 5, prices.end()), Each(Le(1.25f)))
            << "only the first levels are a gift";
        auto ratingNeeded = All(hero.levels, &CharacterLevel::ratingNeeded);
        EXPECT_EQ(ratingNeeded.front(), 1);
        EXPECT_TRUE(std::ranges::is_sorted(ratingNeeded));
        EXPECT_EQ(ratingNeeded.back(), hero.ratings.back().ratingIndex) << "the last rank opens the last level";
        EXPECT_THAT(All(hero.levels, &CharacterLevel::attackSpeed), Each(Ge(0.5f)));
        // The index must equal the position in the list, so there are no gaps and no duplicates.
        for (int i = 0; i < int(hero.ratings.size()); ++i) EXPECT_EQ(hero.ratings[std::size_t(i)].ratingIndex, i);
    }
}

// The first level of a world can be easier than the last one of the world before, because the hero starts it without
// the abilities that he had picked up.
TEST_F(BalanceContentTest, WorldsGetHarderWithoutJumps) {
    // The hard levels follow the normal ones in a single list, so the first hard level is also
    // compared with the last normal one.
    auto way = Data().levels;
    way.insert(way.end(), Data().hardLevels.begin(), Data().hardLevels.end());
    std::vector<float> healthBefore, damageBefore;
    for (auto& level : way) {
        SCOPED_TRACE(level.name);
        // The test stops here if the number is wrong, because `Pointwise` below needs lists of
        // equal length.
        ASSERT_EQ(level.sections.size(), 10u);
        EXPECT_EQ(level.schema.size(), 9u);
        auto health = All(level.sections, [](auto& section) { return section.enemyProgression.hpMultiplicator; });
        auto damage = All(level.sections, [](auto& section) { return section.enemyProgression.damageMultiplicator; });
        EXPECT_THAT(Growth(health), Each(AllOf(Ge(1.02f), Le(1.22f))));
        EXPECT_THAT(Growth(damage), Each(AllOf(Ge(1.01f), Le(1.2f))));
        if (!healthBefore.empty()) {
            // Compares section by section: the third one must be at least as hard as the third one
            // of the level before.
            EXPECT_THAT(health, Pointwise(Ge(), healthBefore));
            EXPECT_THAT(damage, Pointwise(Ge(), damageBefore));
            // Limits the step between levels. If the last section before had the factor 2, this
            // level may start with 2.6 at most.
            EXPECT_LE(health.front(), 1.3f * healthBefore.back());
            EXPECT_LE(damage.front(), 1.3f * damageBefore.back());
        }
        healthBefore = health, damageBefore = damage;
    }
}

TEST_F(BalanceContentTest, EveryPieceOfGearHasItsNumbers) {
    std::set<GearType> types;
    for (auto& gear : objects->prefGear) {
        SCOPED_TRACE(gear->Name());
        types.insert(gear->type);
        EXPECT_THAT(All(Data().gearWeights, &GearWeight::name), Contains(gear->id));
        // The balance finds gear by its name here, but by its id in the weights above.
        auto row = std::ranges::find(Data().equipments, gear->Name(), &Equipment::name);
        ASSERT_NE(row, Data().equipments.end());
        // Names the same effects in the same order, so no effect lacks its number.
        EXPECT_THAT(All(row->parameters, &EquipmentParameter::name),
                    ElementsAreArray(All(gear->modificators, &EffectModificator::name)));
        for (auto& effect : gear->modificators) effect.StatType();  // throws if the effect is unknown
    }
    // A set, so equal sizes mean that each type has at least one piece.
    EXPECT_THAT(types, SizeIs(EnumeratorsOf(GearType()).size()));
    EXPECT_THAT(Data().equipmentLevelCap, SizeIs(EnumeratorsOf(GearQuality()).size()));
    auto costs = All(Data().equipmentCost, &EquipmentCost::level);
    for (auto& cap : Data().equipmentLevelCap)
        for (int level = 1; level < cap.maxLevel; ++level) EXPECT_THAT(costs, Contains(level));
}

TEST_F(BalanceContentTest, ChestsHoldWhatThereIs) {
    UnconventionalResourcesSettings boxes(*settings, *objects);  // logs each box that has no LootBoxView
    auto gearIds = All(objects->prefGear, [](auto& gear) { return gear->id; });
    for (auto& box : Data().fixedLootBoxes) {
        for (auto& gear : box.gear) EXPECT_THAT(gearIds, Contains(gear.gearId));
        EXPECT_THAT(settings->inGameCreatedCharactersName, IsSupersetOf(All(box.parts, &LootBoxFixedPart::character)));
    }
    int sections = 0, keysBoxUpTo = 0;
    for (auto& level : Data().levels) sections += int(level.sections.size());
    for (auto& box : Data().lootBoxes) {
        EXPECT_THAT(settings->inGameCreatedCharactersName, IsSupersetOf(box.excludedHeroes));
        // Only boxes that cost keys count. The highest level they reach must exceed the number of
        // sections in all normal levels: with 30 sections, at least 31.
        if (box.priceKeys > 0) keysBoxUpTo = std::max(keysBoxUpTo, box.maxLevel);
    }
    EXPECT_GT(keysBoxUpTo, sections);
}

TEST_F(BalanceContentTest, TheEconomyNamesOnlyWhatItHas) {
    auto balance = BalanceDataProvider::LoadBalanceData();
    ASSERT_TRUE(balance);
    auto& economy = balance->economyBalanceData;
    for (auto& [placement, place] : economy.adPlaces) {
        int next = 0;
        // The keys must be 0, 1, 2 and so on. With 0, 1 and 3, the last would be compared with 2
        // and fail.
        for (auto& [show, settings] : place.settings) EXPECT_EQ(show, next++) << NameOf(placement);
        for (auto& id : place.conditions) EXPECT_TRUE(economy.conditions.contains(id)) << id;
    }
    EXPECT_TRUE(economy.conditions.contains("hardModeOpened"));
    EXPECT_EQ(economy.misc.gemRevivePerSessionCount, 2);
}

TEST_F(BalanceContentTest, EveryPlaceForAnAdHasItsViewsInOrder) {
    // Copied instead of referenced, because the returned pointer lives only until the end of this
    // line.
    auto economy = BalanceDataProvider::LoadBalanceData()->economyBalanceData;
    // The placements are the keys of the map, so equal numbers mean that none is missing.
    EXPECT_EQ(economy.adPlaces.size(), TypeOf<AdvPlacement>().enumerators.size());
    for (auto& [placement, place] : economy.adPlaces) {
        SCOPED_TRACE("BalanceData.json, adPlaces: " + NameOf(placement));
        for (int view = 0; view < int(place.settings.size()); ++view)
            EXPECT_TRUE(place.settings.contains(view)) << view;
        // A place without views is skipped. For the others, the first ad must be available without
        // waiting, for paying players as well.
        if (auto* first = place.settings.Find(0))
            EXPECT_EQ(first->cooldownRegularSeconds + first->cooldownPayingSeconds, 0);
        for (auto& id : place.conditions) EXPECT_TRUE(economy.conditions.contains(id)) << id;
    }
}
