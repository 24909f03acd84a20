#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "core/pools/Pool.h"
#include "core/pools/PoolPreset.h"

/// Owns what belongs to no scene: pools, routines and temporary objects. When the scene changes, all copies return to
/// their pools and the temporary objects are destroyed, but the routines go on. `Dispose()` destroys the context and
/// everything that it owns.
class SOContext : public Component {
public:
    static SOContext& Make(const std::string& label = "");
    void Dispose() { Owner().Destroy(); }

    /// Creates the pools of each preset, and fills them with copies. Ignores presets and pools that it already knows.
    void InitPoolPresets(const std::vector<std::shared_ptr<PoolPreset>>&);
    /// Returns the pool for this template, which is found by the template's name, or creates it with `initCount`
    /// copies.
    Pool& GetPool(const std::shared_ptr<Template>& prefab, int initCount = 5);
    bool IsPoolExists(const Template& prefab) const { return pools.contains(prefab.Root().name); }
    const std::map<std::string, std::unique_ptr<Pool>>& GetPools() const { return pools; }

    /// Creates an object that exists until the active scene changes.
    Object& CreateTempGameObject(const std::string& name);

    /// Runs `action` after `seconds` of game time, or at the end of this frame if `seconds` is 0.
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
