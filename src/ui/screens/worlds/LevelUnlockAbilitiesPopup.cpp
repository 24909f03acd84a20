/*
 * Opens, fills, animates and closes the popup with the abilities of a world.
 * OpenLevelUnlockAbilitiesPopup finds the settings of the current world, then calls Build and
 * AnimateOpen, in that order, because Build creates the hidden icons that AnimateOpen fades in.
 * HandleClose plays the way back and ends in Finish, which tells the subscribers. The popup object
 * is used again, so Build removes the icons of the previous world and AnimateOpen resets
 * `isClosing`.
 */
#include "ui/screens/worlds/LevelUnlockAbilitiesPopup.h"

#include <algorithm>

#include "abilities/AbilityTexts.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "sound/SoundsManager.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/cards/EquipIcon.h"
#include "ui/widgets/popovers/PopoverController.h"

constexpr float hiddenIconScale = 0.8f, iconSeconds = 0.1f, hiddenWordsScale = 2;

// Copies just the three colours, so the other settings of the target gradient stay as they are.
static void CopyColours(const Gradient& from, Gradient& to) {
    to.colorA = from.colorA;
    to.middle = from.middle;
    to.colorB = from.colorB;
}

// The loop relies on Destroy taking the child out of the list at once. `views` is cleared along
// with the icons, or FadeIcons would go on to animate the destroyed ones.
void LevelUnlockAbilitiesPopup::Build(const LevelUnlockAbilitiesSettings& config, const Gradient& bgMaterial,
                                      const Image& planetImage, const Gradient& circleImage) {
    while (!container->Children().empty()) container->Children().back()->Destroy();
    views.clear();
    // At least one column, since AddIcon's row test divides by this number.
    int columns = std::max(grid->columns, 1), count = int(config.abilities.size());
    for (int i = 0; i < count; ++i) AddIcon(*config.abilities[std::size_t(i)], i % columns == 0, i == count - 1);
    CopyColours(bgMaterial, *background);
    CopyColours(circleImage, *circle);
    // The name is copied from the label on the map, so that label must show the new world before
    // this runs.
    worldName->SetValue(nameOnMap->Value());
    planet->icon = planetImage.icon;
    planet->colour = planetImage.colour;
    planet->Owner().SetLocalPosition(planetImage.Owner().Local().position);
}

void LevelUnlockAbilitiesPopup::AddIcon(const Ability& ability, bool startsRow, bool isLast) {
    auto& view = prefIcon->Copy(container.Get());
    view.name = ability.id;
    view.Find<EquipIcon>()->Build(IconOf(ability), GearQuality::Common, RectRadius::L);
    PaintGround(*view.FindChild("Family")->Find<Image>(), ability);
    view.FindChild("AbilityName")->Find<Text>()->SetValue(GetAbilityTitle(ability.id));
    // Starts small and transparent, which is the state from which FadeIcons(1, 1, ...) brings the
    // icon in.
    view.SetLocalScale(glm::vec3(hiddenIconScale));
    views.emplace_back(view.Find<FadeGroup>())->opacity = 0;

    auto& popover = *view.Find<PopoverController>();
    popover.header = GetAbilityTitle(ability.id);
    popover.text = GetAbilityDescription(ability.id);
    // Icons at the edges get an origin on their own side. With 3 columns and 5 abilities, icons 0
    // and 3 start a row and use the left, and icon 4 is the last and uses the right. An icon that
    // is both, or neither, keeps the origins of the template.
    if (startsRow != isLast) {
        popover.anchorOrigin = startsRow ? Origin::TopLeft : Origin::TopRight;
        popover.transformOrigin = startsRow ? Origin::BottomLeft : Origin::BottomRight;
    }
    popover.UpdateOrigins();
    popover.UpdateTexts();
}

/// Fades and scales the icons one after another.
Sequence LevelUnlockAbilitiesPopup::FadeIcons(float opacity, float scale, Ease ease) {
    // Append starts a new step and Join runs the scaling beside the fade, so each icon takes 0.1
    // seconds: five icons need half a second.
    Sequence icons(*this);
    for (auto& view : views)
        icons.Append(OpacityTo(*view, opacity, iconSeconds).Ease(ease))
            .Join(ScaleTo(view->Owner(), scale, iconSeconds).Ease(ease));
    return icons;
}

