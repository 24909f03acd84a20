#include "ui/screens/rewards/slides/ResultSlide.h"

#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "engine/flow/Moves.h"
#include "engine/ui/graphics/Text.h"
#include "meta/rewards/RewardItems.h"
#include "sound/SoundsManager.h"
#include "ui/screens/heroes/NewFriend.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float friendBelowRow = -235;  // just below the cards, since a gift box may stand farther down

void ResultSlide::Build(const RewardList& data) {
    const bool isRow = data.size() < 4;
    auto& container = isRow ? *rowContainer : gridContainer->Owner();
    if (isRow) Rectangle::On(*newFriend).SetPosition({0, friendBelowRow});
    if (data.size() > 9) gridContainer->align = Align::Bottom;
    for (auto& item : data)
        if (auto* preview = item ? prefs->Make(*item, container) : nullptr) {
            items.push_back(preview->Owner().Find<FadeGroup>());
            items.back()->opacity = 0;
        }
    AnnounceNewFriend(data);
}

/// Says so if these rewards have completed the tokens of a hero who can now join.
void ResultSlide::AnnounceNewFriend(const RewardList& data) {
    for (auto& item : data) {
        auto* parts = dynamic_cast<const PartRewardData*>(item.get());
        if (!parts || !NewFriend::CanJoin(parts->HeroName)) continue;
        newFriend->FindChild("Label")->Find<Text>()->SetValue(NewFriend::Announcement(parts->HeroName));
        hasNewFriend = true;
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
    if (!hasNewFriend) co_return;
    newFriend->SetActive(true);
    ScaleTo(*newFriend, 1, 0.4f).From(glm::vec3(0)).Ease(Ease::OutBack);
    Runtime::SoundsManager().UI.PlayLootBoxSound(LootBoxSoundItem::UpgradeAvailable);
}
