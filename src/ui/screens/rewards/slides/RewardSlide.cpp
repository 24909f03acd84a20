#include "ui/screens/rewards/slides/RewardSlide.h"

#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/GearType.h"
#include "ui/widgets/WidgetMoves.h"

Sequence BaseAnimation::AnimateIn() {
    auto springUp = [](Object& object) { return ScaleTo(object, 1, 0.5f).From(glm::vec3(0)).Ease(Ease::OutBack); };
    activeSequence.Kill();
    return activeSequence = Sequence(*this)
                                .Append(ScaleTo(*titleContainer, 1, 0.6f).From(glm::vec3(2)).Ease(Ease::OutBack))
                                .Join(OpacityTo(*titleContainerCanvas, 1, 0.6f).From(0).Ease(Ease::OutBack))
                                .Join(springUp(*iconContainer))
                                .Join(springUp(*infoContainer));
}

Sequence BaseRewardSlide::AnimateIn() {
    Owner().SetActive(true);
    return baseAnimation ? baseAnimation->AnimateIn() : Sequence(*this);
}

Colour BaseRewardSlide::BackgroundColor() const {
    return Runtime::ConstantGameSettings().palette.GetGradientBaseColorByRarity(GearQuality::Common);
}
Colour BaseRewardSlide::ForegroundColor() const {
    return Runtime::ConstantGameSettings().palette.GetGradientForegroundColorByRarity(GearQuality::Common);
}

void BaseRewardSlide::HandleOverlayClick() {
    Owner().SetActive(false);
    OnFinish.Raise(Id);
}
