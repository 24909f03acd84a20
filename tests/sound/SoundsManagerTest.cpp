/*
 * Checks which sounds the game asks for when something happens in battle, in the interface or in a
 * component. The tests publish events or call the sound manager, then compare the requests that
 * reached the sound engine since they last looked. Where the order of requests doesn't matter,
 * they look at what is being heard, at volumes or at parameters. The first fixture has its own
 * manager with extra records; the second, for components, uses the manager of the running game.
 */
#include "sound/SoundsManager.h"

#include "abilities/AbilityEvents.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/AbilityPickedUpEventData.h"
#include "battle/level/hazards/InteractiveObstacle.h"
#include "battle/level/result/LevelCompleteData.h"
#include "battle/level/waves/SectionActivation.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/controls/Button.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "sound/PressSound.h"
#include "sound/SoundComponents.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/currencies/ResourceType.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// What the sound engine was asked to do since the last call, for example "Shot", "stop Shot" or "current_world=lava".
/// For a sound of an object, the name is appended: "Shot@hero".
class SoundRequests {
public:
    // Reading also resets: the call ends by posting a state named "mark", and the next call
    // forgets what came before the last mark. Tests therefore call it once just to discard the
    // requests of their preparations.
    std::vector<std::string> operator()() {
        auto& sounds = Engine::Sounds();
        std::vector<std::string> all;
        for (auto& request : sounds.Recent()) {
            if (request.name == "mark") {
                all.clear();
                continue;
            }
            all.push_back((request.kind == Sounds::Request::Stop ? "stop " : "") + request.name +
                          (request.value.empty() ? "" : "=" + request.value) +
                          (request.on ? "@" + request.on->name : ""));
        }
        sounds.SetState("mark", "");
        return all;
    }
};

/// The sounds of the game, in a field where the test causes events.
struct SoundsManagerTest : EnemyArena {
    // Works on a copy, so the added records don't get into the loaded asset that other tests
    // share.
    static std::shared_ptr<SoundConfig> Config() {
        auto config = std::make_shared<SoundConfig>(*LoadAsset<SoundConfig>("Game"));
        // In milliseconds; the cooldown test below is timed around these 0.2 seconds.
        config->gameplaySoundConfig.anyHitCooldown = 200;
        // Hum has no termination sound, so the end of its flight shows as a stop of AuraLoop.
        // Fizzle below has one, which is heard in place of that stop.
        config->abilitiesSoundConfig.push_back({.name = "Hum",
                                                .emitSound = {"AuraLoop"},
                                                .emitRoundSound = {"SawLoop"},
                                                .collisionSound = {"ShotImpact"},
                                                .fatalitySound = {"Anvil"}});
        config->abilitiesSoundConfig.push_back(
            {.name = "Fizzle", .emitSound = {"AuraLoop"}, .terminationSound = {"Hiss"}});
        config->abilitiesSoundConfig.push_back({.name = "Balm", .pickupSound = {"Heal"}});
        config->abilitiesSoundConfig.push_back({.name = "Quiet", .disablePickupSound = true});
        // Replaces the list of the game, so the test hazard has the only obstacle record.
        config->obstaclesSoundConfig = {
            {.type = MapItemType::Tile, .activateSound = {"SawLoop"}, .deactivateSound = {"SawStop"}}};
        return config;
    }
    // The host comes first because nothing is posted without one. "finn" selects an existing hero
    // record, while "hero" is the object name that appears after the @ in the requests. The last
    // call drops what the setup has caused.
    SoundsManagerTest() {
        sounds.AssignHostGO(Object::Make("host"));
        hero->BaseName = "finn";
        hero->Owner().name = "hero";
        asked();
    }
    // Takes the kind's own asset, so BaseName and sounds are real, but calls the object "enemy"
    // for short expectations. What the creation posts is discarded.
    Enemy& Standing(const std::string& kind) {
        auto& enemy = LoadAsset<EnemyDesignerData>(kind)->Create(1, level.section.enemyProgression, {0, 0, 5});
        enemy.Owner().name = "enemy";
        asked();
        return enemy;
    }
    static HitEventData HitOn(Combat& fighter) { return {nullptr, &fighter, 1, AttackType::Default, false, false, ""}; }

