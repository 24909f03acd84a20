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

/// One of the three heroes of a hero run. Each try wears him out for some hours; his values write themselves into the
/// saved record. What is paid for is one saved step, and an intent's callback hears whether it was done.
class HeroRunHeroModel : public Mortal {
public:
    using Action = std::function<void()>;
    using Answer = std::function<void(bool)>;

    HeroRunHeroModel(const GameSettings&, int index, Action reRoll, Action revive, Action rent,
                     ReactiveProperty<bool>& isEventActive);

    ReactiveProperty<bool> IsAlive;
    ReactiveProperty<std::string> HeroName;
    ReactiveProperty<bool> IsHeroAllowed;  ///< the player holds a part of him, or has rented him

    static HeroRunData& MyData();
    HeroRunHeroData& MyHeroData() const;
    const HeroRunSettings& MySettings() const;

    /// Takes its values from the record, and keeps that up to date from then on.
    void OnEventActive();
    /// The record is somebody else's now: nothing is written into it until the next `OnEventActive`.
    void LetGo();

    bool IsHeroOpenedByParts() const;
    bool CalculateIsAllowed() const;
    void RecalculateHeroAllowed() { IsHeroAllowed.SetValue(CalculateIsAllowed()); }
    /// For an ad, and for one battle.
    void RentHeroIntent(Answer = {});

    int RerollPrice() const { return CurrentReRollPrice(); }
    int CurrentReRollPrice() const;
    int GetReRollGemsDelta() const;
    bool CanPurchaseReRoll() const { return GetReRollGemsDelta() >= 0; }
    void PurchaseReRollIntent(Answer = {});
    void MakeReRoll();

    /// A second later, behind the curtain, he is used up.
    void OnGoBattle();
    /// The battle couldn't open: he is as he was before it.
    void TakeBackBattle(const HeroRunHeroData& before);
    void SetDead();
    EventSpan ReviveTimeLeft() const;
    int RevivePrice() const { return CurrentRevivePrice(); }
    int CurrentRevivePrice() const;
    int GetReviveGemsDelta() const;
    bool CanPurchaseRevive() const { return GetReviveGemsDelta() >= 0; }
    void PurchaseReviveIntent(Answer = {});

private:
    /// Something that gems buy.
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
