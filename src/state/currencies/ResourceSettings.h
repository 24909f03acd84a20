#pragma once

#include <functional>
#include <memory>

#include "core/variables/FloatVariable.h"
#include "engine/data/OrderedMap.h"

class GameSettings;
enum class GearType;
struct PlayerState;

/// The player's currencies and materials as shared counters. Setting one writes it into the saved state at once.
class ResourceSettings : public Asset {
public:
    std::shared_ptr<FloatVariable> gems, coins, keys, energy;

    void AddEnergy(int count) { energy->SetValue(energy->Value() + float(count)); }

    FloatVariable& MagicParts(const std::string& characterName) { return magicParts.At(characterName); }
    FloatVariable& Receipts(GearType type) { return receipts.At(type); }
    Signal<> OnMagicPartsUpdate, OnReceiptsUpdate;

    /// A copy of the number of a hero's parts, for showing. It changes only by SyncTempViewMagicParts(), and not while
    /// locked.
    FloatVariable& TempViewMagicParts(const std::string& characterName);
    void SyncTempViewMagicParts();
    void SetTempViewMagicPartsLocked(bool locked) { tempViewMagicPartsLocked = locked; }

    /// Connects the counters with the saved state, which must already have all heroes and gear types.
    void Init(PlayerState&, const GameSettings&);
    /// Updates the counters after the saved state was replaced.
    void Reload();

    FIELDS(ResourceSettings, gems, coins, keys, energy)

private:
    using Saved = std::function<int&()>;
    void Bind(FloatVariable&, Saved, Signal<>* update = nullptr);

    struct Binding {
        FloatVariable& counter;
        Saved saved;
    };
    std::vector<Binding> bindings;
    Disposables disposables;
    OrderedMap<std::string, FloatVariable> magicParts, tempViewMagicParts;
    bool tempViewMagicPartsLocked = false;
    OrderedMap<GearType, FloatVariable> receipts;
};
