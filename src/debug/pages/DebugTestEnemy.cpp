/*
 * Loads the enemy designs on request, filters them by the typed query and turns the result into
 * buttons grouped by world. The designs, the query and the search results live in one engine-wide
 * `KnownEnemies`, not in the page. The load button and the search field both lead to
 * `BuildEnemyList`, which does nothing until a load has finished. Each button then carries its own
 * enemy into a test battle.
 */
#include "debug/pages/DebugTestEnemy.h"

#include <set>

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "core/Runtime.h"
#include "debug/battle/TestEnemyBattle.h"
#include "debug/panel/DebugRow.h"
#include "engine/EngineLocal.h"
#include "engine/base/Letters.h"
#include "engine/data/OrderedMap.h"
#include "engine/ui/controls/Button.h"
#include "settings/bundles/PlayModeSettings.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "sound/SoundsManager.h"

namespace {

using KindsByWorld = OrderedMap<WorldType, std::set<std::string>>;

struct KnownEnemies {
    std::optional<KindsByWorld> allEnemiesCache;  // empty until the enemies have been loaded
    std::map<std::string, std::shared_ptr<EnemyDesignerData>> allEnemiesDatas;
    std::map<std::string, KindsByWorld> queryCache;
    std::string query;

    const KindsByWorld& Found() {
        if (IsBlank(query)) return *allEnemiesCache;
        // A new query starts as a copy of the full list, from which the names that don't match are
        // erased in place; a repeated query skips that work. The key is in lower case, so "Orc"
        // and "orc" share one result.
        auto [cached, isNew] = queryCache.try_emplace(LowerCase(query), *allEnemiesCache);
        auto misses = [&key = cached->first](auto& name) { return LowerCase(name).find(key) == std::string::npos; };
        if (isNew)
            for (auto& [world, names] : cached->second) std::erase_if(names, misses);
        return cached->second;
    }
};

}  // namespace

void DebugTestEnemy::OnCreate() {
    prefEnemyButton->SetActive(false);
    prefCategory->SetActive(false);
}

void DebugTestEnemy::OnPanelEnable() {
    BuildEnemyList();
    // Dropped in `OnPanelDisable`; otherwise each opening would add another handler for the same
    // input.
    searching += input->onChange.Subscribe([this] { HandleSearch(input->Value()); });
}

void DebugTestEnemy::HandleSearch(const std::string& text) {
    EngineLocal<KnownEnemies>().query = text;
    BuildEnemyList();
}

void DebugTestEnemy::HandleLoadBtnClick() {
    loadingText->SetActive(true);
    LoadAllEnemies([self = Ref<DebugTestEnemy>(this)] {
        // The page may be gone by the time the load ends.
        if (!self) return;
        self->loadingText->SetActive(false);
        self->BuildEnemyList();
    });
}

Task<> DebugTestEnemy::LoadAllEnemies(std::function<void()> callback) {
    if (!Runtime::ConstantGameSettings().isDebug) co_return;
    auto designs = co_await PlayModeSettingsProvider::Load().GetAllEnemiesList();
    auto& known = EngineLocal<KnownEnemies>();
    known.allEnemiesCache.emplace();
    known.allEnemiesDatas.clear();
    for (auto& design : designs) {
        if (!design) continue;
        // If two designs share a base name, the first keeps the entry.
        known.allEnemiesDatas.emplace(design->BaseName(), design);
        (*known.allEnemiesCache)[design->HomeWorld()].insert(design->BaseName());
    }
    callback();
}

void DebugTestEnemy::BuildEnemyList() {
    auto& known = EngineLocal<KnownEnemies>();
    if (!known.allEnemiesCache) return;
    // Iterates over a copy, since `Destroy` takes children out of the live list.
    for (auto* old : std::vector(container->Children())) old->Destroy();
    for (auto& [world, names] : known.Found()) {
        // A search can leave a world with an empty set, which gets no heading.
        if (!names.empty()) AddDebugRow(*prefCategory, std::string(NameOf(world)), container.Get());
        for (auto& name : names) {
            auto& item = AddDebugRow(*prefEnemyButton, name, container.Get()).Add<DebugTestEnemyItem>();
            item.enemyName = name;
            item.enemyData = known.allEnemiesDatas[name];
        }
    }
}

void DebugTestEnemyItem::OnCreate() {
    Owner().Find<Button>()->onClick.Subscribe([this] { OnClick(); });
}

void DebugTestEnemyItem::OnClick() {
    Runtime::SoundsManager().UI.PlayDefaultBtnClick();
    DebugView::Close();
    StartTestBattle(enemyData);
}
