/*
 * Sets up a small closed battlefield in which tests let enemies act against a passive hero. The
 * constructor builds floor and walls, bakes the ground for walking and registers the level; after
 * that a test brings enemies, with their own behaviour or one given in YAML, and runs time. The
 * level's list of enemies is shared by the tests and the game.
 */
#pragma once

#include "battle/actors/Arena.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/data/Document.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavSurface.h"

/// A field with walls around it, 12 units wide and 20 units long. In the middle stands a hero who does nothing.
class EnemyArena : public Arena {
protected:
    // The walls are 1 thick and centred at 6.5 and 10.5, so their inner faces are at 6 and 10.
    // Tests rely on these numbers.
    EnemyArena() {
        Runtime::GameSettings().data = LoadAsset<GameSettings>("GameSettings")->data;
        Box("Floor", {0, -0.5f, 0}, {14, 1, 22});
        for (float side : {-1.f, 1.f}) {
            Box("Wall", {side * 6.5f, 1, 0}, {1, 3, 22});
            Box("Wall", {0, 1, side * 10.5f}, {14, 3, 1});
        }
        // Baking comes after the boxes. Who adds a wall later has to bake again.
        field.Add<NavSurface>().Bake();
        hero = LoadAsset<Template>("Hero")->Copy().Find<Player>();
        hero->Attack()->allowAttack = false;
        // Enough to survive long tests, so that lost health can be measured.
        hero->hp.SyncValue(100000);
        level.player = hero;
        Runtime::OnBattle().LevelController = &level;
        // Enemies whom others call during the fight get into the list this way; Bring adds its
        // own.
        Runtime::EventService().Battle.Spawn.Subscribe([this](Enemy& enemy) { level.enemies.push_back(&enemy); });
    }

    Object& Box(const char* layer, glm::vec3 place, glm::vec3 size) {
        auto& box = Object::Make(layer, &field);
        box.layer = Layers::Named(layer);
        box.SetPosition(place);
        box.Add<BoxCollider>().SetSize(size);
        return box;
    }

    /// Adds an enemy of this kind, who begins to fight at once.
    Enemy& Bring(const std::string& kind, glm::vec3 place, std::shared_ptr<Behaviour> behaviour = nullptr) {
        auto& enemy = LoadAsset<EnemyDesignerData>(kind)->Create(1, level.section.enemyProgression, place);
        level.enemies.push_back(&enemy);
        // The tree is replaced before the enemy is enabled, so he doesn't begin with his usual
        // behaviour.
        if (behaviour) Tree(enemy).SetBehaviour(std::move(behaviour));
        enemy.Enable(true);
        enemy.attacksFrom = 0;
        return enemy;
    }
    /// Adds an enemy whose behaviour tree is written in YAML.
    Enemy& Bring(glm::vec3 place, std::string_view behaviour) { return Bring("Biter", place, Think(behaviour)); }

    static std::shared_ptr<Behaviour> Think(std::string_view yaml) {
        auto behaviour = std::make_shared<Behaviour>();
        Reading how{.document = "test", .strict = true};
        behaviour->ReadFile(ParseYaml(yaml, "test"), behaviour.get(), TypeOf<Behaviour>(), how);
        return behaviour;
    }
    static BehaviourTree& Tree(const Enemy& enemy) { return *enemy.Owner().Find<BehaviourTree>(); }
    static glm::vec3 Place(const Enemy& enemy) { return enemy.Owner().Position(); }
    float Apart(const Enemy& enemy) const { return glm::distance(Place(enemy), hero->Owner().Position()); }

    // These are made before the body of the constructor runs, which already uses both.
    Object& field = Object::Make("field");
    TestLevel& level = Object::Make("level").Add<TestLevel>();
    Player* hero;
};
