#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/pools/Pool.h"
#include "core/pools/PoolPreset.h"

/// The home of what outlives a scene but is tidied when scenes change: pools, routines that belong to no object of a
/// scene, and objects for a while. It ends by Dispose(), with its pools and routines.
class SOContext : public Component {
public:
    static SOContext& Make(const std::string& label = "");
    void Dispose() { Owner().Destroy(); }

    /// Each preset counts once. A pool that stands already keeps its size.
    void InitPoolPresets(const std::vector<std::shared_ptr<PoolPreset>>&);
    /// Pools are known by the names of their templates.
    Pool& GetPool(const std::shared_ptr<Template>& prefab, int initCount = 5);
    bool IsPoolExists(const Template& prefab) const { return pools.contains(prefab.Root().name); }
    const std::map<std::string, std::unique_ptr<Pool>>& GetPools() const { return pools; }

    /// Until the next change of the active scene.
    Object& CreateTempGameObject(const std::string& name);

    /// After so many seconds of game time; at the end of this frame when there are none.
    void ExecuteAfter(float seconds, std::function<void()> action);
    void ExecuteAfter(flow::WaitAwaiter after, std::function<void()> action);

    void OnCreate() override;
    void OnDestroy() override { pools.clear(); }
    std::string Describe() const override { return Owner().name; }

private:
    void OnSceneChanged();

    std::map<std::string, std::unique_ptr<Pool>> pools;
    std::set<std::string> prewarmPoolInit;  // presets that were applied
};
