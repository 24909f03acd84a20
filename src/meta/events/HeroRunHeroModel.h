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

/// One of the three heroes of a hero run. After each battle the hero is dead for some hours. Changes of the values are
/// written into the saved record. Each purchase is one `GrantStep`; the callbacks tell whether it was made.
class HeroRunHeroModel : public Mortal {
public:
    using Action = std::function<void()>;
    using Answer = std::function<void(bool)>;

    HeroRunHeroModel(const GameSettings&, int index, Action reRoll, Action revive, Action rent,
                     ReactiveProperty<bool>& isEventActive);

    ReactiveProperty<bool> IsAlive;
    ReactiveProperty<std::string> HeroName;
    ReactiveProperty<bool> IsHeroAllowed;  ///< the player has parts of the hero, or has rented the hero

    static HeroRunData& MyData();
    HeroRunHeroData& MyHeroData() const;
    const HeroRunSettings& MySettings() const;

    /// Reads the values from the record, and from then on writes changes into it.
    void OnEventActive();
    /// Called when the record is about to be replaced: writes nothing more until the next `OnEventActive`.
    void StopFollowingRecord();

    bool IsHeroOpenedByParts() const;
    bool CalculateIsAllowed() const;
    void RecalculateHeroAllowed() { IsHeroAllowed.SetValue(CalculateIsAllowed()); }
    /// For watching an ad. The hero can be used for one battle.
    void RentHeroIntent(Answer = {});

    int RerollPrice() const { return CurrentReRollPrice(); }
    int CurrentReRollPrice() const;
    int GetReRollGemsDelta() const;
    bool CanPurchaseReRoll() const { return GetReRollGemsDelta() >= 0; }
    void PurchaseReRollIntent(Answer = {});
    void MakeReRoll();

    /// Marks the hero as used a second later, when the loading overlay covers the screen.
    void OnGoBattle();
    /// Restores the hero's record after a battle that couldn't open.
    void UndoBattleStart(const HeroRunHeroData& before);
    void SetDead();
    EventSpan ReviveTimeLeft() const;
    int RevivePrice() const { return CurrentRevivePrice(); }
    int CurrentRevivePrice() const;
    int GetReviveGemsDelta() const;
    bool CanPurchaseRevive() const { return GetReviveGemsDelta() >= 0; }
    void PurchaseReviveIntent(Answer = {});

private:
    /// A purchase for gems.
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
