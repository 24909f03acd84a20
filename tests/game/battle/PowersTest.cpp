/*
 * Plays whole fights to check what gear and abilities do to them. One test runs the same duel
 * twice, without gear and then, after a restart, with four pieces on, and compares the numbers
 * that both duels return. The other test collects the types of the abilities that run in one
 * crowded scene and compares them with the enumerators of AbilityType. In both, health is raised
 * first, so that nobody dies before the numbers are in.
 */
#include <fmt/format.h>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityNextGen.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/events/BattleEvents.h"
#include "game/PlayedGame.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "state/records/PlayerState.h"

namespace {

class PowersTest : public PlayedGame {
protected:
    PowersTest() { Play("expect scene Main within 5"); }
    static Player& Hero() { return *CurrentMap().Player(); }

    static void PutOn(const char* name) {
        auto gear = std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(name), GearQuality::Epic, 1);
        // This is a copy. The list is extended and set as a whole, so pieces put on earlier stay
        // in it.
        auto all = Runtime::EquipData().Gear();
        all.push_back(gear);
        Runtime::EquipData().SetGear(all);
        gear->Equip();
    }

    struct Duel {
        float health, dodge, coins;
        int shot = 0, thrownBack = 0;
    };
    /// The hero shoots at a Biter, which then hits him with 20 damage.
    Duel Fight() {
        Play("open TwoFights\nwait 0.3");
        for (auto* enemy : CurrentMap().GetAllEnemies()) enemy->hp.SyncValue(200);  // one shot can't kill the enemy
        Play("wait 0.2");
        // These values must be read before the lines below set the chance of a miss to 0, or the
        // dodge would be 0 in both duels.
        Duel duel{Hero().hp.InitialValue, Hero().missPercent.Value(),
                  Runtime::OnBattle().LevelCompleteController->CoinsDropMul};
        // Without critical hits the shots of both duels can be compared, and without misses the
        // blow of 20 surely lands.
        Hero().Attack()->attackCriticalPercent.SetValue(0);
        Hero().missPercent.SetValue(0);
        Disposables listening;
        listening += BattleEvents().EnemyHit.Subscribe(
            [&](auto& hit) { (hit.sourceId == "StraightShot" ? duel.shot : duel.thrownBack) = hit.value; });
        // Ends with the first shot that does damage. If none comes within 300 frames, the shot
        // stays 0.
        for (int frames = 0; frames < 300 && !duel.shot; ++frames) test->Frames();
        auto* biter = CurrentMap().GetEnemies(BattleSide::Enemy()).at(0)->Owner().Find<Attacker>();
        // The blow names the biter as its attacker, so damage that is thrown back has someone to
        // hit.
        Hero().TakeDamage("test", biter, {20, false, false}, AttackType::Default);
        test->Frames(2);
        return duel;
    }
};

}  // namespace

TEST_F(PowersTest, GearChangesTheSameFight) {
    auto bare = Fight();
    StartAnew();
    Play("expect scene Main within 5");
    for (auto* name : {"FeatherHat", "AcornMedallion", "IronRing", "LeatherPants"}) PutOn(name);
    auto dressed = Fight();
    EXPECT_EQ(dressed.health, bare.health + 128 + 128) << "the hat and the pants";
    EXPECT_EQ(dressed.dodge, 5) << "though he has none of his own";
    EXPECT_FLOAT_EQ(dressed.coins, 1.15f);
    // A bare shot of 100 would become 100 * 1.25 + 12.7 = 137.7, so 137 and 138 would both pass.
    EXPECT_NEAR(dressed.shot, bare.shot * (1 + 0.14 + 0.11) + 12.7, 1) << "the ring, and the medallion at full health";
    EXPECT_EQ(bare.thrownBack, 0);
    EXPECT_EQ(dressed.thrownBack, 21);
}

TEST_F(PowersTest, EachTypeOfAbilityIsMetInOneFight) {
    std::set<AbilityType> met;
    BattleEvents().AbilityExecuted.Subscribe([&](auto& run) {
        auto ability = Engine::Assets().Find<Ability>(run.name);
        met.insert(ability->type);
    });
    Play("open Menagerie\nwait 0.3");
    Hero().hp.SyncValue(1e6f);
    for (auto* enemy : CurrentMap().GetAllEnemies()) enemy->hp.SyncValue(1e6f);
    // Gives up after 20 rounds of half a second. Both conditions are needed: the hero must have a
    // target, and the delayed ability must have run.
    for (int i = 0; i < 20 && !(Hero().Attack()->Target() && met.contains(AbilityType::DelayExecution)); ++i)
        Play("wait 0.5");  // waits until an enemy comes near and starts its delayed explosion
    for (auto* id :
         {"Berserk", "BlastTips", "Blades", "FireCircle", "MeteorRain", "Beam", "Drain", "CallAllies", "Whirl"})
        Play(fmt::format("give {}", id));
    Hero().Attack()->ExecuteAbility(*LoadAsset<Ability>("LuckySpinCall"));
    Play("wait 3\ngive Charm\ngive Wheel\nfight 1");

    ASSERT_TRUE(std::ranges::count(Hero().Attack()->Abilities(), "BlastTips", &Ability::id));
    met.insert(AbilityType::BulletAddition);  // this type is never executed itself: it only changes the hero's shots
    // The loop runs over the enumerators themselves, so a type that is added later fails here
    // until this fight includes it.
    for (auto& type : EnumeratorsOf(AbilityType())) EXPECT_TRUE(met.contains(AbilityType(type.number))) << type.name;
}
