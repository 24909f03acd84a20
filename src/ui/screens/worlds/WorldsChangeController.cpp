#include "ui/screens/worlds/WorldsChangeController.h"

#include <algorithm>
#include <utility>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/loading/LoadingListener.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/ui/Visual.h"
#include "engine/world/Scenes.h"
#include "meta/events/GameEventsModule.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/catalogue/WorldFormatter.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/menu/MainSceneController.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/worlds/GoalAfterAllWorlds.h"
#include "ui/screens/worlds/HardModeButton.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/input/BlockInputService.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

constexpr float pauseBeforeTurn = 0.4f, relightSeconds = 1, titleSeconds = 0.3f, titleRise = 20;
constexpr int framesBetweenPopups = 5;
constexpr float secondsToReadCounters = 0.5f;  // before a tutorial may cover what the battle has brought

static LevelSettings& LevelsOnMap() {
    return Runtime::LevelSettingsProvider().Current();
}

static bool IsMapHard() {
    return Runtime::PlayerState().hardMode.active;
}

/// How the shown world looks. A balance may have more levels than the game has planets; the additional ones look like
/// the last planet.
const WorldItemView& WorldsChangeController::OnShow() const {
    auto& views = Runtime::ConstantGameSettings().gameObjects->newWorlds;
    return *views.at(std::min(std::size_t(shownWorldIndex), views.size() - 1));
}

// ---- when the menu opens

void WorldsChangeController::OnStart() {
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { FollowReplacedState(); });
    disposables += Engine::Terms().languageChanged.Subscribe([this] { UpdateTitle(); });
    // Without energy, Play opens an offer, which must take taps even while a planet rolls in.
    if (play) disposables += play->onClick.Subscribe([this] { unblockInput.Dispose(); });
    InitializeWorlds();
    StageRewardOnStart();
    Run(Welcome());
}

void WorldsChangeController::OnDestroy() {
    unblockInput.Dispose();
    if (auto* sounds = SoundsManager::Find()) sounds->UI.StopMenuWorldSound();
}

void WorldsChangeController::InitializeWorlds() {
    auto& levels = LevelsOnMap();
    int last = int(levels.Levels().size()) - 1;
    lastViewedWorldIndex = std::max(0, std::min(levels.LastViewedLevelIndex(), last));
    currentWorldIndex = std::max(0, std::min(levels.CurrentLevelIndex(), last));
    levels.SetLastViewedLevelIndex(lastViewedWorldIndex);
    levels.SetCurrentLevelIndex(currentWorldIndex);

    shownWorldIndex = lastViewedWorldIndex;
    InFront().SetPicture(OnShow().worldImage);
    InFront().Step = maskNormalPosition;
    Behind().Step = maskHiddenPosition;
    UpdateTitle();
    UpdateTopStageText();
    UpdateHardModeElements(false);
    Runtime::SoundsManager().UI.PlayMenuWorldSound(OnShow().type);
}

void WorldsChangeController::FollowReplacedState() {
    // The calls below would change the mode for the battle that is loading.
    if (LoadingListener::Instance && LoadingListener::Instance->IsLoadingNow()) return;
    turning.Complete();
    Runtime::LevelSettingsProvider().SetDefaultOrHard();
    InitializeWorlds();
    if (lastViewedWorldIndex == currentWorldIndex) return;
    LevelsOnMap().SetLastViewedLevelIndex(lastViewedWorldIndex = currentWorldIndex);
    AnimateChangeWorlds();
}

