#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/flow/Task.h"
#include "engine/flow/Tween.h"
#include "engine/ui/Visual.h"
#include "engine/world/Object.h"

class SceneLoading;
struct BattleMapInput;

/// Brings the player from the menu to a battle and back. Every scene that can be left has one; it lifts a curtain when
/// the scene has started and lowers it before the next one loads.
class SceneChanger : public Component {
public:
    /// That of the newest scene; nullptr when no scene has one.
    static SceneChanger* Instance();

    /// Out of a battle it goes a moment later, so that whoever fights there can end first. `whenThere` is called before
    /// the menu is first seen.
    void ChangeToMain(std::function<void()> whenThere = {});
    Task<std::shared_ptr<SceneLoading>> ChangeToBattleMap(std::string levelName, BattleMapInput input);
    /// The old scene stays until the curtain is down.
    Task<std::shared_ptr<SceneLoading>> ChangeScene(std::string sceneName, bool fromBundle = false);

    void OnCreate() override;
    void OnStart() override { LiftCurtain(); }

private:
    void LiftCurtain();
    Tween AnimateChangeScene();
    // The change goes on when this has gone with its scene.
    static Task<std::shared_ptr<SceneLoading>> OpenBattle(Ref<SceneChanger>, std::string levelName, BattleMapInput);

    Ref<FadeGroup> overlay;

public:
    FIELDS(SceneChanger, overlay)
};
