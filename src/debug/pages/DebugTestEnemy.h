#pragma once

#include <functional>
#include <memory>
#include <string>

#include "debug/panel/DebugView.h"
#include "engine/flow/Task.h"
#include "engine/ui/controls/InputField.h"

class EnemyDesignerData;

/// Lists every kind of enemy under its world, or those that a search finds.
class DebugTestEnemy : public Component, public IDebugPanelEvents {
public:
    void HandleLoadBtnClick();
    void HandleSearch(const std::string& text);
    /// For all pages, and for the whole run. A search that was made before goes on finding what it found then.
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

/// A button of that list: the hero meets this enemy alone.
class DebugTestEnemyItem : public Component {
public:
    std::string enemyName;
    std::shared_ptr<EnemyDesignerData> enemyData;

    void OnClick();
    void OnCreate() override;

    FIELDS(DebugTestEnemyItem)
};
