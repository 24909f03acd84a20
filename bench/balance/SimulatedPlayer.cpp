/*
 * Plays the game like a person who visits it: he claims rewards, shops, opens chests, spends his
 * coins and fights. PlayVisit() starts a Game on the player's device, uses the menu before the
 * first battle and after each one, and returns the figures gathered in `visit`. The helpers
 * advance the running Game through `game`, so they need PlayVisit() or RaiseHero() to have set it.
 * Progress through the worlds is kept in the object between visits. Income passes through Earn(),
 * which books the change in coins under a source, while Spend() stays outside it.
 */
#include "balance/SimulatedPlayer.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/ILevelCompleteView.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "core/loading/LoadingListener.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/script/Script.h"
#include "engine/world/Assets.h"
#include "engine/world/Scenes.h"
#include "meta/ads/AdvModule.h"
#include "meta/events/GameEventsModule.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "meta/shop/ShopModule.h"
#include "settings/catalogue/Gear.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CurrencyModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "state/gear/EquipData.h"
#include "state/gear/Fusing.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "ui/screens/levelend/LevelEndPopup.h"
#include "ui/screens/levelend/RevivePopup.h"
#include "ui/screens/menu/PlayButtonController.h"

namespace {

// A visit has up to four campaign battles but ends them after the second defeat. From the fifth
// world on, the battles are in hard mode.
constexpr int battlesAVisit = 4, defeatsAVisit = 2, campaignWorlds = 4;
constexpr const char* chestForGems = "chestRoyal";

GameServices& Services() {
    return GameServices::Instance();
}

int CoinsHeld() {
    return int(Runtime::ResourceSettings().coins->Value());
}

CharacterProgression& SelectedHero() {
    return Runtime::PlayerSettings().GetCharacterProgression(Runtime::PlayerSettings().Character());
}

bool IsInTheMenu() {
    return Engine::Scenes().Find("Main") && !LoadingListener::Instance->IsLoadingNow();
}

bool FuseOnce() {
    auto all = Runtime::EquipData().GetGearSortedByRarityAndLevel();
    auto ready = Fusing::ReadyKinds(all);
    if (ready.empty()) return false;
    // Keeps the pieces of one ready kind. Spend() calls this again for the others.
    std::erase_if(all, [&](auto& piece) { return Fusing::KindOf(*piece) != *ready.begin(); });
    // Spare pieces of this kind are cut from the list, so they aren't used up.
    all.resize(Fusing::piecesNeeded);
    auto quality = GearQuality(int(all[0]->properties.quality) + 1);
    return GearHelper::Fuse(all, std::make_shared<EquipGear>(all[0]->gear, quality, Fusing::LevelOfResult(all)));
}

/// Buys a level for the hero, or for a worn piece of gear if that costs at most a third of the hero's level.
bool RaiseOnce() {
    auto& hero = SelectedHero();
    bool heroCanRise = hero.level.Value() < hero.sync.MaxLevel();
    auto worn = Runtime::EquipData().EquippedGear();
    // If the hero's next level costs 300, a piece for 100 stays in the list and one for 101 is
    // dropped. Once the hero is at his highest level, the price no longer matters.
    std::erase_if(worn, [&](auto& piece) {
        return !piece->CanUpgrade() || (heroCanRise && 3 * piece->SoftAmountToNextLevel() > hero.sync.ExpToNextLevel());
    });
    // Without a suitable piece the coins go to the hero. If he can't be raised either, the result
    // is false and ends the loop in Spend().
    if (worn.empty()) return hero.UpgradeLevelIntent() == CanUpgradeHeroResult::Success;
    std::ranges::min(worn, {}, &EquipGear::SoftAmountToNextLevel)->UpgradeToNextLevel();
    return true;
}

/// Counts the goals that the player has nearly reached: the next stage reward, and the achievement with the most
/// progress, a chest for keys, one for gems, a new hero, a rank, a level and a fused piece of gear if he already has
/// half of what each needs.
int GoalsInReach() {
    auto& money = Runtime::ResourceSettings();
    // Half is enough: 5 of 10 counts. A need of 0 doesn't count as a goal.
    auto isNear = [](float has, float needs) { return needs > 0 && 2 * has >= needs; };
    int goalsInReach = isNear(money.keys->Value(), Runtime::UnconventionalResources().ByKeys().settings.priceKeys);
    goalsInReach += isNear(money.gems->Value(), Services().shopModule->FindItem(chestForGems)->PriceModel.priceValue);
    for (auto& character : Runtime::GameSettings().data.characters) {
        auto& hero = Runtime::PlayerSettings().GetCharacterProgression(character.name);
        // Counts locked heroes and the selected one. Parts for other open heroes are no goal,
        // since Spend() raises the rank of the selected hero alone.
        if (!hero.isOpen() || &hero == &SelectedHero())
            goalsInReach += isNear(hero.MagicParts().Value(), float(hero.PartsToNextRating()));
    }
    auto& achievements = Services().achievementsModule->GetUnfinishedAchievementsSequenceModels();
    // Progress is a fraction of 1, so the achievement counts from 0.5.
    goalsInReach += !achievements.empty() && isNear(achievements.front()->ProgressFraction.Value(), 1);
    goalsInReach += !Services().stageRewardsModule->CurrentFocusedStageReward()->IsClaimed();
    std::map<Fusing::Kind, int> alike;
    for (auto& piece : Runtime::EquipData().Gear()) alike[Fusing::KindOf(*piece)] += Fusing::CanRise(*piece);
    // One more piece would allow a fusion. However many kinds are at this point, they count as one
    // goal.
    goalsInReach += std::ranges::any_of(alike, [](auto& kind) { return kind.second == int(Fusing::piecesNeeded) - 1; });
    goalsInReach += SelectedHero().level.Value() < SelectedHero().MaxLevel() &&
                    isNear(money.coins->Value(), float(SelectedHero().ExpToNextLevel()));
    return goalsInReach;
}

}  // namespace