    SoundsManager sounds{Config(), Runtime::EventService(), Runtime::PlayerState()};
    SoundRequests asked;
    Object& shot = Object::Make("shot");
};

/// A kind of hazard that the game doesn't have.
struct Tile : InteractiveObstacle {
    void InternalOnActivate() override {}
    void InternalOnDeactivate() override {}
    FIELDS(Tile)
};

}  // namespace

TEST_F(SoundsManagerTest, NothingIsPostedBeforeTheHostOrWithoutAName) {
    SoundsManager early(Config(), Runtime::EventService(), Runtime::PlayerState());
    // There is no host yet, so the click is lost and isn't made up for later.
    early.UI.PlayDefaultBtnClick();
    early.AssignHostGO(shot);
    early.PlaySoundByName(" ");
    early.PlaySoundByEvent({});
    early.SetGlobalWorld(WorldType(7));
    early.PlaySoundByName("Dig", &shot);
    // The blank name, the empty event and the odd world have left no request. Dig shows no "@shot"
    // because shot is the host itself here.
    EXPECT_THAT(asked(), ElementsAre("Dig"));
}

TEST_F(SoundsManagerTest, TwoRecordsWithOneKeyAreRefused) {
    auto config = Config();
    // The game's config already has a record for finn, so this one is the second with that key.
    config->heroesSoundConfig.push_back({.name = "finn"});
    EXPECT_THROW(SoundsManager(config, Runtime::EventService(), Runtime::PlayerState()), Error);
}

TEST_F(SoundsManagerTest, TheVolumesComeBackAsThePlayerHasThem) {
    // Music is on and effects are off. Restoring follows these settings and doesn't simply undo
    // the mute, so the effects stay at 0.
    Runtime::PlayerState().settingsData = SettingsData{.isMusicOn = true, .isSFXOn = false};
    sounds.Gameplay.TempMuteVolume();
    EXPECT_EQ(Engine::Sounds().Parameter("music_volume"), 0);
    sounds.Gameplay.RestoreVolume();
    EXPECT_EQ(Engine::Sounds().Parameter("music_volume"), 1);
    EXPECT_EQ(Engine::Sounds().Parameter("fx_volume"), 0);
}

TEST_F(SoundsManagerTest, FightersOfOneNameShareACooldownThatTheDeadLeaveAlone) {
    auto &one = Standing("Biter"), &other = Standing("Lobber"), &dead = Standing("Ram");
    dead.isDie = true;
    Engine::Time().SetWallClock(1000000);
    auto hit = [&](Enemy& enemy, double after) {
        if (after > 0) test.Seconds(after);
        asked();
        BattleEvents().EnemyHit.Publish(HitOn(enemy));
        return asked();
    };
    // The dead one's hit is silent and starts no cooldown, as the next hit at the same moment is
    // heard. The other hits come at 0, 0.1, 0.15 and 0.26 seconds: the middle two fall within 0.2
    // seconds of the first. The last is heard although only 0.11 seconds have passed since a
    // silent hit, so silent hits don't prolong the cooldown.
    EXPECT_THAT(hit(dead, 0), IsEmpty());
    EXPECT_THAT(hit(one, 0), ElementsAre("BiterHit@enemy"));
    EXPECT_THAT(hit(other, 0.1), IsEmpty());
    EXPECT_THAT(hit(one, 0.05), IsEmpty());
    EXPECT_THAT(hit(other, 0.11), ElementsAre("LobberHit@enemy"));
}

TEST_F(SoundsManagerTest, AnEnemyWithoutASoundOfItsOwnFallsBack) {
    auto& drifter = Standing("Drifter");
    BattleEvents().EnemyVisible.Publish({drifter, shot});
    BattleEvents().EnemyEnabled.Publish(drifter);
    BattleEvents().EnemyDisabled.Publish(drifter);
    EXPECT_THAT(asked(), ElementsAre("DrifterSpawn@shot", "DrifterHum@enemy", "stop DrifterHum@enemy"));
    // No record has this name, so the spawn falls back to the general EnemySpawn. Steps do the
    // same: an unknown or empty walker gets StepGrass.
    drifter.BaseName = "Stranger";
    BattleEvents().EnemyVisible.Publish({drifter, shot});
    for (std::string walker : {"Lobber", "Stranger", ""}) BattleEvents().Step.Publish({walker, shot});
    sounds.Gameplay.Enemy.PlayEnemySummonSound("Stranger", shot);
    sounds.Gameplay.Enemy.PlayEnemySummonSound("Warden", shot);
    EXPECT_THAT(asked(), ElementsAre("EnemySpawn@shot", "StepHeavy@shot", "StepGrass@shot", "StepGrass@shot",
                                     "TheirSummon@shot"));
}