void LevelUnlockAbilitiesPopup::AnimateOpen() {
    // HandleClose leaves this set, so without the reset a popup opened again could not be closed.
    isClosing = false;
    Owner().SetActive(true);
    Runtime::SoundsManager().UI.PlayWorldSwipe();
    activeSequence.Kill();
    // The fades come first, the background taking 0.6 seconds; then the planet grows slowly while
    // the icons appear. The words are inserted at 0.3 seconds and overlap both.
    activeSequence = Sequence(*this)
                         .Append(OpacityTo(*globalCG, 1, 0.3f).From(0).Ease(Ease::InOutCubic))
                         .Join(OpacityTo(*backgroundCG, 1, 0.6f).From(0).Ease(Ease::InOutCubic))
                         .Append(ScaleTo(planet->Owner(), 1.1f, 2).From(glm::vec3(1)).Ease(Ease::OutCirc))
                         .Insert(0.6f, FadeIcons(1, 1, Ease::OutBack));
    for (auto* words : {MainTitleCG.Get(), DescriptionCG.Get()})
        activeSequence.Insert(0.3f, OpacityTo(*words, 1, 0.6f).From(0).Ease(Ease::OutBack));
    for (auto* words : {MainTitle.Get(), Description.Get()})
        activeSequence.Insert(0.3f, ScaleTo(*words, 1, 0.6f).From(glm::vec3(hiddenWordsScale)).Ease(Ease::OutBack));
}

void LevelUnlockAbilitiesPopup::HandleClose() {
    // Only the first call closes; later ones would restart the animation.
    if (std::exchange(isClosing, true)) return;
    activeSequence.Kill();
    activeSequence = Sequence(*this)
                         .Append(FadeIcons(0, hiddenIconScale, Ease::InExpo))
                         .Join(ScaleTo(planet->Owner(), 1, 0.4f).Ease(Ease::InOutExpo))
                         .Join(OpacityTo(*globalCG, 0, 0.4f).Ease(Ease::InCirc));
    for (auto* words : {MainTitleCG.Get(), DescriptionCG.Get()})
        activeSequence.Insert(0, OpacityTo(*words, 0, 0.3f).Ease(Ease::InExpo));
    for (auto* words : {MainTitle.Get(), Description.Get()})
        activeSequence.Insert(0, ScaleTo(*words, hiddenWordsScale, 0.3f).Ease(Ease::InExpo));
    // Comes after the longest part. The icons need 0.1 seconds each, so with more than four of
    // them they outlast the 0.4 seconds of the planet.
    activeSequence.Call([this] { Finish(); });
}

// The object is inactive before the subscribers are called. Clearing them afterwards keeps the
// callback of this opening from being called at the next one.
void LevelUnlockAbilitiesPopup::Finish() {
    Owner().SetActive(false);
    OnClose.Raise();
    OnClose.Clear();
}

// Returns true only if the popup has opened. On false the callback is dropped without being
// called, so a caller must not wait for it.
bool GameSceneManager::OpenLevelUnlockAbilitiesPopup(const Gradient& bgMaterial, const Image& planetImage,
                                                     const Gradient& circleImage, Callback callback) {
    if (Runtime::LevelSettingsProvider().IsHard()) return false;  // hard worlds unlock nothing new
    auto& all = Runtime::ConstantGameSettings().levelUnlockAbilitiesSettings;
    int world = Runtime::LevelSettingsProvider().Current().CurrentLevelIndex();
    // The index must match exactly; a world without an entry of its own opens no popup.
    auto config = std::ranges::find(all, world, &LevelUnlockAbilitiesSettings::worldIndex);
    auto* popup = Engine::Scenes().FindFirst<LevelUnlockAbilitiesPopup>(true);
    if (config == all.end() || !popup) return false;
    popup->Build(*config, bgMaterial, planetImage, circleImage);
    popup->AnimateOpen();
    if (callback) popup->OnClose.Subscribe(std::move(callback));
    return true;
}
