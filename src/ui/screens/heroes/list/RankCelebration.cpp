#include "ui/screens/heroes/list/RankCelebration.h"

#include "core/Runtime.h"
#include "engine/animation/Animator.h"
#include "sound/SoundsManager.h"
#include "ui/widgets/WidgetMoves.h"

void RankCelebration::Play(int rank) {
    showing.Kill();
    if (rank == 1)
        title->SetTerm("heroes.unlocked");
    else
        title->SetTerm("heroes.new_rank", {std::to_string(rank)});
    sky->Owner().SetActive(true);
    ribbon->SetActive(true);
    confetti->Play();
    hero->FindInChildren<Animator>()->Trigger("Hello");
    Runtime::SoundsManager().PlaySoundByName("HeroAppears");
    showing = Sequence(*this)
                  .Append(OpacityTo(*sky, 1, 0.25f))
                  .Join(ScaleTo(*ribbon, 1, 0.45f).From(glm::vec3(0.01f)).Ease(Ease::OutBack))
                  .Join(ScaleTo(*stars, 1, 0.9f).From(glm::vec3(1.7f)).Ease(Ease::OutBounce))
                  .Wait(1.6f)
                  .Append(OpacityTo(*sky, 0, 0.5f))
                  .Join(ScaleTo(*ribbon, 0.01f, 0.3f).Ease(Ease::InBack))
                  .Call([this] {
                      sky->Owner().SetActive(false);
                      ribbon->SetActive(false);
                  });
}
