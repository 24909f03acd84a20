#include "ui/screens/claims/ClaimParts.h"

#include <fmt/format.h>

#include "core/time/ClockText.h"
#include "engine/ui/Visual.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/GridLayout.h"
#include "meta/rewards/ResourceReward.h"
#include "settings/balance/RewardElementBalanceData.h"
#include "ui/screens/popups/Popup.h"

void SpawnPreviews(SpawnedRewards& spawned, const std::vector<RewardElementBalanceData>& elements,
                   const RewardPreviews& prefs, Object& container) {
    DestroyPreviews(spawned);
    for (auto& element : elements)
        for (auto& item : ResourceReward::GenerateFromRewardElementBalanceData(element))
            if (auto* preview = prefs.Make(*item, container)) spawned.push_back({item, preview});
}

void DestroyPreviews(SpawnedRewards& spawned) {
    for (auto& [reward, preview] : std::exchange(spawned, {}))
        if (preview) preview->Owner().Destroy();
}

void FillTray(Object& cards, std::size_t count) {
    auto& grid = *cards.Find<GridLayout>();
    grid.columns = count == 4 ? 2 : count <= 6 ? 3 : count <= 8 ? 4 : 5;
    grid.Refresh();
    cards.SetLocalScale(glm::vec3(std::min(5.f / float(grid.columns), 1.5f)));
}

std::string FormatCountdown(std::int64_t milliseconds) {
    return ClockText(milliseconds / 1000);
}

std::string FormatElapsed(std::chrono::milliseconds span) {
    auto seconds = span.count() / 1000;
    return fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

void SetPressable(Button& button, bool can) {
    button.interactable = can;
    button.Owner().Find<EffectGroup>()->saturation = can ? 1 : 0.1f;
}

void ClosePopupOf(const Component& part) {
    part.Owner().FindInParents<Popup>()->Close();
}
