/*
 * This fixture loads a small battle from a scene text, waits until it runs and then takes the
 * fight out of it, so that tests can study drops and skills undisturbed. Its helpers reach the
 * hero, the enemies, the drops and the HUD through the global battle state, so they work only
 * while the map is loaded. A test may plant drops with Plan, kill the enemies itself or walk the
 * hero into the next section.
 */
#pragma once

#include "abilities/AbilityNextGen.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/DropController.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/LevelGame.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "engine/ui/graphics/Text.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

/// A battle in which nobody fights. The first section contains a hero and two enemies, a Biter and a Ram. In the second
/// one, an ability lies on the floor.
class DropBattle : public LevelGame {
protected:
    DropBattle()
        : LevelGame(R"(
- {template: Battle, AbilityDropBlackList: {blackList: [Venom], rawBlackList: "Frost, ,Ember "}}
- name: "[Root]"
  MapInfo: {worldObjects: Forest}
  children:
    - name: "[Section 0] - start"
      template: Section
      SectionTemplate: {size: [10, 16], topWidth: 10}
      children:
        - {at: [0, 0, -5], MapItemPlayer: {}}
        - {at: [-3, 0, 4], MapItemEnemy: {data: Biter}}
        - {at: [3, 0, 4], MapItemEnemy: {data: Ram}}
    - name: "[Section 1] - end"
      template: Section
      at: [0, 0, 16]
      SectionTemplate: {size: [10, 16], bottomWidth: 10}
      children:
        - {at: [-3, 0, 6], MapItemEnemy: {data: Lobber}}
        - {name: Lying, template: AbilityDrop, at: [3, 0, 0], AbilityDrop: {nextGenAbility: Pierce}}
        - {name: Grid, BoxCollider: {size: [4, 1, 2.82], trigger: true}, GridOverlay: {}}
)") {
        // Frames pass until the map has a hero and its first enemy is enabled. The hero is asked
        // for first, so at(0) isn't reached before he is there.
        Engine::Scenes().LoadNow("Map");
        while (!CurrentMap().Player() || !CurrentMap().GetAllEnemies().at(0)->Enabled()) test.Frames();
        Attack().DenyAttack();
        // This comes after the wait, because an enemy that is disabled too early could still be
        // enabled by the start of the map.
        for (auto* enemy : CurrentMap().GetAllEnemies()) enemy->Enable(false);
        test.Frames(2);
    }

    static Player& Hero() { return *CurrentMap().Player(); }
    static PlayerAttack& Attack() { return *Hero().Attack(); }
    // The index is looked up anew on each call, so it means whatever the list of enemies holds at
    // that moment.
    static Combat& Foe(std::size_t index) { return *CurrentMap().GetAllEnemies().at(index); }
    static DropController& Drops() { return *Runtime::OnBattle().DropController; }
    static ActiveAbilityExecutor& Executor() { return *Runtime::OnBattle().ActiveAbilityExecutor; }
    static std::shared_ptr<Ability> Make(const std::string& id) { return DropController::GetAbility(id); }
    static Object& Hud(std::string_view name) { return *Executor().Owner().FindDeep(name); }
    static bool Has(const std::string& id) {
        return std::ranges::any_of(Attack().Abilities(), [&](auto& ability) { return ability->id == id; });
    }
    /// An ability that gets into one of the hero's slots when he picks it up.
    static std::shared_ptr<Ability> Skill(const std::string& id, int uses) {
        auto skill = Make(id);
        skill->canBeActiveAbility = true;
        skill->pickupAction = AbilityPickupAction::Pickup;
        skill->pickupCount = uses;
        return skill;
    }
    void GoToNextSection() {
        Foe(0).Die();
        Foe(1).Die();
        // The hero walks until the section index changes. The limit of 600 frames keeps a closed
        // passage from hanging the test.
        Engine::Input().Hold("Up");
        for (int i = 0; i < 600 && CurrentMap().CurrentSectionIndex() == 0; ++i) test.Frames();
        Engine::Input().Let("Up");
    }
    /// Does what happens when the hero enters a section for which the balance defines these drops.
    static void Plan(std::vector<LevelSectionDrop> drops) {
        // The map hands out its section as const, hence the cast. The drops have to be in place
        // before the event is published, because its listeners get this same section.
        auto& section = const_cast<SectionData&>(*CurrentMap().GetCurrentSectionData());
        section.meta.drops = std::move(drops);
        BattleEvents().SectionChanged.Publish(section);
    }
};
