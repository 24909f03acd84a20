/*
 * Runs the world map of the menu with two planets that take turns: the hidden one gets the next
 * picture and rolls in while the other rolls away, and then they swap roles. OnStart shows the
 * world viewed last, and Welcome then plays the loot, the turn to the current world and its
 * abilities, one after another. `currentWorldIndex` is the world to be played, and
 * `shownWorldIndex` decides the picture, title, sky and sound. While the two differ, a turn is
 * still to come.
 */
#include "ui/screens/worlds/WorldsChangeController.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/loading/LoadingListener.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/catalogue/WorldFormatter.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/worlds/HardModeButton.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/input/BlockInputService.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

constexpr float pauseBeforeTurn = 0.4f, relightSeconds = 1, titleSeconds = 0.3f, titleRise = 20;

// Ask again after a change of mode instead of keeping the reference, as the current settings may
// be others by then.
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
    // With 12 planets, index 14 becomes 11.
    return *views.at(std::min(std::size_t(shownWorldIndex), views.size() - 1));
}

// ---- when the menu opens

void WorldsChangeController::OnStart() {
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { FollowReplacedState(); });
    disposables += Engine::Terms().languageChanged.Subscribe([this] { UpdateTitle(); });
    // Must come before Welcome, which compares the indexes that are set here.
    InitializeWorlds();
    StageRewardOnStart();
    Run(Welcome());
}

void WorldsChangeController::OnDestroy() {
    // If the menu closes during a turn, the call that ends the turn can't release the input any
    // more.
    unblockInput.Dispose();
    if (auto* sounds = SoundsManager::Find()) sounds->UI.StopMenuWorldSound();
}

void WorldsChangeController::InitializeWorlds() {
    auto& levels = LevelsOnMap();
    int last = int(levels.Levels().size()) - 1;
    // Saved indexes may lie beyond the levels there are: with 10 levels, 12 becomes 9. Without
    // levels `last` is -1, and the outer max still gives 0. The corrected values are written back
    // below.
    lastViewedWorldIndex = std::max(0, std::min(levels.LastViewedLevelIndex(), last));
    currentWorldIndex = std::max(0, std::min(levels.CurrentLevelIndex(), last));
    levels.SetLastViewedLevelIndex(lastViewedWorldIndex);
    levels.SetCurrentLevelIndex(currentWorldIndex);

    // Starts from the old world even if a new one is current, so that Welcome has something to
    // turn away from.
    shownWorldIndex = lastViewedWorldIndex;
    InFront().SetPicture(OnShow().worldImage);
    // The x of this position has to agree with the 0.4 at which PlanetView draws the planet in the
    // middle; a larger value would leave it off centre at rest.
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
    // Finish the turn rather than kill it: the call at its end swaps the planets' roles, and
    // InitializeWorlds fills them by role.
    turning.Complete();
    Runtime::LevelSettingsProvider().SetDefaultOrHard();
    InitializeWorlds();
    // InitializeWorlds shows the world viewed last. If the new state is already further on, the
    // planet turns to the current one, and the turn is saved as seen.
    if (lastViewedWorldIndex == currentWorldIndex) return;
    LevelsOnMap().SetLastViewedLevelIndex(lastViewedWorldIndex = currentWorldIndex);
    AnimateChangeWorlds();
}

// Each step waits for the one before it. ShowLoot and ShowUnlockedAbilities read `completeData`,
// so it is reset only after them. `whileWelcoming` is switched off even if there was nothing to
// show.
Routine WorldsChangeController::Welcome() {
    if (completeData) co_await ShowLoot();
    if (lastViewedWorldIndex != currentWorldIndex) {
        co_await ShowNewWorld();
        if (completeData && completeData->isNewWorldUnlocked) co_await ShowUnlockedAbilities();
        CheckHardModePopup();
    }
    completeData.reset();
    if (whileWelcoming) whileWelcoming->SetActive(false);
}