Routine WorldsChangeController::Welcome() {
    bool isNewWorld = lastViewedWorldIndex != currentWorldIndex, goesOnHard = !isNewWorld && IsFirstHardWorldNext();
    // The player should see what a new world brings before he plays it. If nothing about it will be shown, he may play
    // at once, even before its planet has rolled in.
    bool hasNews = goesOnHard || (isNewWorld && completeData && completeData->isNewWorldUnlocked);
    SetPlayReady(!hasNews);
    if (!hasNews) LevelsOnMap().SetLastViewedLevelIndex(currentWorldIndex);
    // The old world is seen for a moment, even if there is no loot.
    const double turnsAt = Engine::Time().Game() + pauseBeforeTurn;
    if (completeData) co_await ShowLoot(hasNews);
    if (isNewWorld || goesOnHard) co_await Until([turnsAt] { return Engine::Time().Game() >= turnsAt; });
    if (isNewWorld) {
        co_await ShowNewWorld();
        SetPlayReady(true);
        if (completeData && completeData->isNewWorldUnlocked) co_await ShowUnlockedAbilities();
        CheckHardModePopup();
    }
    if (goesOnHard) co_await GoOnToHardWorlds();
    const bool hasLoot = std::exchange(completeData, {}).has_value();
    if (hasLoot) co_await RealSeconds(secondsToReadCounters);
    if (whileWelcoming) whileWelcoming->SetActive(false);
}

/// Whether the first hard world follows, as the next world does after any other boss: the player has won the campaign,
/// and hasn't chosen one of its worlds since. If he was never offered hard mode, perhaps because he left the game
/// before the offer came, he is offered it whatever he has chosen.
bool WorldsChangeController::IsFirstHardWorldNext() const {
    if (IsMapHard() || !HardModeButton::IsOpened() || !HardModeButton::AreHardWorldsNext()) return false;
    return !Runtime::PlayerState().hardMode.popupShown || !Runtime::LevelSettingsProvider().IsSelectedWorldKept();
}

/// Offers hard mode or, if that was offered before, switches to it. The first hard world then opens like any new world.
/// After a win, the player first takes the stage rewards that he has won so far, since hard mode shows its own instead.
Routine WorldsChangeController::GoOnToHardWorlds() {
    if (completeData && completeData->isWin && GameServices::StageRewards().HasReward.Value()) HandleOpenStageRewards();
    co_await AwaitFreeMap();
    if (Runtime::PlayerState().hardMode.popupShown) Owner().Find<HardModeButton>()->SwitchTo(true);
    CheckHardModePopup();
    while (Engine::Scenes().IsOpen("HardModeInfo")) co_await NextFrame();
    if (IsMapHard()) co_await RealSeconds(duration);
    SetPlayReady(true);
    if (IsMapHard()) co_await ShowUnlockedAbilities();
}

/// Waits until the player sees the map and no popup. Between two popups that open when the game starts, there are a few
/// frames without one.
Routine WorldsChangeController::AwaitFreeMap() {
    for (int frames = 0; frames < framesBetweenPopups; ++frames) {
        co_await NextFrame();
        if (Popup::Top() || !Owner().IsActive() || !PopupQueue::Instance().IsOnMainScene()) frames = 0;
    }
}

/// Play looks dull while it takes no taps.
void WorldsChangeController::SetPlayReady(bool isReady) {
    if (!play) return;
    play->interactable = isReady;
    play->Owner().Find<EffectGroup>()->saturation = isReady ? 1 : 0.45f;
}

/// The player may play on while his loot still flies, unless he is about to see what a new world brings. Then he has to
/// wait, so all of it flies at once.
Routine WorldsChangeController::ShowLoot(bool hasNews) {
    Ref<LootReceiveAnimated> loot = Engine::Scenes().FindFirst<LootReceiveAnimated>();
    if (!loot) co_return;
    LootReceiveAnimated::Resources gains;
    if (completeData->energy > 0) gains.emplace_back(ResourceType::Energy, completeData->energy);
    if (completeData->coins > 0) gains.emplace_back(ResourceType::Coin, completeData->coins);
    if (completeData->keys > 0) gains.emplace_back(ResourceType::Key, completeData->keys);
    loot->coversMenu = hasNews;
    auto fly = [&](LootReceiveAnimated::Resources resources) {
        return Run(loot->AnimateReceiveResources(std::move(resources), Rectangle::Of(&worldImageA->Owner()), &Owner()));
    };
    std::vector<RoutineHandle> flights;
    if (hasNews)
        for (auto& gain : gains) flights.push_back(fly({gain}));
    else
        flights.push_back(fly(gains));
    for (auto& flight : flights) co_await flight;
    if (loot) loot->coversMenu = true;
}

