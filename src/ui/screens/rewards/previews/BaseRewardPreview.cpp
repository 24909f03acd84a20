/*
 * Makes a reward card by copying the template for the item's type under the parent and filling it
 * in; without a matching template, the caller gets nullptr.
 */
#include "ui/screens/rewards/previews/BaseRewardPreview.h"

#include "ui/screens/rewards/ByRewardType.h"

RewardPreviews& RewardPreviews::Load() {
    return *LoadAsset<RewardPreviews>("RewardPreviews");
}

BaseRewardPreview* RewardPreviews::Make(const IRewardData& item, Object& parent) const {
    auto* entry = EntryFor(prefs, item.Type());
    auto* preview = entry ? entry->pref->Copy(&parent).Find<BaseRewardPreview>() : nullptr;
    if (preview) preview->Build(item);
    return preview;
}