// One higher figure is enough, even if another fell. Coins and gems don't count as growth.
bool SimulatedPlayer::Standing::HasGrownSince(const Standing& before) const {
    return bestSection > before.bestSection || level > before.level || rank > before.rank || heroes > before.heroes ||
           gearWorth > before.gearWorth;
}

SimulatedPlayer::Visit SimulatedPlayer::PlayVisit(std::int64_t wallClock) {
    auto options = device.Options();
    // Gives each visit its own repeatable seed: the fifth visit of player 2 has 2005. Players
    // share no seeds while each makes fewer than 1000 visits.
    options.engine.seed = 1000 * seed + ++visits;
    options.engine.wallClock = wallClock;
    Game running(options);
    game = &running;
    visit = {};
    WaitUntil("the menu", IsInTheMenu);
    Wait(0.5);
    // The wish is cleared as it is fulfilled, so the hero changes once. at(1) is the second open
    // hero in the order of the game's settings, and throws if there is just one.
    if (std::exchange(wantsAnotherHero, false)) Runtime::PlayerSettings().SetCharacter(ReadStanding().heroNames.at(1));
    UseMenu();
    auto hasEnergy = [] {
        return Runtime::ResourceSettings().energy->Value() >=
               float(Runtime::GameSettings().data.energyCampaignPlayPrice);
    };
    for (int battles = 0, defeats = 0; battles < battlesAVisit && defeats < defeatsAVisit; ++battles) {
        if (!hasEnergy() || worldsWon == worlds) break;
        // Taken after UseMenu(), so it holds the hero as he enters the battle, with his coins
        // already spent. It is kept if he wins.
        auto saveBefore = Save();
        bool isWon = FightForTheCampaign();
        if (isWon) visit.winners.push_back(saveBefore);
        defeats += !isWon;
        // Spends the reward before the next battle, so that he enters it stronger.
        UseMenu();
    }
    while (FightForTheEvent()) UseMenu();
    // The standing and the save come from the running game, so both are read before it closes.
    visit.standing = ReadStanding();
    visit.save = Save();
    running.Close();
    return visit;
}

