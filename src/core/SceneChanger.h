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

/// Changes from the menu to a battle and back. Every scene that can be left has one; it lifts a curtain when the scene
/// has started and lowers it before the next one loads.
class SceneChanger : public Component {
public:
    /// The SceneChanger of the newest scene; nullptr when no scene has one.
    static SceneChanger* Instance();

    /// From a battle the change starts a moment later, so that the fighters can finish first. `whenThere` is called
    /// before the menu is first seen.
    void ChangeToMain(std::function<void()> whenThere = {});
    Task<std::shared_ptr<SceneLoading>> ChangeToBattleMap(std::string levelName, BattleMapInput input);
    /// The old scene stays until the curtain covers the screen.
    Task<std::shared_ptr<SceneLoading>> ChangeScene(std::string sceneName, bool fromBundle = false);

    void OnCreate() override;
    void OnStart() override { LiftCurtain(); }

private:
    void LiftCurtain();
    Tween AnimateChangeScene();
    // Static, since it must continue after this component has been destroyed with its scene.
    static Task<std::shared_ptr<SceneLoading>> OpenBattle(Ref<SceneChanger>, std::string levelName, BattleMapInput);

    Ref<FadeGroup> overlay;

public:
    FIELDS(SceneChanger, overlay)
};
