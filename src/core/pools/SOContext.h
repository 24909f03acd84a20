#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/pools/Pool.h"
#include "core/pools/PoolPreset.h"

/// Owns what outlives a scene but is cleaned up when scenes change: pools, routines that belong to no object of a
/// scene, and temporary objects. `Dispose()` ends it with all of them.
class SOContext : public Component {
public:
    static SOContext& Make(const std::string& label = "");
    void Dispose() { Owner().Destroy(); }

    /// Applies each preset once. An existing pool keeps its size.
    void InitPoolPresets(const std::vector<std::shared_ptr<PoolPreset>>&);
    /// Pools are found by the names of their templates.
    Pool& GetPool(const std::shared_ptr<Template>& prefab, int initCount = 5);
    bool IsPoolExists(const Template& prefab) const { return pools.contains(prefab.Root().name); }
    const std::map<std::string, std::unique_ptr<Pool>>& GetPools() const { return pools; }

    /// The object lives until the active scene changes.
    Object& CreateTempGameObject(const std::string& name);

    /// Waits for so many seconds of game time, or for the end of this frame when `seconds` is 0.
    void ExecuteAfter(float seconds, std::function<void()> action);
    void ExecuteAfter(flow::WaitAwaiter after, std::function<void()> action);

    void OnCreate() override;
    void OnDestroy() override { pools.clear(); }
    std::string Describe() const override { return Owner().name; }

private:
    void OnSceneChanged();

    std::map<std::string, std::unique_ptr<Pool>> pools;
    std::set<std::string> prewarmPoolInit;  // names of the presets that were applied
};