std::string SimulatedPlayer::RaiseHero(const std::string& save, const std::string& hero, int coins) {
    SimulatedPlayer player(0, false);
    // The save must be in place before the Game starts, as the game reads it from the device.
    player.device.Write("preferences/PlayerState", save);
    Game running(player.device.Options());
    player.game = &running;
    player.WaitUntil("the menu", IsInTheMenu);
    Runtime::PlayerSettings().SetCharacter(hero);
    // Tops up to the wanted sum: with 300 held and 1000 wanted, he receives 700.
    Services().currencyModule->Receive(CurrencyType::Soft, float(coins - CoinsHeld()));
    player.Spend();
    auto raised = player.Save();
    running.Close();
    return raised;
}

std::string SimulatedPlayer::Save() const {
    // Brings the file up to date first. Otherwise the text could be from an earlier moment.
    GameServices::SaveState();
    return ReadTextFile(device.path / "preferences" / "PlayerState");
}

// ---- in the menu

void SimulatedPlayer::UseMenu() {
    // The order matters: claims may bring gems and keys for the shop and the chests, and Spend()
    // comes last to use the coins and gear from all of them.
    Claim();
    Shop();
    OpenChests();
    Spend();
}

void SimulatedPlayer::Claim() {
    // Books the coins under `source`, counts the claim, and closes the reward's screen before the
    // next one.
    auto claim = [&](const char* source, const std::function<void()>& earning) {
        Earn(source, earning);
        ++visit.claims;
        CloseReveal();
    };
    auto& daily = *Services().dailyRewardsModule;
    if (daily.RewardAvailableRightNow.Value()) claim("daily", [&] { daily.CollectRewardIntent([](auto) {}); });

    auto& idle = *Services().idleRewardsModule;
    if (idle.CanClaim.Value()) claim("idle", [&] { idle.ClaimIntent(); });
    // This claim is over when the ad is, so WatchAd() waits within Earn() and the coins are booked
    // as "ads".
    if (watchesAds && idle.HasPremiumReward() && Services().advModule->CanShow(idle.placement, true).Value())
        claim("ads", [&] { WatchAd([&](auto onOver) { idle.AdvIdlePremiumIntent(onOver); }); });

    for (auto& chain : Services().achievementsModule->AchievementsSequenceModels)
        for (chain->CheckIsDone(); chain->CanClaim.Value() && !chain->IsFinished(); chain->CheckIsDone())
            claim("goals", [&] { chain->Claim(); });
    for (auto& stage : Services().stageRewardsModule->GetStageRewardModels())
        if (stage->CanClaim()) claim("goals", [&] { stage->ClaimIntent(); });

    auto& track = GameServices::HeroRun().RewardsModule;
    while (track->HasAnyUnclaimedReward()) claim("event", [&] { track->ClaimNextIntent(); });
    // Counted after the claims above, so it includes this visit's rewards: 12 claimed of 20 make
    // 0.6.
    if (GameServices::HeroRun().IsEventActive.Value())
        visit.partOfTrack = double(std::ranges::count_if(track->Rewards(), &HeroRunRewardModel::IsClaimed)) /
                            double(track->Rewards().size());
}

/// Takes all free items, those that cost an ad if the player watches ads, and buys chests as long as he has the gems.
void SimulatedPlayer::Shop() {
    auto& shop = *Services().shopModule;
    if (!shop.m_shopOpened.Value()) return;
    shop.OnOpenShop();
    for (auto& item : shop.GetShopItems()) {
        // Asked again before each step, because the price of an item may have another currency
        // after a purchase.
        auto isWanted = [&] {
            Currency currency = item->PriceModel.currency.Value();
            return currency == Currency::Free || (watchesAds && currency == Currency::Adv && item->id != "energy0");
        };
        // Takes an item six times at most, and stops at the first purchase that fails.
        for (int steps = 0; steps < 6 && isWanted() && Buy(item->id); ++steps) ++visit.claims;
    }
    while (Buy(chestForGems)) ++visit.gemChests;
}