Routine WorldsChangeController::ShowNewWorld() {
    // A quick player may have switched to the new world already.
    if (shownWorldIndex != currentWorldIndex) AnimateChangeWorlds();
    co_await NextFrame();
    LevelsOnMap().SetLastViewedLevelIndex(lastViewedWorldIndex = currentWorldIndex);
    co_await RealSeconds(duration);
}

Routine WorldsChangeController::ShowUnlockedAbilities() {
    turning.Complete();
    auto isOpen = std::make_shared<bool>();
    *isOpen = GameSceneManager::OpenLevelUnlockAbilitiesPopup(*sky->background, InFront().Picture(),
                                                              *sky->circleBackground, [isOpen] { *isOpen = false; });
    while (*isOpen) co_await NextFrame();
}

/// Offers hard mode once, and never to a player who has begun it without the offer: he may have left the game before it
/// came. Whoever has just tapped Play is offered it when he returns.
void WorldsChangeController::CheckHardModePopup() {
    Ref<HardModeButton> button = Engine::Scenes().FindFirst<HardModeButton>();
    auto& hardMode = Runtime::PlayerState().hardMode;
    bool isKnown = hardMode.popupShown || hardMode.active || hardMode.maxSection > 0;
    if (!button || isKnown || !HardModeButton::IsOpened() || !PopupQueue::Instance().IsOnMainScene()) return;
    hardMode.popupShown = true;
    GameSceneManager::OpenHardModeInfoPopup([button] {
        if (button) button->SwitchTo(true);
    });
}

// ---- changing to another world

void WorldsChangeController::HandleOpenWorldsSelectPopup() {
    GameSceneManager::OpenWorldSelectionPopup([map = Ref<WorldsChangeController>(this)](int next) {
        if (!map || next == LevelsOnMap().CurrentLevelIndex()) return;
        map->ChangeToWorld(next, true);
        Runtime::LevelSettingsProvider().KeepSelectedWorld();
        Runtime::SoundsManager().UI.PlaySelectWorld();
    });
}

void WorldsChangeController::ChangeToWorld(int nextWorldIndex, bool saveIndexAsCurrent) {
    if (nextWorldIndex == currentWorldIndex) return;
    if (saveIndexAsCurrent) {
        LevelsOnMap().SetCurrentLevelIndex(nextWorldIndex);
        LevelsOnMap().SetLastViewedLevelIndex(nextWorldIndex);
    }
    currentWorldIndex = nextWorldIndex;
    AnimateChangeWorlds();
}

void WorldsChangeController::AnimateChangeWorlds() {
    turning.Complete();
    shownWorldIndex = currentWorldIndex;
    Behind().SetPicture(OnShow().worldImage);
    Behind().SaturationColor = OnShow().hardModeColor;

    // Play belongs to the world that rolls in, so a quick player needn't wait for its planet.
    std::vector<Ref<UIMarker>> allowed;
    if (play) allowed.emplace_back(play->Owner().Find<UIMarker>());
    unblockInput += BlockInputService::BlockInput(true, std::move(allowed));
    CustomStandaloneInputModule::Current().SafeBlockInput = false;
    turning = Sequence(*this)
                  .Append(RotatePlanetImage(Behind(), true))
                  .Join(RotatePlanetImage(InFront(), false))
                  .Call([this] {
                      imagesHaveRotated = !imagesHaveRotated;
                      unblockInput.Dispose();
                  });
    sky->Paint(OnShow(), IsMapHard(), true);
    sky->SpeedUpClouds();
    AnimateTitle();
    UpdateTopStageText();
    Runtime::SoundsManager().UI.PlayMenuWorldSound(OnShow().type);
}

