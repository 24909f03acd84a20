#pragma once

#include <functional>
#include <memory>
#include <string>

#include "debug/panel/DebugView.h"
#include "engine/flow/Task.h"
#include "engine/ui/controls/InputField.h"

class EnemyDesignerData;

/// Lists every kind of enemy by its world, or only those that match a search.
class DebugTestEnemy : public Component, public IDebugPanelEvents {
public:
    void HandleLoadBtnClick();
    void HandleSearch(const std::string& text);
    /// Loads the list of all enemies, which is kept for the rest of the run. Cached results of earlier searches aren't
    /// updated.
    static Task<> LoadAllEnemies(std::function<void()> callback);
    void BuildEnemyList();

    void OnCreate() override;
    void OnPanelEnable() override;
    void OnPanelDisable() override { searching.Dispose(); }

private:
    Ref<Object> container, prefEnemyButton, prefCategory;
    Ref<InputField> input;
    Ref<Object> loadingText;
    Disposables searching;

public:
    FIELDS(DebugTestEnemy, container, prefEnemyButton, prefCategory, input, loadingText)
    CALLS(HandleLoadBtnClick)
};

/// A button in the list of enemies: starts a battle against its enemy alone.
class DebugTestEnemyItem : public Component {
public:
    std::string enemyName;
    std::shared_ptr<EnemyDesignerData> enemyData;

    void OnClick();
    void OnCreate() override;

    FIELDS(DebugTestEnemyItem)
};
