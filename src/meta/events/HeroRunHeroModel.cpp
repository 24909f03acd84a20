#include "meta/events/HeroRunHeroModel.h"

#include <algorithm>
#include <cmath>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/time/Scheduler.h"
#include "engine/base/Number.h"
#include "meta/ads/AdvModule.h"
#include "meta/shop/OpenShopOrigin.h"
#include "meta/shop/ShopModule.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CurrencyModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

HeroRunHeroModel::HeroRunHeroModel(const GameSettings& gs, int index, Action reRoll, Action revive, Action rent,
                                   ReactiveProperty<bool>& isEventActive)
    : gs(gs), index(index), reRoll(std::move(reRoll)), revive(std::move(revive)), rent(std::move(rent)) {
    auto follow = [this](bool isActive) {
        if (isActive) OnEventActive();
    };
    disposables += isEventActive.Subscribe(follow, true);
}

HeroRunData& HeroRunHeroModel::MyData() {
    return Runtime::PlayerState().heroRunData;
}

HeroRunHeroData& HeroRunHeroModel::MyHeroData() const {
    static HeroRunHeroData nobody;  // used before the first event, when no heroes are saved
    auto& slots = MyData().heroRunHeroDatas;
    return index < std::ssize(slots) ? slots[std::size_t(index)] : nobody = {.heroName = "", .isAlive = true};
}

const HeroRunSettings& HeroRunHeroModel::MySettings() const {
    return gs.data.heroRunSettings;
}

// ---- Connection with the saved record

void HeroRunHeroModel::OnEventActive() {
    wiring.Dispose();  // otherwise, reading that a hero is dead would be saved as a new death
    FillData();
    Subscribe();
}

void HeroRunHeroModel::StopFollowingRecord() {
    for (auto* pending : {&wiring, &scheduledUpdate, &scheduledDeath}) pending->Dispose();
}

void HeroRunHeroModel::FillData() {
    IsAlive.SetValue(MyHeroData().isAlive);
    HeroName.SetValue(MyHeroData().heroName);
}

void HeroRunHeroModel::Subscribe() {
    auto saveAlive = [this](bool isAlive) {
        if (std::exchange(MyHeroData().isAlive, isAlive) && !isAlive) MyHeroData().dieTimeStamp = TimeUtils::Now();
    };
    auto saveName = [this](const std::string& name) {
        MyHeroData().heroName = name;
        RecalculateHeroAllowed();
    };
    wiring += IsAlive.Subscribe(saveAlive);
    wiring += IsAlive.Subscribe([this](bool) { UpdateAlive(); }, true);
    wiring += HeroName.Subscribe(saveName, true);
}

// ---- Whether the player can use the hero

bool HeroRunHeroModel::IsHeroOpenedByParts() const {
    return !HeroName.Value().empty() && Runtime::ResourceSettings().MagicParts(HeroName.Value()).Value() > 0;
}

bool HeroRunHeroModel::CalculateIsAllowed() const {
    return !HeroName.Value().empty() && (IsHeroOpenedByParts() || MyHeroData().isRented);
}

void HeroRunHeroModel::RentHeroIntent(Answer callback) {
    RecalculateHeroAllowed();
    if (IsHeroAllowed.Value()) return callback ? callback(false) : void();
    auto& ads = GameServices::Ads();
    ads.CanShow(NameOf(AdvPlacement::heroRunRent), true);
    ads.Show(NameOf(AdvPlacement::heroRunRent), [this, callback](bool success) {
        if (success) {
            GrantStep step;
            MyHeroData().isRented = true;
            IsAlive.SetValue(true);
            RecalculateHeroAllowed();
            rent();
        }
        if (callback) callback(success);
    });
}

// ---- Purchases for gems

static int GemsLeftAfter(int price) {
    return WrappingDifference(ToInt(Runtime::ResourceSettings().gems->Value()), price);
}

/// Buys the offer. A player with too few gems can first buy some. Meanwhile, the offer may have
/// changed, so it is checked again.
void HeroRunHeroModel::Purchase(Offer offer, Answer callback) {
    auto conclude = [offer, callback, alive = Ref<HeroRunHeroModel>(this)] {
        bool isBought = alive && offer.stands() && offer.gemsDelta() >= 0;
        if (isBought) offer.finalize();
        if (callback) callback(isBought);
    };
    if (!offer.stands() || offer.gemsDelta() >= 0) return conclude();
    GameServices::Shop().OpenShopOrigin = OpenShopOrigin::hero_run;
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Gems, ToInt(-double(offer.gemsDelta())), conclude);
}

