/*
 * Checks three tools of a battle in one run: the shaking camera, a key that gives the hero a test
 * ability, and the order in which a battle is wound up. Events are published or subscribed to on
 * the battle's own event service, and the hero is reached through the level controller.
 */
#include "abilities/AbilityContextController.h"
#include "abilities/AbilityNextGen.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "core/tools/CameraShakeRig.h"
#include "debug/ApplyAbilityByPress.h"
#include "engine/data/Document.h"
#include "game/PlayedGame.h"

TEST_F(PlayedGame, ABattleShakesTakesTestAbilitiesAndEndsThemBeforeItIsLeft) {
    Play("expect scene Main within 5\nopen TwoSections\nwait 1");
    auto& battle = Runtime::EventService().Battle;
    battle.CameraShake.Publish(CamShakeType::Big);
    EXPECT_GT(Engine::Scenes().FindFirst<CameraNoise>()->amplitude, 0);

    auto& hero = Runtime::OnBattle().LevelController->Player()->Owner();
    auto& abilities = hero.Find<PlayerAttack>()->Abilities();
    auto name = abilities.at(0)->Name();
    // Fills the component as a scene file would, with a list of one ability that the hero already
    // has. Pressing G must still add it, as a second copy.
    Read(ParseYaml("list: [" + name + "]", "test"), hero.Add<ApplyAbilityByPress>());
    auto before = abilities.size();
    Play("hold G 0");
    EXPECT_EQ(abilities.size(), before + 1);

    std::vector<std::string> order;
    // The callback runs when the ability is ended. Leaving must end it before BeforeExitToMain is
    // published, so that its clean-up still finds the battle.
    Runtime::OnBattle().AbilityContextController->RegisterAbility({}, LoadAsset<AbilityNextGen>(name),
                                                                  [&] { order.push_back("ended"); });
    battle.BeforeExitToMain.Subscribe([&] { order.push_back("exit"); });
    SceneChanger::Instance()->ChangeToMain();
    EXPECT_THAT(order, testing::ElementsAre("ended", "exit"));
}