Routine WorldsChangeController::ShowLoot() {
    auto* loot = Engine::Scenes().FindFirst<LootReceiveAnimated>();
    if (!loot) co_return;
    LootReceiveAnimated::Resources gains;
    // Only resources that were really gained fly to their counters.
    if (completeData->energy > 0) gains.emplace_back(ResourceType::Energy, completeData->energy);
    if (completeData->coins > 0) gains.emplace_back(ResourceType::Coin, completeData->coins);
    if (completeData->keys > 0) gains.emplace_back(ResourceType::Key, completeData->keys);
    co_await loot->AnimateReceiveResources(gains, Rectangle::Of(&worldImageA->Owner()), &Owner());
}

Routine WorldsChangeController::ShowNewWorld() {
    co_await Seconds(pauseBeforeTurn);
    // A quick player may have switched to the new world already.
    if (shownWorldIndex != currentWorldIndex) AnimateChangeWorlds();
    co_await NextFrame();
    // Saved once the turn has begun. If the menu is left during the pause before it, the saved
    // index is still the old one and the turn is shown next time.
    LevelsOnMap().SetLastViewedLevelIndex(lastViewedWorldIndex = currentWorldIndex);
    // The turn runs on its own, so this waits for as long as the planet takes to roll.
    co_await RealSeconds(duration);
}

Routine WorldsChangeController::ShowUnlockedAbilities() {
    // The popup takes its picture from InFront(), which is the new planet only after the turn has
    // ended.
    turning.Complete();
    // The flag is shared because the popup's callback may outlive this routine. If no popup opens
    // the flag is false, and the loop ends at once instead of waiting for a callback that never
    // comes.
    auto isOpen = std::make_shared<bool>();
    *isOpen = OpenUnlockPopup([isOpen] { *isOpen = false; });
    while (*isOpen) co_await NextFrame();
}

bool WorldsChangeController::OpenUnlockPopup(std::function<void()> onClose) {
    return GameSceneManager::OpenLevelUnlockAbilitiesPopup(*sky->background, InFront().Picture(),
                                                           *sky->circleBackground, std::move(onClose));
}

/// Offers hard mode once, and never to a player who is there already.
void WorldsChangeController::CheckHardModePopup() {
    Ref<HardModeButton> button = Engine::Scenes().FindFirst<HardModeButton>();
    auto& hardMode = Runtime::PlayerState().hardMode;
    if (!button || hardMode.popupShown || hardMode.active || !HardModeButton::IsOpened()) return;
    // Set before the popup opens, so declining the offer counts as having seen it.
    hardMode.popupShown = true;
    // The popup calls back later, when the button may be gone; hence the Ref and the second check.
    GameSceneManager::OpenHardModeInfoPopup([button] {
        if (button) button->SwitchTo(true);
    });
}

// ---- changing to another world

void WorldsChangeController::HandleOpenWorldsSelectPopup() {
    GameSceneManager::OpenWorldSelectionPopup([map = Ref<WorldsChangeController>(this)](int next) {
        // The map may have been destroyed while the selection was open. Choosing the world that is
        // current already changes nothing and plays no sound.
        if (!map || next == LevelsOnMap().CurrentLevelIndex()) return;
        map->ChangeToWorld(next, true);
        Runtime::SoundsManager().UI.PlaySelectWorld();
    });
}

