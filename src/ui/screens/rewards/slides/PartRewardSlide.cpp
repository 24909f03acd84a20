/*
 * Shows the parts won for a hero and lets them fly into the hero's progress bar. `Build` reads the
 * player's balance, which already includes the reward, and sets the bar back to where it was
 * before. `AnimateIn` plays the entry and then starts `FlyPieces`, which scatters the pieces,
 * gathers them at the bar and ends with the full balance. A tap stops both the sequence and the
 * routine before the base class handles it.
 */
#include "ui/screens/rewards/slides/PartRewardSlide.h"

#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "engine/flow/Moves.h"
#include "meta/rewards/RewardItems.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterQualityColor.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/widgets/WidgetMoves.h"

// Used for the flights and for the wait between them, so that gathering starts when the last
// scattered pieces have arrived.
constexpr float pieceFlightSeconds = 0.25f;

static void SoundPieces(LootBoxSoundItem sound) {
    Runtime::SoundsManager().UI.PlayLootBoxSound(sound);
}

void PartRewardSlide::Build(const IRewardData& data) {
    auto* item = dynamic_cast<const PartRewardData*>(&data);
    if (!item) return;
    value = item->Value;
    nameText->SetValue(HeroLocalizeFormatter::GetHeroName(item->HeroName));
    countText->SetValue(std::to_string(value));
    if (auto* hero = item->attributes) {
        preview->icon = hero->preview;
        heroBackground->backgroundColor = heroBackground->foregroundColor =
            CharacterQualityColor::GetBackgroundColor(hero->Quality);
    }
    heroBackground->Build();

    PlayerSettingsSync playerSettings(item->HeroName);
    held = ToInt(Runtime::ResourceSettings().MagicParts(item->HeroName).Value());
    bool hasNextRank = playerSettings.Rating() < playerSettings.MaxRating();
    characterProgressRect->SetActive(hasNextRank);
    // Just remembered here; `FlyPieces` shows the label once the bar has filled.
    canRise = hasNextRank && held >= playerSettings.MagicPartsToNextRating();
    progressBar->SetMaxValue(playerSettings.MagicPartsToNextRating());
    // With 50 parts held, 20 of them new, the bar starts at 30 and later rises to 50. The lower
    // limit of 0 covers a balance smaller than the reward.
    progressBar->SetCurrentValue(std::max(0, held - value));
    bool isOpen = Runtime::PlayerSettings().IsCharacterOpened(item->HeroName);
    upgradeAvailableLabel->FindChild("Label")->Find<Text>()->SetTerm(isOpen ? "reward.canrise" : "reward.canunlock");
}

Sequence PartRewardSlide::AnimateIn() {
    // Compares the value before the increment, so the first sound plays while the counter is at -1
    // and the other one after that.
    SoundPieces(lastSlideId++ == -1 ? LootBoxSoundItem::PowerTokensScreen : LootBoxSoundItem::PowerTokensHeroAppears);
    return activeSequence =
               Sequence(*this).Append(BaseRewardSlide::AnimateIn()).Wait(0.2f).Call([this] { Run(FlyPieces()); });
}

void PartRewardSlide::TerminateSlide() {
    // The order matters: completing the sequence runs its last call, which starts `FlyPieces`, and
    // `EndRoutines` then stops that routine too. The other way round, it would go on after the
    // tap.
    activeSequence.Complete();
    EndRoutines();
}

void PartRewardSlide::HandleOverlayClick() {
    TerminateSlide();
    BaseRewardSlide::HandleOverlayClick();
}

Routine PartRewardSlide::FlyPieces() {
    co_await NextFrame();  // if a tap skips the slide, the routine ends here, before any sound
    if (!characterProgressRect->IsActive()) co_return;  // there is no bar to fly to
    SoundPieces(LootBoxSoundItem::PieceToSlides);
    for (int i = 0; i < std::min(value, 300); ++i) {
        Scatter(i);
        // Piece 0 appears alone, then five follow per frame: 1 to 5, 6 to 10 and so on. The full
        // 300 pieces take 60 frames.
        if (i % 5 == 0) co_await NextFrame();
    }
    co_await RealSeconds(pieceFlightSeconds);
    Gather();
    // Slightly longer than the flight of 0.25 s, so the pieces have landed before the bar gets its
    // final value.
    co_await RealSeconds(0.3);

    // Makes up for the limit on pieces: of 1000 parts just 300 fly and add 1 each, so the other
    // 700 are added here.
    progressBar->SetCurrentValue(held);
    SoundPieces(LootBoxSoundItem::ProgressBar);
    co_await ScaleTo(*characterProgressRect, 1.3f, 0.3f).Ease(Ease::InOutBack);
    if (canRise) {
        upgradeAvailableLabel->SetActive(true);
        // Not awaited, so the label grows while the bar shrinks back to its normal size.
        ScaleTo(*upgradeAvailableLabel, 1, 0.3f).From(glm::vec3(0)).Ease(Ease::OutBack);
        SoundPieces(LootBoxSoundItem::UpgradeAvailable);
    }
    co_await ScaleTo(*characterProgressRect, 1, 0.3f);
    Haptic::Hap(HapticTypes::LightImpact);
}

void PartRewardSlide::Scatter(int index) {
    auto& piece = prefPartIcon->Copy(partsContainer.Get());
    parts.push_back(&piece);
    // Even pieces go right and odd ones left, each by 270 to 500, which keeps the middle of the
    // slide free.
    float across = (270 + Engine::Random().Range(0.f, 230.f)) * (index % 2 == 0 ? 1.f : -1.f);
    MoveLocalTo(piece, {across, Engine::Random().Range(-90.f, 270.f), 0}, pieceFlightSeconds);
    OpacityTo(*piece.Find<Image>(), 1, pieceFlightSeconds).From(0);
}

void PartRewardSlide::Gather() {
    SoundPieces(LootBoxSoundItem::PieceToBar);
    // Each callback needs its own copy of `piece`, as the loop variable is gone when the move
    // ends. It also uses `this`, hence the binding to the slide.
    for (auto piece : parts)
        MoveLocalTo(*piece, {-224, -434, 0}, pieceFlightSeconds).BoundTo(*this).OnComplete([this, piece] {
            // The upper limit matters if the reward exceeds the balance: with 5 held and 8 won,
            // the bar starts at 0 and stops at 5.
            progressBar->SetCurrentValue(std::min(held, progressBar->CurrentValue() + 1));
            piece->SetActive(false);
        });
}