TEST_F(SoundsManagerTest, TheHerosStateIsHeardBesideTheMusic) {
    // A sound that isn't being heard reads as 0.
    auto volumeOf = [](const char* sound) { return Engine::Sounds().Heard()[sound]; };
    BattleEvents().LevelLoaded.Publish();
    EXPECT_EQ(Engine::Sounds().listener.Get(), &hero->Owner());
    EXPECT_EQ(volumeOf("Heartbeat"), 0);
    // Health goes down to a fifth before the hit is published, because the event itself carries no
    // new health.
    hero->hp.SetValue(hero->hp.InitialValue / 5);
    BattleEvents().PlayerHit.Publish(HitOn(*hero));
    EXPECT_GT(volumeOf("Heartbeat"), 0);

    NextGenEnchantmentEventData poison{.self = *hero, .domain = AbilityDomain::Poison};
    BattleEvents().AbilityEnchantmentApplyPlayer.Publish(poison);
    EXPECT_GT(volumeOf("Poisoned"), 0);
    BattleEvents().AbilityEnchantmentCancelPlayer.Publish({.self = *hero, .domain = AbilityDomain::Default});
    EXPECT_EQ(volumeOf("Poisoned"), 0) << "the end of any enchantment clears it";

    asked();
    BattleEvents().PlayerDie.Publish(*hero);
    // Other requests may come with these, so only the two that matter are required.
    EXPECT_THAT(asked(), testing::IsSupersetOf({"FinnDeath@hero", "player_life=player_dead"}));
    EXPECT_EQ(volumeOf("Heartbeat"), 0);
    hero->hp.SetValue(hero->hp.InitialValue);
    BattleEvents().ResurrectPlayer.Publish({*hero});
    sounds.Gameplay.Player.PlayHeroChoice();
    EXPECT_THAT(asked(), testing::IsSupersetOf({"player_life=player_alive", "FinnChoice"}));
    // The parameter is a percentage: full health is 100.
    EXPECT_EQ(Engine::Sounds().Parameter("player_health"), 100);

    // The poison isn't cancelled before the level fails, so only the loading of the next level can
    // have silenced it.
    BattleEvents().AbilityEnchantmentApplyPlayer.Publish(poison);
    BattleEvents().LevelFailed.Publish({});
    BattleEvents().LevelLoaded.Publish();
    EXPECT_EQ(volumeOf("Poisoned"), 0) << "the next battle starts clean";
}

TEST_F(SoundsManagerTest, AShotEndsItsFlightSoundAndTellsWhatItMet) {
    auto collide = [&](const std::string& ability, IAbilityEnemy* target, std::optional<MapItemType> obstacle) {
        BattleEvents().BulletCollision.Publish({nullptr, target, shot, ability, 3, obstacle});
        return asked();
    };
    // Three things follow in order: the flight sound ends, the ability's own impact is heard, then
    // that of the obstacle.
    EXPECT_THAT(collide("Hum", nullptr, MapItemType::Box),
                ElementsAre("stop AuraLoop@shot", "ShotImpact@shot", "CrateHit@shot"));
    EXPECT_EQ(Engine::Sounds().Parameter("impact_count", &shot), 3);
    // Fizzle has no collision sound, so after its termination sound only the obstacle is heard.
    EXPECT_THAT(collide("Fizzle", nullptr, MapItemType::Fence), ElementsAre("Hiss@shot", "HedgeHit@shot"));
    EXPECT_THAT(collide("Unknown", nullptr, MapItemType::Saw), IsEmpty());
    auto& enemy = Standing("Biter");
    // Marked dead before the collision, so the hit counts as fatal: Anvil is heard at the enemy.
    // With a target there, the box passed along gives no CrateHit.
    enemy.isDie = true;
    EXPECT_THAT(collide("Hum", enemy.Owner().Find<IAbilityEnemy>(), MapItemType::Box),
                ElementsAre("stop AuraLoop@shot", "ShotImpact@shot", "Anvil@enemy"));
    // The end of the ability stops its round sound, SawLoop, which is separate from the flight
    // sound stopped by a collision.
    BattleEvents().AbilityFinished.Publish({shot, "Hum"});
    EXPECT_THAT(asked(), ElementsAre("stop SawLoop@shot"));
}

