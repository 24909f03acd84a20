/*
 * Draws one hero's card and keeps its progress up to date. Build() stores the name and runs the
 * steps that read it; ShowParts() comes first because it decides whether the hero counts as open,
 * which the later steps use. Afterwards, an update of the magic parts repeats just the progress
 * and the level. A click records the hero as used and passes its name to the listeners.
 */
#include "ui/screens/heroes/cards/HeroPreviewCard.h"

#include <algorithm>

#include "core/Runtime.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/CharacterQualityColor.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "state/records/PlayerState.h"
#include "ui/screens/heroes/cards/HeroTabButtonNotificationController.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/shapes/RadialRect.h"

void HeroPreviewCard::Build(const std::string& heroName) {
    if (heroName.empty()) return;
    id = heroName;
    // Sets `isOpen`, which Paint() and ShowLevel() read. Called later, it would leave them with
    // the state of the card's previous hero.
    ShowParts();
    Paint();
    ShowLevel();
    ShowSelected();
    notificationIcon->SetActive(HeroTabButtonNotificationController::ShouldDrawBadgeForHero(id));
    // Set last, since ShowSelected() uses it to tell the first build from later ones.
    initialized = true;
}

void HeroPreviewCard::Paint() {
    auto quality = PlayerSettings::GetQuality(id);
    Colour locked = ReadColour("#A9A1B3");
    background->colour = isOpen ? CharacterQualityColor::GetBackgroundColor(quality) : locked;
    foreground->colour = isOpen ? CharacterQualityColor::GetForegroundColor(quality) : locked;
    previewImage->icon = PlayerSettings::GetCharacterAttributes(id)->preview;
    blackWhiteFilter->saturation = isOpen ? 1 : 0;
}

void HeroPreviewCard::ShowLevel() {
    shield->SetActive(isOpen);
    if (isOpen) levelText->SetValue(std::to_string(Runtime::PlayerSettings().GetCharacterLevel(id)));
}

void HeroPreviewCard::ShowParts() {
    auto& progress = Runtime::PlayerSettings().GetCharacterProgression(id);
    isOpen = progress.isOpen();
    lockedTint->SetActive(!isOpen);
    // The bar is optional: a card without one leaves this reference empty.
    if (bottomBar) bottomBar->SetActive(isOpen);
    // A locked hero's progress bar keeps its old values.
    if (!isOpen) return;
    magicPartsProgressBar->maxValue = progress.sync.MagicPartsToNextLevel();
    // The maximum is 0 if the next level costs no parts.
    progressContainer->SetActive(magicPartsProgressBar->maxValue > 0);
    // A pointer without ownership: the counters outlive every menu.
    magicPartsProgressBar->variable = {std::shared_ptr<void>(), &Runtime::ResourceSettings().MagicParts(id)};
    magicPartsProgressBarFill->Build();
}

/// Slides the label "selected" out from behind the card, or back.
void HeroPreviewCard::ShowSelected() {
    bool isSelected = Runtime::PlayerSettings().Character() == id;
    auto& label = selectedLabel->Owner();
    // The label has to be active before it slides out. When it slides back, it is switched off at
    // the end, so that the movement can still be seen.
    if (isSelected) label.SetActive(true);
    sliding.Kill();
    sliding = SlideTo(*selectedLabel, 1, isSelected ? -84 : 0, 0.3f).OnComplete([&label, isSelected] {
        label.SetActive(isSelected);
    });
    // On the first build the label jumps to its place. Later builds let it slide for 0.3 seconds.
    if (!initialized) sliding.Complete();
}

void HeroPreviewCard::HandleClick() {
    auto& used = Runtime::PlayerState().miscData.usedChars;
    // Adds the hero at the first click only, so the list gets no duplicates from here.
    if (std::ranges::find(used, id) == used.end()) used.push_back(id);
    OnHeroSelect.Raise(std::string(id));  // copied, since a listener may build this card for another hero
}

void HeroPreviewCard::Give(float scale) {
    // A quick tap may release the card before it has shrunk, so the old tween must not go on
    // against the new one.
    giving.Kill();
    giving = ScaleTo(Owner(), scale, 0.3f);
}

void HeroPreviewCard::OnEnable() {
    whileEnabled += Runtime::ResourceSettings().OnMagicPartsUpdate.Subscribe([this] {
        // Before the first Build() there is no name to look up.
        if (!initialized) return;
        ShowParts();
        ShowLevel();
    });
}
