#include "ui/screens/rewards/slides/ResultSlide.h"

#include <utility>

#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/flow/Moves.h"
#include "sound/SoundsManager.h"
#include "ui/widgets/WidgetMoves.h"

void ResultSlide::Build(const RewardList& data) {
    auto& container = data.size() < 4 ? *rowContainer : gridContainer->Owner();
    if (data.size() > 9) gridContainer->align = Align::Bottom;
    if (data.size() > 12) {  // else the cards would cover the title
        int columns = data.size() > 20 ? 6 : 5;
        float smaller = float(std::exchange(gridContainer->columns, columns)) / float(columns);
        gridContainer->Owner().SetLocalScale(gridContainer->Owner().Local().scale * smaller);
    }
    for (auto& item : data)
        if (auto* preview = item ? prefs->Make(*item, container) : nullptr) {
            items.push_back(preview->Owner().Find<FadeGroup>());
            items.back()->opacity = 0;
        }
}

Sequence ResultSlide::AnimateIn() {
    Owner().SetActive(true);
    Run(Reveal());
    return Sequence(*this);
}

Routine ResultSlide::Reveal() {
    for (auto item : items) {
        if (!item) continue;
        Haptic::Hap(HapticTypes::LightImpact);
        Runtime::SoundsManager().UI.PlayLootBoxSound(LootBoxSoundItem::ResultItemAppears);
        OpacityTo(*item, 1, 0.3f).From(0).Ease(Ease::InBack);
        ScaleTo(item->Owner(), 1, 0.3f).From(glm::vec3(0.8f)).Ease(Ease::InBack);
        co_await RealSeconds(0.1);
    }
}
