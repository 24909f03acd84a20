/*
 * Draws hero parts in two ways. The small card reads the hero and the amount from its shop item
 * and ties its progress bar to the player's stored parts; ShowGoal then sets the bar's maximum
 * again whenever the card is drawn or enabled, or the parts change. The tiny one draws its own
 * fields once, on start.
 */
#include "ui/screens/shop/cards/ShopHeroCards.h"

#include "core/Runtime.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterQualityColor.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/heroes/PreviewAttributes.h"

void ShopHeroCardSmall::Show() {
    auto& pieces = config->RewardModel.piecesModel;
    heroName = pieces.targetHeroName;
    if (heroName.empty()) return;
    amountText->SetValue("+" + std::to_string(pieces.piecesAmount));
    if (titleText) titleText->SetValue(config->RepresentationModel.title);
    ShowPrice();
    auto* previewAttributes = PlayerSettings::GetCharacterAttributes(heroName);
    // The amount, title and price are already shown by now; a hero without attributes lacks only
    // the progress, the picture and the background.
    if (!previewAttributes) return;
    // The empty owner means that the bar refers to the stored number without owning it, so it
    // follows the number and must not outlive it.
    magicPartsProgressBar->variable = {std::shared_ptr<void>(), &Runtime::ResourceSettings().MagicParts(heroName)};
    ShowGoal();
    preview->icon = previewAttributes->preview;
    Paint(CharacterQualityColor::GetBackgroundColor(previewAttributes->Quality));
}

void ShopHeroCardSmall::ShowGoal() {
    // OnEnable can run before Show has chosen a hero, and then there is no progress to measure.
    if (!magicPartsProgressBar->variable) return;
    PlayerSettingsSync hero(heroName);
    magicPartsProgressBar->maxValue = hero.MagicPartsToNextRating();
    // The progress is hidden at the highest rating, or if there is no positive goal to fill the
    // bar towards.
    stats->Owner().SetActive(hero.Rating() < hero.MaxRating() && magicPartsProgressBar->maxValue > 0);
}

void ShopHeroCardSmall::OnEnable() {
    listening += Runtime::ResourceSettings().OnMagicPartsUpdate.Subscribe([this] { ShowGoal(); });
    ShowGoal();  // updates the progress, since the hero may have got a new rank on another tab
}

void ShopHeroCardSmall::SetPreviewType(ShopItemPreviewType nextType) {
    ShopCard::SetPreviewType(nextType);
    if (nextType != ShopItemPreviewType::Minimal) return;
    stats->SetLength(1, 75);
    Rectangle::On(preview->Owner()).SetPosition({0, 22});
}

void ShopHeroCardTiny::OnStart() {
    if (heroName.empty()) return;
    amountText->SetValue("+" + std::to_string(amount));
    auto* previewAttributes = PlayerSettings::GetCharacterAttributes(heroName);
    if (!previewAttributes) return;
    preview->icon = previewAttributes->preview;
    bg->colour = previewAttributes->ColorStart;
    bg->bottom = previewAttributes->ColorEnd;
    // Makes both ends opaque, whatever alpha the hero's colours carry.
    bg->colour.a = bg->bottom->a = 1;
}
