#pragma once

#include <functional>
#include <memory>

#include "core/variables/FloatVariable.h"
#include "engine/data/OrderedMap.h"

class GameSettings;
enum class GearType;
struct PlayerState;

/// The player's currencies and materials as counters that all modules share. Setting a counter also sets the saved
/// state.
class ResourceSettings : public Asset {
public:
    std::shared_ptr<FloatVariable> gems, coins, keys, energy;

    void AddEnergy(int count) { energy->SetValue(energy->Value() + float(count)); }

    FloatVariable& MagicParts(const std::string& characterName) { return magicParts.At(characterName); }
    FloatVariable& Receipts(GearType type) { return receipts.At(type); }
    Signal<> OnMagicPartsUpdate, OnReceiptsUpdate;

    /// The number of a hero's parts that screens show. It follows the real number only when SyncTempViewMagicParts() is
    /// called while it isn't locked.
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
