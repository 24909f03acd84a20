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

/// Changes from the menu to a battle and back. Each scene that can be left has a SceneChanger. Its `overlay` is a
/// curtain that fades out when the scene has started, and fades in before the next scene loads.
class SceneChanger : public Component {
public:
    /// The SceneChanger of the newest visible scene, or else of any other scene; nullptr if there is none.
    static SceneChanger* Instance();

    /// Opens the menu. When a battle is left, its abilities and sounds end first, and the change begins a tenth of a
    /// second later. `whenThere` is called before the menu becomes visible.
    void ChangeToMain(std::function<void()> whenThere = {});
    Task<std::shared_ptr<SceneLoading>> ChangeToBattleMap(std::string levelName, BattleMapInput input);
    /// Loads a scene. The old one stays until the curtain covers the screen.
    Task<std::shared_ptr<SceneLoading>> ChangeScene(std::string sceneName, bool fromBundle = false);

    void OnCreate() override;
    void OnStart() override { LiftCurtain(); }

private:
    void LiftCurtain();
    Tween AnimateChangeScene();
    // Static, since the task must go on after this component was destroyed with its scene.
    static Task<std::shared_ptr<SceneLoading>> OpenBattle(Ref<SceneChanger>, std::string levelName, BattleMapInput);

    Ref<FadeGroup> overlay;

public:
    FIELDS(SceneChanger, overlay)
};