bool SimulatedPlayer::Buy(const std::string& id) {
    auto& shop = *Services().shopModule;
    auto item = shop.FindItem(id);
    if (!item->AvailableModel.exist.Value() || !shop.CanBuy(*item)) return false;
    // Stays empty until the shop answers, which tells a purchase that is still running from one
    // that failed.
    std::optional<bool> isBought;
    // Read before the purchase, which may change the currency.
    bool isForAd = item->PriceModel.currency.Value() == Currency::Adv;
    visit.ads += isForAd;
    Earn(isForAd ? "ads" : "shop", [&] {
        shop.PurchaseIntent(id, [&](auto& result) { isBought = result.isSuccessful; });
        // Waiting inside Earn() makes sure that coins granted late are still booked.
        WaitUntil("the end of a purchase", [&] { return isBought.has_value(); });
    });
    CloseReveal();
    return *isBought;
}

void SimulatedPlayer::OpenChests() {
    // The last, failed attempt adds 0: after three chests the loop has run four times and counted
    // 3.
    for (bool isOpened = true; isOpened; visit.chests += isOpened) {
        LootBox box = Runtime::UnconventionalResources().ByKeys();
        Earn("chests", [&] {
            isOpened = LootBoxOpener::Instance().Open(
                box, [] {}, ChestOrigin::main_menu);
        });
        CloseReveal();
    }
}

/// Spends all coins on the player's first hero and his gear, but unlocks other heroes when possible.
void SimulatedPlayer::Spend() {
    while (FuseOnce()) {
    }
    // Comes after the fusions, so that their results can be worn too.
    Runtime::EquipData().TransferBestGearToHero();
    while (SelectedHero().UpgradeRatingIntent() == CanUpgradeRatingResult::Success) {
    }
    // The hero is at his highest level and has the parts for the next rank, but not the coins.
    // Then he spends nothing more, or levels of gear and other heroes would keep eating up what he
    // saves.
    bool savesForARank = SelectedHero().level.Value() >= SelectedHero().sync.MaxLevel() &&
                         SelectedHero().sync.CanUpgradeRating() == CanUpgradeRatingResult::NotEnoughSoft &&
                         Runtime::ResourceSettings().MagicParts(SelectedHero().name).Value() >=
                             float(SelectedHero().sync.MagicPartsToNextRating());
    if (savesForARank) return;
    for (auto& character : Runtime::GameSettings().data.characters) {
        auto& other = Runtime::PlayerSettings().GetCharacterProgression(character.name);
        // Unlocks the hero if it can. The result is ignored, since a refusal just leaves him
        // locked. This comes before the levels, which use up the coins.
        if (!other.isOpen()) other.UpgradeRatingIntent();
    }
    while (RaiseOnce()) {
    }
}

