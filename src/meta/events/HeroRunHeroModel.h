#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/events/ReactiveProperty.h"
#include "engine/world/Ref.h"
#include "meta/events/CommonGameEventModel.h"

class GameSettings;
struct HeroRunData;
struct HeroRunHeroData;
struct HeroRunSettings;

/// One of the three heroes that are drawn for a hero run event. After each battle, the hero is dead for some hours.
/// Changes are written to the saved record. Each purchase is one `GrantStep`; its callback gets true if it was made.
class HeroRunHeroModel : public Destroyable {
public:
    using Action = std::function<void()>;
    using Answer = std::function<void(bool)>;

    HeroRunHeroModel(const GameSettings&, int index, Action reRoll, Action revive, Action rent,
                     ReactiveProperty<bool>& isEventActive);

    ReactiveProperty<bool> IsAlive;
    ReactiveProperty<std::string> HeroName;
    ReactiveProperty<bool> IsHeroAllowed;  ///< whether the player has parts of the hero, or has rented him

    static HeroRunData& MyData();
    HeroRunHeroData& MyHeroData() const;
    const HeroRunSettings& MySettings() const;

    /// Reads the values from the saved record. From then on, changes are written to it.
    void OnEventActive();
    /// Called before the record is replaced. Changes aren't written until the next call of OnEventActive().
    void StopFollowingRecord();

    bool IsHeroOpenedByParts() const;
    bool CalculateIsAllowed() const;
    void RecalculateHeroAllowed() { IsHeroAllowed.SetValue(CalculateIsAllowed()); }
    /// Shows an ad. After that, the hero can be used for one battle.
    void RentHeroIntent(Answer = {});

    int RerollPrice() const { return CurrentReRollPrice(); }
    int CurrentReRollPrice() const;
    int GetReRollGemsDelta() const;
    bool CanPurchaseReRoll() const { return GetReRollGemsDelta() >= 0; }
    void PurchaseReRollIntent(Answer = {});
    void MakeReRoll();

    /// Marks the hero as used, but only a second later: by then, the loading screen hides the change.
    void OnGoBattle();
    /// Restores the hero's record when a battle couldn't be opened.
    void UndoBattleStart(const HeroRunHeroData& before);
    void SetDead();
    EventSpan ReviveTimeLeft() const;
    int RevivePrice() const { return CurrentRevivePrice(); }
    int CurrentRevivePrice() const;
    int GetReviveGemsDelta() const;
    bool CanPurchaseRevive() const { return GetReviveGemsDelta() >= 0; }
    void PurchaseReviveIntent(Answer = {});

private:
    /// Something that the player can buy for gems.
    struct Offer {
        std::function<bool()> stands;
        std::function<int()> gemsDelta;
        Action finalize;
    };

    void FillData();
    void Subscribe();
    void UpdateAlive();
    void Purchase(Offer, Answer);
    void FinalizeReRoll();
    void FinalizeRevive();
    static void PayOffReRoll(int price);
    void PayOffRevive() const;

    const GameSettings& gs;
    int index;
    Action reRoll, revive, rent;
    Disposables scheduledUpdate, scheduledDeath, wiring, disposables;
};