/// Rolls a planet in if it `isHidden`, or else away.
Sequence WorldsChangeController::RotatePlanetImage(PlanetView& planet, bool isHidden) {
    float half = planet.angle + 180;
    planet.isComing = isHidden;
    return Sequence(planet)
        .Append(TweenTo(planet, planet.angle, half, duration).Ease(Ease::OutBack))
        .Join(TweenTo(planet, planet.Step, isHidden ? maskNormalPosition : maskHiddenPosition, maskStepDuration)
                  .Ease(Ease::InOutCubic))
        .Join(TweenTo(planet, planet.Rotation, half, maskRotationDuration))
        .Join(TweenTo(planet, planet.Twirl, twirlMaxValue, isHidden ? twirlDuration : 0).OnComplete([this, &planet] {
            TweenTo(planet, planet.Twirl, 0, twirlDuration);
        }));
}

// ---- texts and colours

void WorldsChangeController::AnimateTitle() {
    auto& place = Rectangle::On(worldName->Owner());
    UpdateTitle();
    OpacityTo(*worldName, 1, titleSeconds).From(0);
    SlideTo(place, 1, titleRise, titleSeconds).From(-titleRise);
}

void WorldsChangeController::UpdateTitle() {
    worldName->SetValue(WorldFormatter::Numbered(shownWorldIndex + 1, OnShow().nameKey.key, IsMapHard()));
}

void WorldsChangeController::UpdateTopStageText() {
    auto [best, maximum] = LevelsOnMap().MaxSectionReachedInCurrentLevel();
    if (shownWorldIndex < currentWorldIndex)  // the shown world was just won, and its planet hasn't rolled away yet
        best = maximum = LevelsOnMap().SectionCountByLevel().at(std::size_t(shownWorldIndex)).second;
    // The number is the stage that the player has reached. The bar is full only when he has won the world.
    auto& state = Runtime::PlayerState();
    bool isWon = shownWorldIndex < (IsMapHard() ? state.hardMode.maxWorld : state.level->last_world);
    topStage->SetTerm(isWon ? "worldmap.allstages" : "worldmap.topstage");
    topStage->SetParameter("STAGE_NUMBER", std::to_string(best));
    topStage->SetParameter("MAX_NUMBER", std::to_string(maximum));
    topStageBar->SetValue(float(isWon ? maximum : best - 1) / float(std::max(maximum, 1)));
}

void WorldsChangeController::ToggleHardMode() {
    UpdateHardModeElements(true);
    UpdateTitle();
    UpdateTopStageText();
    CheckStageRewards();
}

void WorldsChangeController::UpdateHardModeElements(bool animated) {
    sky->Paint(OnShow(), IsMapHard(), animated);
    sky->ShowWeather(IsMapHard(), animated);
    relighting.Kill();
    relighting = Sequence(*this);
    float progress = IsMapHard() ? PlanetView::hardProgress : PlanetView::normalProgress;
    for (auto* planet : {worldImageA.Get(), worldImageB.Get()}) {
        if (IsMapHard()) planet->SaturationColor = OnShow().hardModeColor;
        relighting.Join(TweenTo(*planet, planet->TransitionProgress, progress, relightSeconds));
    }
    if (!animated) relighting.Complete();
}

// ---- the next stage reward

void WorldsChangeController::StageRewardOnStart() {
    auto& module = GameServices::StageRewards();
    auto update = [this](auto&&...) { UpdateStageRewardsData(); };
    CheckStageRewards();
    disposables += module.SubscribeClaim(update);
    disposables += module.HasReward.Subscribe(update);
    auto& run = GameServices::HeroRun();
    disposables += run.IsEventActive.Subscribe(update);
    disposables += run.OnRecordChange.Subscribe(update);
    if (run.RewardsModule) disposables += run.RewardsModule->OnClaim.Subscribe(update);
    auto& heroes = Runtime::EventService().Meta;  // the next goal may be a hero who can grow
    disposables += heroes.HeroSetAsSelected.Subscribe(update);
    disposables += heroes.HeroLeveledUp.Subscribe(update);
    disposables += heroes.HeroRankedUp.Subscribe(update);
    disposables += Runtime::ResourceSettings().OnMagicPartsUpdate.Subscribe(update);
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe(update);
    disposables += Engine::Terms().languageChanged.Subscribe(update);
}