SimulatedPlayer::Standing SimulatedPlayer::ReadStanding() const {
    Standing standing;
    auto& levels = Runtime::LevelSettingsProvider();
    // Both modes are added, so the figure keeps growing when he goes on in hard mode.
    standing.bestSection = levels.Get(GameMode::Default).MaxSection() + levels.Get(GameMode::Hard).MaxSection();
    standing.level = SelectedHero().level.Value();
    standing.rank = SelectedHero().rating.Value();
    for (auto& character : Runtime::GameSettings().data.characters)
        if (Runtime::PlayerSettings().GetCharacterProgression(character.name).isOpen())
            standing.heroNames.push_back(character.name);
    standing.heroes = int(standing.heroNames.size());
    // The next boss is one more. After the last one it is the hero run, which the map then names.
    standing.goalsInReach = GoalsInReach() + 1;
    // Each quality is worth four times the one below, and each level above the first adds 1: a
    // piece of the second quality on level 3 is worth 4 + 3 - 1 = 6.
    constexpr int worthOfQuality[] = {1, 4, 16, 64, 256};
    for (auto& piece : Runtime::EquipData().Gear()) {
        standing.gearWorth += worthOfQuality[int(piece->properties.quality)] + piece->properties.level - 1;
        // Adds the first letter of the quality's name and the level.
        if (piece->IsDressed())
            standing.worn += fmt::format(" {}{}", NameOf(piece->properties.quality)[0], piece->properties.level);
    }
    standing.coins = CoinsHeld();
    standing.gems = int(Runtime::ResourceSettings().gems->Value());
    return standing;
}

// ---- in a battle

bool SimulatedPlayer::FightForTheCampaign() {
    auto& hardMode = Runtime::PlayerState().hardMode;
    // Set before each battle and before the click below, so that the battle starts in the mode
    // that fits the worlds won so far.
    hardMode.active = hardMode.popupShown = worldsWon >= campaignWorlds;
    Engine::Scenes().FindFirst<PlayButtonController>()->HandlePlayBtnClick();
    auto battle = Fight("battles");
    // True for the first battle in a world: with two worlds won and two seen, this is the first
    // try in the third. Later tries find three seen, and aren't recorded again.
    if (worldsSeen == worldsWon) {
        ++worldsSeen;
        visit.discoveries.push_back(int(battle.sections.size()));
    }
    worldsWon += battle.isWon;
    return battle.isWon;
}

/// Plays a hero run with the first of its three heroes that is allowed for free or, if the player watches ads, can be
/// rented for an ad.
bool SimulatedPlayer::FightForTheEvent() {
    auto& run = GameServices::HeroRun();
    if (!run.IsEventActive.Value()) return false;
    for (int slot = 0; slot < int(run.heroModels().size()); ++slot) {
        run.SetSelectedHeroIndex(slot);
        auto& hero = *run.heroModels()[std::size_t(slot)];
        // An ad is spent on renting a hero if there is energy for the run, the heroes can't be
        // drawn anew, and this one isn't allowed already.
        if (watchesAds && run.EnergyCount.Value() > 0 && !run.ReRollAllAllowed() && !hero.IsHeroAllowed.Value() &&
            Services().advModule->CanShow("heroRunRent", true).Value())
            WatchAd([&](auto onOver) { hero.RentHeroIntent(onOver); });
        // This hero can't start a battle, so the next one is tried. If none can, the result is
        // false and ends the loop in PlayVisit().
        if (!run.GoBattle().IsSuccess) continue;
        Fight("event");
        return true;
    }
    return false;
}

