#pragma once

#include "Game.h"
#include "StartOptions.h"
#include "abilities/AbilityContext.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/TestFighter.h"
#include "abilities/bullets/BulletWorld.h"
#include "core/ConstantGameSettings.h"
#include "core/Runtime.h"
#include "engine/data/Document.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "settings/GameObjects.h"
#include "settings/GameSettings.h"
#include "state/PlayerState.h"
#include "support/TestEngine.h"

/// An empty battle with the game's own content: a hero at 0, 0, 0 who looks along z, and whom a test adds.
class AbilityBattle : public testing::Test {
protected:
    AbilityBattle() {
        RegisterGame(Engine::Types());
        auto constants = std::make_shared<ConstantGameSettings>();
        constants->gameObjects = std::make_shared<GameObjects>();
        Runtime::CreateServices(constants, std::make_shared<GameSettings>(), std::make_shared<PlayerState>());
        Engine::Scenes().LoadNow("Field");
        hero = &TestFighter::Make("Player", {0, 0, 0});
    }

    static EngineOptions Options(const Folder& folder) {
        folder.Write("Field.Scene.yaml", "[{name: Battle}]");
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest).engine;
        options.content.push_back(folder.path);
        options.seed = 1;
        return options;
    }

    static TestFighter& Enemy(glm::vec3 place) { return TestFighter::Make("Enemy", place); }
    static Object& Wall(glm::vec3 place, glm::vec3 size) {
        auto& wall = Object::Make("wall");
        wall.layer = Layers::Named("Wall");
        wall.SetPosition(place);
        wall.Add<BoxCollider>().SetSize(size);
        return wall;
    }

    /// An ability as a file would describe it.
    static std::shared_ptr<AbilityNextGen> Describe(std::string_view yaml) {
        auto ability = std::make_shared<AbilityNextGen>();
        Read(ParseYaml(yaml, "test"), *ability, {.document = "test", .strict = true});
        return ability;
    }
    static std::function<void()> Execute(const Ability& ability, IAbilityEnemy& owner,
                                         const AbilityContext& context = {}) {
        return ability.Execute(context, Runtime::AbilityEnvironment(), owner);
    }
    static const std::vector<Bullet>& Bullets() { return Runtime::OnBattle().BulletWorld->Bullets(); }

    Folder content;
    TestEngine test{Options(content)};
    TestFighter* hero;
};