void WorldsChangeController::CheckStageRewards() {
    GameServices::StageRewards().RecalculateIntent();
    UpdateStageRewardsData();
}

/// The stage of a reward with the name of its mode, for example "Hard 1-3".
static std::string StageIn(bool isHard, StageRewardModel& reward) {
    return Engine::Terms().Find(isHard ? "hardmode.hard" : "hardmode.normal") + " " +
           reward.StageRewardViewData().conditionLabelShort;
}

void WorldsChangeController::UpdateStageRewardsData() {
    auto& module = GameServices::StageRewards();
    stageRewardButton->SetActive(module.IsModuleTurnedOn());
    if (!module.IsModuleTurnedOn()) return;
    auto waiting = module.HasReward.Value() ? nullptr : module.RewardInOtherMode();
    stageRewardRedPointer->SetActive(module.HasReward.Value() || waiting);
    if (waiting) {
        stageRewardPicture->icon = goalPictures.at(0);
        stageRewardCaption->SetTerm("stagerewards.title");
        return stageRewardCondition->SetValue(StageIn(!IsMapHard(), *waiting));
    }
    auto next = module.CurrentFocusedStageReward();
    std::size_t picture = next->IsClaimed() ? 1 + std::size_t(FindGoalAfterAllWorlds()) : 0;
    if (picture < goalPictures.size()) stageRewardPicture->icon = goalPictures[picture];
    stageRewardCaption->SetTerm(next->IsClaimed() ? "worldmap.nextgoal" : "stagerewards.title");
    stageRewardCondition->SetValue(next->IsClaimed() ? NameOfGoalAfterAllWorlds()
                                   : IsMapHard()     ? StageIn(true, *next)
                                                     : next->StageRewardViewData().conditionLabelShort);
}

void WorldsChangeController::HandleOpenStageRewards() {
    GameSceneManager::OpenStageRewardsPopup();
}

/// The stage rewards are always those of the current mode. So this switches to the other one, and back as soon as the
/// player closes them: he may tap Play while they fade out. The planets turn at once, so that nobody waits for them.
Routine WorldsChangeController::ShowRewardsOfOtherMode() {
    auto& button = *Owner().Find<HardModeButton>();
    const bool wasHard = IsMapHard();
    button.SwitchTo(!wasHard);
    turning.Complete();
    if (!GameServices::StageRewards().HasReward.Value()) co_return;
    Runtime::PlayerState().hardMode.isVisit = true;
    HandleOpenStageRewards();
    Ref<Popup> rewards = Popup::Top();
    co_await Until([rewards] { return !rewards || rewards->IsClosing(); });
    Runtime::PlayerState().hardMode.isVisit = false;
    button.SwitchTo(wasHard);
    turning.Complete();
}

/// Leads to what the sign names: the stage rewards, if need be those of the other mode, or the goal after all of them.
void WorldsChangeController::HandleGoal() {
    auto& module = GameServices::StageRewards();
    if (!module.HasReward.Value() && module.RewardInOtherMode()) {
        Run(ShowRewardsOfOtherMode());
        return;
    }
    if (!GameServices::StageRewards().CurrentFocusedStageReward()->IsClaimed()) return HandleOpenStageRewards();
    int worldOfLastBoss = int(LevelsOnMap().Levels().size()) - 1;
    switch (FindGoalAfterAllWorlds()) {
        case GoalAfterAllWorlds::HardWorlds:
            return Owner().Find<HardModeButton>()->HandleChangeMode();
        case GoalAfterAllWorlds::HeroRun:
            return GameServices::HeroRun().IsTurnedOn() ? GameSceneManager::OpenHeroRunEventPopup()
                                                        : HandleOpenStageRewards();
        case GoalAfterAllWorlds::StrongerHero:
            return Engine::Scenes().FindFirst<MainSceneController>()->OpenHero(HeroWhoCanGrow());
        case GoalAfterAllWorlds::BeatTheBoss:
            return currentWorldIndex != worldOfLastBoss ? ChangeToWorld(worldOfLastBoss, true)
                                                        : HandleOpenStageRewards();
    }
}