/// Plays the battle that was just started until the menu is open again. Never pays gems for a revive.
PlainBattle SimulatedPlayer::Fight(const std::string& source) {
    PlainBattle::AwaitMap(game->engine);
    auto style = watchesAds ? PlainBattle::Style::DodgesAndWatchesAds : PlainBattle::Style::Dodges;
    Disposables counting;
    // Stays subscribed until Fight() returns, so it also counts spins after a revive.
    counting += BattleEvents().LuckySpin.Subscribe([this](auto&, bool isForAd) { visit.ads += isForAd; });
    PlainBattle battle;
    // Coins that come during the fighting are booked as "spins". Those collected at its end are
    // booked under `source` below.
    Earn("spins", [&] { battle = PlainBattle::Fight(game->engine, style); });
    ++visit.battles;
    visit.stalls += battle.isStalled;
    // A stalled battle has neither a victory nor a fallen hero, so it is ended here. The loop
    // below waits for a popup that wouldn't come by itself.
    if (battle.isStalled) Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(true, false);

    auto findEnd = [] { return Engine::Scenes().FindFirst<LevelEndPopup>(); };
    auto findRevive = [] { return Engine::Scenes().FindFirst<RevivePopup>(); };
    for (bool mayRevive = watchesAds; !findEnd();) {
        WaitUntil("the end of the battle", [&] {
            Script("fight 0", "a wheel that he touched as he fell").Run(game->engine);
            return findEnd() || findRevive();
        });
        if (!findRevive()) break;
        // The chance is used up at the first offer, even if no ad can be shown, so there is one
        // revive at most in a battle.
        bool revives = std::exchange(mayRevive, false) && Services().advModule->CanShow("revive").Value();
        revives ? findRevive()->HandleAdvReviveIntent() : findRevive()->HandleSkip();
        visit.ads += revives;
        // The popup must be gone before the loop looks again, or the same offer would be answered
        // twice.
        WaitUntil("the end of the offer", [&] { return !findRevive(); });
        // The hero gets up once he has chosen at a wheel that he touched as he fell.
        WaitUntil("the hero's return", [&] {
            Script("fight 0", "a wheel that he touched as he fell").Run(game->engine);
            // After a skipped offer there is nothing to wait for. After a revive, the hero must be
            // alive, or PlainBattle::Fight() would stop at once.
            return !revives || !CurrentMap().Player()->isDie || findEnd();
        });
        // The new figures replace those from before the revive, but the number of sections still
        // tells how far he came, as it follows from the section's index.
        if (revives && !findEnd()) Earn("spins", [&] { battle = PlainBattle::Fight(game->engine, style); });
    }
    // "LevelSuccess" also opens when the hero dies together with the last enemy.
    battle.isWon = Engine::Scenes().Find("LevelSuccess");
    Earn(source, [&] {
        WaitUntil("the menu", [&] {
            // Repeated with each frame while the popup is there, so it doesn't matter when the
            // popup begins to accept the click.
            if (auto* end = findEnd()) end->HandleCollect();
            return IsInTheMenu();
        });
    });
    Wait(0.2);
    return battle;
}

// ---- waiting, and counting coins

void SimulatedPlayer::Wait(double seconds) {
    for (; seconds > 0; seconds -= 1 / 20.0) game->engine.Frame(1 / 20.f);
}

void SimulatedPlayer::WaitUntil(const char* what, const std::function<bool()>& isThere) {
    // Tests before each frame, so a condition that already holds costs no time. 600 frames of 1/20
    // s are the 30 seconds of the message.
    for (int frames = 0; !isThere(); ++frames) {
        if (frames > 600) {
            Script("shot waiting.png", "waiting").Run(game->engine);
            throw Error(fmt::format("{} didn't come within 30 seconds, see waiting.png", what));
        }
        game->engine.Frame(1 / 20.f);
    }
}

/// Runs `intent`, which shows an ad, and waits for the end of the ad.
void SimulatedPlayer::WatchAd(const std::function<void(std::function<void(bool)> onOver)>& intent) {
    bool isOver = false;
    // The callback's value is ignored: the ad counts as watched however it ended. The callback
    // refers to a local variable, so this method must not return before the ad is over.
    intent([&](bool) { isOver = true; });
    WaitUntil("the end of an ad", [&] { return isOver; });
    ++visit.ads;
}

/// Closes the screen that shows a reward. The reward was granted before the screen opened.
void SimulatedPlayer::CloseReveal() {
    // Gives the screen two frames to open, as there would be nothing to close before that. The
    // second wait lets it go away.
    Wait(0.1);
    GameSceneManager::ClosePopupByName("ResourceReward");
    Wait(0.1);
}

// Books the difference: from 500 to 650 coins adds 150. Calls must not be nested, or the same
// coins would be booked under two sources, and spending inside `earning` would lower the sum.
void SimulatedPlayer::Earn(const std::string& source, const std::function<void()>& earning) {
    int before = CoinsHeld();
    earning();
    visit.coinsBy[source] += CoinsHeld() - before;
}