TEST_F(SoundsManagerTest, APickUpHasItsOwnSoundOrTheUsualOneUnlessItWasChosenByHand) {
    auto& drop = *LoadAsset<Template>("AbilityDrop")->Copy().Find<AbilityDrop>();
    auto pick = [&](const std::string& id, bool byHand) {
        // The id is changed on a copy, which leaves the loaded Bite as it was.
        auto ability = LoadAsset<Ability>("Bite")->Copy();
        ability->id = id;
        drop.isManuallyPicked = byHand;
        BattleEvents().AbilityPickedUp.Publish({ability.get(), &drop});
        return asked();
    };
    // Hum has a record without a pick-up sound and gets the usual one, but not if chosen by hand.
    // Balm's own sound is heard even then. Quiet turns the sound off, and an ability without a
    // record is silent.
    EXPECT_THAT(pick("Hum", false), ElementsAre("PickUp"));
    EXPECT_THAT(pick("Hum", true), IsEmpty());
    EXPECT_THAT(pick("Balm", true), ElementsAre("Heal"));
    EXPECT_THAT(pick("Quiet", false), IsEmpty());
    EXPECT_THAT(pick("Unknown", false), IsEmpty());
}

TEST_F(SoundsManagerTest, LeavingSilencesShotsEnemiesAndTheHero) {
    auto& drifter = Standing("Drifter");
    // The section is handed out as const, but the enemy has to be in its list to be among those
    // silenced on leaving.
    const_cast<SectionData*>(level.GetCurrentSectionData())->enemies.push_back(&drifter);
    BattleEvents().EnemyEnabled.Publish(drifter);
    BattleEvents().BulletEmission.Publish({.host = shot, .abilityName = "Hum"});
    sounds.PlaySoundByName("SawLoop", &hero->Owner());
    // DrifterHum of the enemy, AuraLoop of the shot and SawLoop of the hero.
    EXPECT_EQ(Engine::Sounds().Heard().size(), 3u);
    BattleEvents().BeforeExitToMain.Publish();
    EXPECT_THAT(Engine::Sounds().Heard(), IsEmpty());
}

TEST_F(SoundsManagerTest, WaterFollowsTheSectionAndAnEmptyOneIsNoVictory) {
    SectionData wet, dry, unknown;
    wet.soundMetadata = {true, WorldType::Lava};
    dry.soundMetadata = {false, WorldType::Lava};
    // The second section has no sound metadata and leaves the water running; only the dry one
    // below stops it.
    for (auto* section : {&wet, &unknown}) BattleEvents().SectionChanged.Publish(*section);
    EXPECT_TRUE(Engine::Sounds().IsPlaying("LavaWater"));
    BattleEvents().SectionChanged.Publish(dry);
    // This section had no enemies, so clearing it plays nothing.
    BattleEvents().SectionClean.Publish(dry);
    EXPECT_THAT(Engine::Sounds().Heard(), IsEmpty());
}

TEST_F(SoundsManagerTest, AHazardIsKnownByItsClassAndGearByItsType) {
    // The class Tile matches the record with MapItemType::Tile from Config(), whose loop runs
    // until the hazard is deactivated.
    auto& hazard = shot.Add<Tile>();
    hazard.Activate();
    EXPECT_TRUE(Engine::Sounds().IsPlaying("SawLoop", &shot));
    hazard.Deactivate();
    EXPECT_FALSE(Engine::Sounds().IsPlaying("SawLoop", &shot));
    asked();
    for (auto* gear : {"WoolSocks", "SunMedallion", "LeatherCap"})
        BattleEvents().GearPickedUp.Publish(*LoadAsset<Gear>(gear));
    EXPECT_THAT(asked(), ElementsAre("Cloth", "Jewel", "ChainMail"));
}