// Without `saveIndexAsCurrent` only this controller changes its world, and the level settings keep
// the old one. Saving both indexes tells the next menu that the turn has been seen.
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
    // Ends a running turn first, so that Behind() is really the hidden planet when it gets its new
    // picture.
    turning.Complete();
    shownWorldIndex = currentWorldIndex;
    Behind().SetPicture(OnShow().worldImage);
    worldImageA->SaturationColor = worldImageB->SaturationColor = OnShow().hardModeColor;

    // Input stays blocked until the turn's last call disposes of this.
    unblockInput += BlockInputService::BlockInput(true);
    CustomStandaloneInputModule::Current().SafeBlockInput = false;
    turning = Sequence(*this)
                  .Append(RotatePlanetImage(Behind(), true))
                  .Join(RotatePlanetImage(InFront(), false))
                  .Call([this] {
                      // From here on InFront() is the planet that has just rolled in, and the
                      // other one is free for the next turn.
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
    // Both `angle` and `Rotation` go to this value, so the tilt, half their difference, is zero at
    // rest. On the way, 150 and 90 give a tilt of 30 degrees.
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
    // Worlds are counted from 0 in the code and from 1 on the screen.
    worldName->SetValue(WorldFormatter::Numbered(shownWorldIndex + 1, OnShow().nameKey.key));
}

void WorldsChangeController::UpdateTopStageText() {
    auto [best, maximum] = LevelsOnMap().MaxSectionReachedInCurrentLevel();
    // The level settings already speak of the next world here. The won world therefore takes its
    // own number of sections for both values: with 10 sections it shows 10 of 10 and a full bar.
    if (shownWorldIndex < currentWorldIndex)  // the shown world was just won, and its planet hasn't rolled away yet
        best = maximum = LevelsOnMap().SectionCountByLevel().at(std::size_t(shownWorldIndex)).second;
    topStage->SetParameter("STAGE_NUMBER", std::to_string(best));
    topStage->SetParameter("MAX_NUMBER", std::to_string(maximum));
    // The max avoids a division by zero for a level without sections.
    topStageBar->SetValue(float(best) / float(std::max(maximum, 1)));
}

// Only redraws. The player state must hold the new mode before this is called, because IsMapHard()
// reads it from there.
void WorldsChangeController::ToggleHardMode() {
    UpdateHardModeElements(true);
    UpdateTopStageText();
    CheckStageRewards();
}

void WorldsChangeController::UpdateHardModeElements(bool animated) {
    sky->Paint(OnShow(), IsMapHard(), animated);
    sky->ShowWeather(IsMapHard(), animated);
    // The new tweens start from the present progress, so switching back halfway turns the colour
    // round without a jump.
    relighting.Kill();
    relighting = Sequence(*this);
    float progress = IsMapHard() ? PlanetView::hardProgress : PlanetView::normalProgress;
    // The hidden planet changes too, so it has the right colour when it rolls in.
    for (auto* planet : {worldImageA.Get(), worldImageB.Get()}) {
        // On the way back to the campaign the old colour stays, as the planet still has to fade
        // out of it.
        if (IsMapHard()) planet->SaturationColor = OnShow().hardModeColor;
        relighting.Join(TweenTo(*planet, planet->TransitionProgress, progress, relightSeconds));
    }
    if (!animated) relighting.Complete();
}

// ---- the next stage reward

void WorldsChangeController::StageRewardOnStart() {
    auto& module = GameServices::StageRewards();
    auto update = [this] { UpdateStageRewardsData(); };
    CheckStageRewards();
    disposables += module.SubscribeClaim(update);
    disposables += module.HasReward.Subscribe([this](bool waits) { stageRewardRedPointer->SetActive(waits); }, true);
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe(update);
    disposables += Engine::Terms().languageChanged.Subscribe(update);
}

void WorldsChangeController::CheckStageRewards() {
    // The focused reward has to be worked out again before the button reads it.
    GameServices::StageRewards().RecalculateIntent();
    UpdateStageRewardsData();
}

void WorldsChangeController::UpdateStageRewardsData() {
    auto& module = GameServices::StageRewards();
    // While the module is off the button is hidden, and the focused reward isn't read.
    stageRewardButton->SetActive(module.IsModuleTurnedOn());
    if (module.IsModuleTurnedOn())
        stageRewardCondition->SetValue(module.CurrentFocusedStageReward()->StageRewardViewData().conditionLabelShort);
}

void WorldsChangeController::HandleOpenStageRewards() {
    GameSceneManager::OpenStageRewardsPopup();
}
