/*
 * Fills the carousel with the worlds of the current mode and reports the chosen one after closing.
 * OnCreate gives the cards their views and sets the state from which AnimateOpen starts; OnStart
 * then locks, hides and lays out the cards. A panel's number is also the index of its card and of
 * its level, and it is what OnEnterWorld passes on.
 */
#include "ui/screens/worlds/selection/WorldsSelectionPopup.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/worlds/WorldSky.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float widthOfWorld = 750, carouselMargin = 562, openSeconds = 0.5f, closeSeconds = 0.3f;

// An index from 0, not a count: with 2, the cards 0, 1 and 2 are open.
static int HighestReachableWorld() {
    auto& state = Runtime::PlayerState();
    return state.hardMode.active ? state.hardMode.maxWorld : state.level->last_world;
}

static std::shared_ptr<WorldItemView> ViewOf(WorldType type) {
    auto& views = Runtime::ConstantGameSettings().gameObjects->newWorlds;
    auto found = std::ranges::find(views, type, &WorldItemView::type);
    // A card copes with a null view: it keeps its picture and title as they are.
    return found == views.end() ? nullptr : *found;
}

int WorldsSelectionPopup::ShownWorlds() const {
    // The smaller size keeps both lists in range: 5 cards and 3 levels give 3 worlds.
    return int(std::min(worlds.size(), Runtime::LevelSettingsProvider().Current().Levels().size()));
}

void WorldsSelectionPopup::OnCreate() {
    disposables += closeButton->onClick.Subscribe([this] { HandleClosePopupButton(); });
    // Invisible and enlarged to 1.4, from where AnimateOpen brings both to 1.
    container->opacity = 0;
    scroll->Owner().SetLocalScale(glm::vec3(1.4f));
    PaintGradient(*container->Owner().Find<Gradient>(),
                  Runtime::PlayerState().hardMode.active ? hardModeMaterial : defaultModeMaterial);
    auto& levels = Runtime::LevelSettingsProvider().Current().Levels();
    for (std::size_t i = 0; int(i) < ShownWorlds(); ++i) worlds[i]->item = ViewOf(levels[i].world);
}

void WorldsSelectionPopup::OnStart() {
    scroll->startingPanel = Runtime::LevelSettingsProvider().Current().CurrentLevelIndex();
    UpdateInfoPanel(scroll->startingPanel);
    for (int i = 0; auto& card : worlds) {
        card->SetOpened(HighestReachableWorld() >= i);
        // The counter advances here, after SetOpened has used it, so the order of these two lines
        // matters.
        card->Owner().SetActive(i++ < ShownWorlds());
    }
    float width = float(ShownWorlds()) * widthOfWorld;
    // Three worlds are 2250 wide; with both margins the content gets 3374, and the last card is
    // placed at 2812.
    scroll->content->SetSizeDelta({width + 2 * carouselMargin, 0});
    comingSoonItem->SetPosition({width + carouselMargin, comingSoonItem->Position().y});
    scroll->Setup();
}

void WorldsSelectionPopup::AnimateOpen() {
    ScaleTo(scroll->Owner(), 1, openSeconds);
    OpacityTo(*container, 1, openSeconds);
}

void WorldsSelectionPopup::HandlePanelChanged() {
    Runtime::SoundsManager().UI.PlayWorldSwipe();
    UpdateInfoPanel(scroll->CurrentPanel());
}

/// Shows whether the selected world can be entered, is locked, or is still to come. After the last world is won,
/// `isReached` is also true for the next one, which doesn't exist yet.
void WorldsSelectionPopup::UpdateInfoPanel(int selected) {
    // With 3 worlds shown, panel 3 is the last card, so just comingSoon is active, whatever the
    // player has reached.
    bool exists = selected < ShownWorlds(), isReached = selected <= HighestReachableWorld();
    enterButton->SetActive(exists && isReached);
    lockInfoPanel->SetActive(exists && !isReached);
    comingSoon->SetActive(!exists);
}

void WorldsSelectionPopup::HandleEnterPress() {
    // The panel is read now and kept by value, since the signal is raised later, when the popup
    // has closed.
    HandleClose([this, world = scroll->CurrentPanel()] { OnEnterWorld.Raise(world); });
}

void WorldsSelectionPopup::HandleClose(std::function<void()> then) {
    auto& popup = *Owner().Find<Popup>();
    // A second press during the closing does nothing, so its callback is dropped.
    if (popup.IsClosing()) return;
    // The opening tweens may still run and would write the same opacity and scale as the closing
    // ones.
    Engine::Tweens().Kill(*container);
    Engine::Tweens().Kill(scroll->Owner());
    ScaleTo(scroll->Owner(), 0.8f, closeSeconds);
    popup.CloseAfter(OpacityTo(*container, 0, closeSeconds), std::move(then));
}

void GameSceneManager::OpenWorldSelectionPopup(std::function<void(int)> onEnterCallback) {
    OpenPopup<WorldsSelectionPopup>("WorldSelection", [&](WorldsSelectionPopup& popup) {
        popup.OnEnterWorld.Subscribe(std::move(onEnterCallback));
        popup.AnimateOpen();
    });
}