TEST_F(SoundsManagerTest, TheInterfaceChoosesByKind) {
    sounds.UI.PlayRouletteReward({});
    sounds.UI.PlayRouletteReward(RewardType::Gems);
    sounds.UI.PlayLootBoxSound(LootBoxSoundItem::PieceToBar);
    sounds.UI.PlayLootBoxSound(LootBoxSoundItem::ChestJumpMap);
    sounds.UI.PlaySpecialOfferOpen(SpecialOfferCategory::None);
    sounds.UI.PlayMenuWorldSound(WorldType::Cemetery);
    // For the menu the order matters: the old music stops, the world is switched, and only then
    // does the music start again.
    EXPECT_THAT(asked(), ElementsAre("Reward", "PrizeGems", "ChestJumpFar", "Bag", "MenuMusicStop",
                                     "current_world=cemetery", "MenuMusic"));
    EXPECT_TRUE(Engine::Sounds().IsPlaying("CemeteryMenu"));

    // With game time standing still, the end of the count has to come by real time. It arrives by
    // itself within 1.1 seconds.
    Engine::Time().scale = 0;
    sounds.UI.PlayResourceIncrementStart(ResourceType::Energy);
    sounds.UI.PlayResourceIncrementStart(ResourceType::Gem);
    test.Seconds(1.1);
    EXPECT_THAT(asked(), ElementsAre("GemCount", "GemCountStop"));
}

// ---- Components that play sounds

namespace {

struct SoundComponentsTest : Arena {
    SoundComponentsTest() {
        // Components play through the manager of the running game, which also needs a host before
        // it posts anything.
        Runtime::SoundsManager().AssignHostGO(Object::Make("host"));
        asked();
    }
    SoundRequests asked;
    Object& thing = Object::Make("thing");
};

}  // namespace

TEST_F(SoundComponentsTest, AnObjectIsHeardThroughItsLife) {
    // The object is inactive while the components are added, so their sounds are filled in before
    // enabling plays them.
    thing.SetActive(false);
    thing.Add<BackgroundLoop>().loopSound = {"AuraLoop"};
    auto& life = thing.Add<LifeCycleSound>();
    life.startSound = {"Pop"}, life.enableSound = {"Card"}, life.disableSound = {"Swipe"}, life.destorySound = {"Thud"};
    auto& timed = thing.Add<AnimationEventSound>();
    thing.SetActive(true);
    test.Frames();
    timed.OnCustomSound("");
    timed.OnCustomSound("Dig");
    // The enable sound and the loop come before the start sound. The empty custom name is silent,
    // and only the custom sound is tied to the object.
    EXPECT_THAT(asked(), ElementsAre("Card", "AuraLoop", "Pop", "Dig@thing"));
    thing.Destroy();
    EXPECT_THAT(asked(), testing::UnorderedElementsAre("Swipe", "Thud", "stop AuraLoop"));
}

TEST_F(SoundComponentsTest, PauseSwitchesAreNotCounted) {
    thing.Add<PauseStateSwitch>();
    Object::Make("other").Add<PauseStateSwitch>();
    // Both switches have turned the state on, yet one of them going inactive turns it off while
    // the other is still active: the last change wins.
    EXPECT_EQ(Engine::Sounds().Switch("STATE_window_overlay"), "STATE_window_overlay_on");
    thing.SetActive(false);
    EXPECT_EQ(Engine::Sounds().Switch("STATE_window_overlay"), "STATE_window_overlay_off");
}

TEST_F(SoundComponentsTest, APressIsSilentOnADeadButtonAndWhenItScrolls) {
    auto& button = thing.Add<Button>();
    auto& press = thing.Add<PressSound>();
    press.sound = {"Buy"};
    // Presses at (100, 100) and then moves by the given pixels. The input takes positions as
    // fractions of the screen, hence the division. The frames that follow give the press time to
    // tell a tap from a scroll.
    auto pressAndMove = [&](glm::vec2 pixels) {
        PointerEvent down{.position = {100, 100}};
        press.OnPointerDown(down);
        Engine::Input().Move((down.position + pixels) / Engine::Screen().Size());
        test.Frames(2);
        return asked();
    };
    // Moving 40 pixels sideways and 4 down is still a press, while 6 pixels up is a scroll and
    // silent.
    EXPECT_THAT(pressAndMove({40, 4}), ElementsAre("Buy"));
    EXPECT_THAT(pressAndMove({0, -6}), IsEmpty());
    button.interactable = false;
    EXPECT_THAT(pressAndMove({0, 0}), IsEmpty());
}
