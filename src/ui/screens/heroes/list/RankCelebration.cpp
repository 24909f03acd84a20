/*
 * Plays the full-screen celebration of a new rank. Play() fills in the texts, picture and stars
 * first, then starts a routine that waits for its turn, fades the screen in, lands the new star
 * and closes after a while. A tap may close it earlier; both ways meet in HandleClose(), where
 * `takesTaps` lets just one of them through.
 */
#include "ui/screens/heroes/list/RankCelebration.h"

#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"
#include "sound/SoundsManager.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/heroes/abilities/OpenAbilityEffectController.h"
#include "ui/screens/heroes/cards/HeroFigure.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/widgets/WidgetMoves.h"

void RankCelebration::Play(const std::string& hero, int rank) {
    Build(hero, rank);
    Run(Celebrate(rank));
}

void RankCelebration::Build(const std::string& hero, int rank) {
    auto& progression = Runtime::PlayerSettings().GetCharacterProgression(hero);
    // The first rank is the unlocking of the hero, so it has a title without a number.
    if (rank == 1)
        title->SetTerm("heroes.unlocked");
    else
        title->SetTerm("heroes.new_rank", {std::to_string(rank)});
    heroName->SetValue(HeroLocalizeFormatter::GetHeroName(hero));
    levelLimit->SetTerm("heroes.level_limit", {std::to_string(progression.MaxLevel())});
    auto& looks = *PlayerSettings::GetCharacterAttributes(hero);
    // Not every hero needs a cheering picture: without one, the normal preview is used.
    auto cheering = Engine::Assets().Find<Icon>(looks.Name + "Cheer");
    figure->icon = cheering ? cheering : looks.preview;
    StandOnFeet(*figure, unit);
    stars->SetMaxRank(progression.MaxRating());
    // Leaves out the new star, which LandStar() adds later. For rank 3, two stars are lit at first
    // and the third one lands.
    stars->SetCurrentRank(rank - 1);
}

Routine RankCelebration::Celebrate(int rank) {
    constexpr float entranceSeconds = 0.55f, staySeconds = 4;
    co_await EndOfFrame();  // the effect for a new ability may only start later in this frame
    while (Engine::Scenes().FindFirst<OpenAbilityEffectController>()) co_await NextFrame();

    show->Owner().SetActive(true);
    Runtime::SoundsManager().PlaySoundByName("HeroAppears");
    OpacityTo(*show, 1, 0.15f).From(0);
    co_await RealSeconds(entranceSeconds);
    // Taps count only after the entrance, so one meant for the page below does not close the
    // screen at once.
    takesTaps = true;
    LandStar(rank);
    co_await RealSeconds(staySeconds);
    // Does nothing if a tap has already closed the screen.
    HandleClose();
}

Sequence RankCelebration::LandStar(int rank) {
    stars->SetCurrentRank(rank);
    auto row = stars->Owner().FindAllInChildren<RankStar>();
    Sequence landing(*this);
    // Ranks count from 1 and the row from 0, so rank 4 moves `row[3]`. A rank without a star in
    // the row gives an empty sequence instead of an access outside it.
    if (rank < 1 || std::size_t(rank) > row.size()) return landing;
    return landing
        .Append(ScaleTo(row[std::size_t(rank - 1)]->Owner(), 1.25f, 0.6f).From(glm::vec3(4)).Ease(Ease::OutBounce))
        .Call([] { Haptic::Hap(HapticTypes::LightImpact); });
}

void RankCelebration::HandleClose() {
    // Clears the flag while reading it, so further taps during the fade cannot start a second
    // closing.
    if (std::exchange(takesTaps, false)) Run(GiveBackPage());
}

/// The page below has scrolled to its top meanwhile, so another button may lie under the player's thumb. Until he has
/// had a moment to see that, this screen still catches his taps.
Routine RankCelebration::GiveBackPage() {
    OpacityTo(*show, 0, 0.2f);
    // The fade takes 0.2 of these 0.7 seconds, so the screen stays for another half second unseen.
    co_await RealSeconds(0.7);
    Owner().Destroy();
}
