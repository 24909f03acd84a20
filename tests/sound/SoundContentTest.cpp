/*
 * Checks the sound configuration that ships with the game against its other content: enemies,
 * heroes, abilities and templates are listed from the assets, and a gap in their sound records is
 * a failure that says what to add and where. The fixture starts an engine on the game's content
 * and loads the shared config. The last test uses a small folder of its own to check how mistakes
 * in sound files are reported.
 */
#include <fmt/format.h>

#include <set>

#include "app/Game.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/hazards/Saw.h"
#include "settings/catalogue/GameObjects.h"
#include "sound/modules/SoundsManagerModule.h"
#include "support/PlayersDevice.h"
#include "support/TestEngine.h"

namespace {

/// Only the content of the game, without that of the tests.
struct SoundContent : testing::Test {
    // Keeps only the first content folder of the device's options.
    EngineOptions Options() {
        auto options = device.Options().engine;
        options.content.resize(1);
        return options;
    }
    SoundContent() {
        RegisterGame(Engine::Types());
        config = LoadAsset<SoundConfig>("Game");
    }

    static std::string Advice(std::string_view list, std::string_view record) {
        return fmt::format(
            "add \"- {{{}}}\" under \"{}:\" in a file <Feature>.SoundRecords.yaml; "
            "content/sound/Palette.SoundBank.yaml has sounds to choose from",
            record, list);
    }
    // Goes through the fields by reflection and looks only at those of type SoundEvent. Fields of
    // other types, such as the list of worlds, are passed over, so the worlds are checked one at a
    // time by the caller.
    template <class Record>
    static void ExpectAllSet(Record& record, const std::string& whose) {
        TypeOf<Record>().EachField(&record, [&](const Field& field, void* place) {
            if (&field.type() != &TypeOf<SoundEvent>()) return;
            EXPECT_TRUE(*static_cast<SoundEvent*>(place)) << whose << " has no " << field.name;
        });
    }

    // Must stand before test: members are initialized in the order of declaration, and Options()
    // reads device to start the engine.
    PlayersDevice device;
    TestEngine test{Options()};
    std::shared_ptr<SoundConfig> config;
};

}  // namespace

TEST_F(SoundContent, EveryEnemyHeroAndAbilityHasItsRecord) {
    SoundTable enemies(config->enemiesSoundConfig);
    for (auto& name : Engine::Assets().NamesOf("EnemyDesignerData"))
        if (auto& record = enemies[name]; !record.spawn || !record.hit || !record.death)
            ADD_FAILURE() << "the enemy " << name << " lacks its sounds: "
                          << Advice("enemies", "name: " + name + ", spawn: …, hit: …, death: …");

    // The set holds the names of the hit sounds seen so far, and insert returns false for a
    // repeated one. Two records with an empty hit sound would count as a repetition too.
    std::set<std::string> hits;
    for (auto& record : config->enemiesSoundConfig)
        EXPECT_TRUE(hits.insert(record.hit.name).second) << record.name << " can't be told by ear from another";

    SoundTable heroes(config->heroesSoundConfig);
    for (auto& hero : LoadAsset<GameObjects>("GameObjects")->prefPlayers) {
        // Hero records are found by the BaseName of the fighter, not by the name of the asset.
        auto& name = hero->Root().Find<Combat>()->BaseName;
        if (auto& record = heroes[name]; !record.hit || !record.death || !record.celebrate || !record.choice)
            ADD_FAILURE() << "the hero " << name << " lacks his sounds: "
                          << Advice("heroes", "name: " + name + ", hit: …, death: …, celebrate: …, choice: …");
    }

    SoundTable abilities(config->abilitiesSoundConfig);
    // The key is the id inside the asset, which may differ from the file name. Only the existence
    // of a record is required here, not a particular sound in it.
    for (auto& file : Engine::Assets().NamesOf("AbilityNextGen"))
        if (auto& id = LoadAsset<Ability>(file)->id; !abilities.Find(id))
            ADD_FAILURE() << "the ability " << id
                          << " has no sound record: " << Advice("abilities", "name: " + id + ", execSound: …");
}

TEST_F(SoundContent, OnlyWhatHurtsSoundsLikeASaw) {
    // Looks through whole templates, including nested objects, since a Saw may sit on a child. The
    // damage is looked for on the object that owns the Saw.
    for (auto& name : Engine::Assets().NamesOf("Template"))
        for (auto* moving : LoadAsset<Template>(name)->Root().FindAllInChildren<Saw>(Object::Look::All))
            EXPECT_TRUE(moving->Owner().Find<ObstacleCollisionDamage>())
                << name << ": " << moving->Owner().name << " hurts nobody";
}

TEST_F(SoundContent, EveryReferenceOfTheConfigIsSet) {
    ExpectAllSet(config->uiSoundConfig, "the interface");
    ExpectAllSet(config->gameplaySoundConfig, "the battle");
    ExpectAllSet(config->environmentSoundConfig, "the environment");
    for (auto& world : config->environmentSoundConfig.worlds) ExpectAllSet(world, NameOf(world.type));
}

TEST(SoundRecords, AnUnknownSoundAndASecondRecordAreNamedWithTheirFiles) {
    // Each file has its own mistake: A names an unknown sound, B repeats the record of A, and C
    // has two sounds that refer to themselves.
    Folder content;
    content.Write("Game.SoundConfig.yaml", "{}");
    content.Write("A.SoundRecords.yaml", "enemies: [{name: Mole, hit: Sqeak}]");
    content.Write("B.SoundRecords.yaml", "enemies: [{name: Mole}]");
    content.Write("C.SoundBank.yaml", "sounds: {Echo: {like: Echo}, Round: {starts: [Round]}}");
    TestEngine test({.content = {content.path}});
    RegisterGame(Engine::Types());
    // Mistakes don't stop the loading. The second Mole is reported and left out, so one record
    // remains.
    EXPECT_EQ(LoadAsset<SoundConfig>("Game")->enemiesSoundConfig.size(), 1u);
    using testing::AllOf, testing::HasSubstr;
    EXPECT_THAT(test.TakeErrors(), testing::UnorderedElementsAre(
                                       AllOf(HasSubstr("A.SoundRecords.yaml:1"), HasSubstr("Sqeak")),
                                       "B.SoundRecords.yaml: \"Mole\" has a record in A.SoundRecords.yaml too",
                                       "C.SoundBank.yaml: \"Echo\": its \"like\" leads back to itself",
                                       "C.SoundBank.yaml: \"Round\": its \"starts\" or \"among\" lead back to itself"));
}