int HeroRunHeroModel::CurrentReRollPrice() const {
    auto& run = MySettings();
    const int prices[] = {run.HeroRunHeroRerollPrice1, run.HeroRunHeroRerollPrice2, run.HeroRunHeroRerollPrice3,
                          run.HeroRunHeroRerollPrice4, run.HeroRunHeroRerollPrice5};
    return prices[std::clamp(MyHeroData().reRollCount, 0, 4)];
}

int HeroRunHeroModel::GetReRollGemsDelta() const {
    return GemsLeftAfter(CurrentReRollPrice());
}

void HeroRunHeroModel::PurchaseReRollIntent(Answer callback) {
    Purchase({[] { return MyData().canReRoll; }, [this] { return GetReRollGemsDelta(); }, [this] { FinalizeReRoll(); }},
             std::move(callback));
}

void HeroRunHeroModel::FinalizeReRoll() {
    GrantStep step;
    int price = CurrentReRollPrice();  // the reroll raises it for the next time
    MakeReRoll();
    PayOffReRoll(price);
}

void HeroRunHeroModel::PayOffReRoll(int price) {
    GameServices::Instance().currencyModule->Spend(CurrencyType::Hard, float(price));
}

void HeroRunHeroModel::MakeReRoll() {
    reRoll();
    HeroName.SetValue(MyHeroData().heroName);
}

// ---- Death and revival

void HeroRunHeroModel::OnGoBattle() {
    auto markAsUsed = [this] {
        MyHeroData().isRented = false;
        SetDead();
    };
    scheduledDeath.Dispose();
    scheduledDeath += Scheduler::AfterGameTime(markAsUsed, 1, /*unscaled=*/true);
}

void HeroRunHeroModel::UndoBattleStart(const HeroRunHeroData& before) {
    StopFollowingRecord();
    MyHeroData() = before;
    OnEventActive();
}

void HeroRunHeroModel::SetDead() {
    MyHeroData().dieTimeStamp = TimeUtils::Now();
    IsAlive.SetValue(false);
}

EventSpan HeroRunHeroModel::ReviveTimeLeft() const {
    if (IsAlive.Value()) return {};
    EventSpan left = std::chrono::hours(MySettings().HeroRunHeroReviveTime) - TimeSince(MyHeroData().dieTimeStamp);
    return std::max(left, EventSpan());
}

void HeroRunHeroModel::UpdateAlive() {
    scheduledUpdate.Dispose();
    if (IsAlive.Value()) return;
    // If the clock was ahead, the saved time is in the future, and the hero would be dead for longer.
    MyHeroData().dieTimeStamp = std::min(MyHeroData().dieTimeStamp, TimeUtils::Now());
    if (auto left = ReviveTimeLeft(); left > EventSpan())
        scheduledUpdate += Scheduler::AfterRealtime(left.count(), [this] { UpdateAlive(); });
    else
        IsAlive.SetValue(true);
}

int HeroRunHeroModel::CurrentRevivePrice() const {
    double hours = ReviveTimeLeft() / std::chrono::hours(1);
    double growth = std::pow(double(MySettings().HeroRunHeroReviveCoefficent), double(std::floor(float(hours))));
    return ToInt(std::ceil(float(hours * MySettings().HeroRunHeroReviveHourCost * growth)));
}

int HeroRunHeroModel::GetReviveGemsDelta() const {
    return GemsLeftAfter(CurrentRevivePrice());
}

void HeroRunHeroModel::PurchaseReviveIntent(Answer callback) {
    Purchase(
        {[this] { return !IsAlive.Value(); }, [this] { return GetReviveGemsDelta(); }, [this] { FinalizeRevive(); }},
        std::move(callback));
}

void HeroRunHeroModel::FinalizeRevive() {
    GrantStep step;
    PayOffRevive();
    IsAlive.SetValue(true);
    revive();
}

void HeroRunHeroModel::PayOffRevive() const {
    GameServices::Instance().currencyModule->Spend(CurrencyType::Hard, float(CurrentRevivePrice()));
}
