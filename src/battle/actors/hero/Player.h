#pragma once

#include <optional>

#include "battle/actors/combat/Combat.h"
#include "state/heroes/PlayerSettingsSync.h"

class PlayerAttack;
class PlayerMovement;

/// The hero in a battle.
class Player : public Combat {
public:
    /// Components of the hero that read his settings, such as his speed.
    class IOnPlayerSerringsSync {
    public:
        virtual ~IOnPlayerSerringsSync() = default;
        virtual void OnSyncSettings(PlayerSettingsSync&) = 0;
    };

    /// Applies the health, damage and speed of the hero at his current level, and his gear.
    void SyncSettings(PlayerSettingsSync);
    PlayerSettingsSync* Settings() { return settings ? &*settings : nullptr; }
    int Level() const { return settings ? settings->Level() : 0; }

    PlayerAttack* Attack() const;
    PlayerMovement* Movement() const;

    bool CanAim() const override { return !isDie; }
    bool Enabled() const override;  ///< whether the hero can move
    void Enable(bool) override;
    bool IsPlayer() const override { return true; }

    void OnCreate() override;
    void OnFrame() override;

protected:
    void RaiseHitEvent(const HitEventData&) override;
    void RaiseHPDeltaEvent(float delta) override;
    void RaiseDieEvent(const DieEventData&) override;

private:
    bool wasHit = false, hasAttacked = false;  // whether the hero was hit, or attacked, since the last frame
    std::optional<PlayerSettingsSync> settings;

public:
    FIELDS_WITH_BASE(Player, Combat)
};
