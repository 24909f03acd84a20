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
    /// The list is loaded once for all pages. The results of earlier searches aren't updated.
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

/// A button of that list: starts a battle against this enemy alone.
class DebugTestEnemyItem : public Component {
public:
    std::string enemyName;
    std::shared_ptr<EnemyDesignerData> enemyData;

    void OnClick();
    void OnCreate() override;

    FIELDS(DebugTestEnemyItem)
};
