/*
 * Provides a small battlefield for tests of fighters: an engine with the game's types and
 * services, an otherwise empty scene, and helpers that put fighters and walls into it. Dummy takes
 * hits and notes them, so a test can read what an attack did. TestLevel answers the questions that
 * fighters ask of a level from fields that the test fills; Place() doesn't enter fighters there.
 */
#pragma once

#include "app/Game.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/physics/Collider.h"
#include "engine/world/Layers.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "support/TestEngine.h"

/// A fighter who does nothing except record the hits on him.
class Dummy : public Combat {
public:
    // Once dead, it is no longer a target.
    bool CanAim() const override { return !isDie; }
    bool Enabled() const override { return true; }
    void Enable(bool) override {}
    void RaiseHitEvent(const HitEventData& hit) override { hits.push_back(hit.value); }
    void RaiseHPDeltaEvent(float delta) override { deltas.push_back(delta); }
    void RaiseDieEvent(const DieEventData&) override { ++deaths; }

    std::vector<int> hits;
    std::vector<float> deltas;
    int deaths = 0;
};

/// A map with one section, and with the fighters that a test adds.
class TestLevel : public LevelController {
public:
    TestLevel() {
        // "section" is already bound when this body runs, because member initializers come first.
        section = {.enemyProgression = {1, 1}, .enemyLevel = 1};
        sections.front().bounds = {{0, 0, 0}, {6, 2, 10}};
    }
    std::vector<Combat*> GetEnemies(const BattleSide& side) const override {
        std::vector<Combat*> found;
        for (auto& enemy : enemies)
            if (enemy && side == BattleSide::Enemy()) found.push_back(enemy.Get());
        return found;
    }
    ::Player* Player() const override { return player.Get(); }
    glm::vec3 EndOfSection() const override { return {0, 0, 9}; }

    std::vector<Ref<Combat>> enemies;
    // The "::" is needed because the method Player() hides the class of that name in here.
    Ref<::Player> player;
    // Creates the one section and refers to its data inside the base class's container.
    LevelSection& section = sections.emplace_back().meta;
};

/// A battle on an empty field, with all types and services that fighters need.
class Arena : public testing::Test {
protected:
    // The engine is already running, as "test" is a member. Types are registered before assets are
    // loaded, and the services exist before the scene.
    Arena() {
        RegisterGame(Engine::Types());
        auto constants = std::make_shared<ConstantGameSettings>();
        constants->gameObjects = std::make_shared<GameObjects>();
        constants->runtimeAbilities.unbreakableExtraLife = LoadAsset<Ability>("unbreakableExtraLife");
        Runtime::CreateServices(constants, std::make_shared<GameSettings>(), std::make_shared<PlayerState>());
        Engine::Scenes().LoadNow("Field");
    }

    EngineOptions Options() {
        content.Write("Field.Scene.yaml", "[{name: Battle}]");
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest).engine;
        options.content.push_back(content.path);
        // A fixed seed makes random results repeatable.
        options.seed = 1;
        return options;
    }

    // T has to be a component that can stand beside a CapsuleCollider and an Attacker. The scene
    // owns the object; the reference lasts as long as it does.
    template <class T = Dummy>
    static T& Place(glm::vec3 place, const BattleSide& side) {
        auto& object = Object::Make("fighter");
        object.SetPosition(place);
        object.Add<CapsuleCollider>();
        auto& fighter = object.Add<T>();
        object.Add<Attacker>().SetBattleSide(side);
        return fighter;
    }

    static Object& Wall(glm::vec3 place, glm::vec3 size) {
        auto& wall = Object::Make("wall");
        wall.layer = Layers::Named("Wall");
        wall.SetPosition(place);
        wall.Add<BoxCollider>().SetSize(size);
        return wall;
    }

    // Must stay above "test", whose initializer calls Options(), which writes into this folder.
    Folder content;
    TestEngine test{Options()};
};
