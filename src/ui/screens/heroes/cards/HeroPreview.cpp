/*
 * Fills a hero's picture frame from a small config: colours and pips come from the hero's quality,
 * the picture from its attributes. The two grey flags act separately, so the background can lose
 * its colour while the picture keeps it.
 */
#include "ui/screens/heroes/cards/HeroPreview.h"

#include "core/Runtime.h"
#include "state/heroes/CharacterQualityColor.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/widgets/cards/Card.h"

void HeroPreview::Build(const HeroPreviewConfig& config) {
    if (config.heroName.empty()) return;
    auto quality = PlayerSettings::GetQuality(config.heroName);
    background->SetStartColor(CharacterQualityColor::GetForegroundColor(quality));
    background->SetEndColor(CharacterQualityColor::GetBackgroundColor(quality));
    background->SetDepthColor(CharacterQualityColor::GetDepthColor(quality));
    background->SetSaturation(config.grayscaleBg ? 0 : 1);
    pips->SetValue(Card::Pips(int(quality)));
    mainImage->icon = PlayerSettings::GetCharacterAttributes(config.heroName)->preview;
    grayscaleMaterial->saturation = config.grayscalePreview ? 0 : 1;
    // A hidden level is not looked up, and its text keeps the old number.
    if (config.showLevel)
        levelText->SetValue(std::to_string(Runtime::PlayerSettings().GetCharacterLevel(config.heroName)));
    levelTextContainer->SetActive(config.showLevel);
}
