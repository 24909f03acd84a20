#include "ui/screens/levelend/PickedItems.h"

#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "sound/SoundsManager.h"
#include "state/currencies/CommonRewardModel.h"
#include "ui/widgets/counters/AnimationPack.h"

Routine PickedItems::Show(int coins, int keys) {
    if (coins > 0) co_await ShowTile(*coinsTile, coins);
    if (keys > 0) co_await ShowTile(*keysTile, keys);
}

Routine PickedItems::ShowTile(Object& tile, int count) {
    tile.SetActive(true);
    Runtime::SoundsManager().UI.PlayLevelEndResource(&tile == keysTile.Get() ? RewardType::Keys : RewardType::Coins);
    ScaleTo(tile, 1, 0.25f).From(glm::vec3(0.4f)).Ease(Ease::OutBack);
    auto* label = tile.FindInChildren<Text>();
    co_await AnimationPack::CountTo(
        0, count, [label](int shown) { label->SetValue(std::to_string(shown)); }, 0.5f);
    PunchScale(tile, glm::vec3(0.15f), 0.2f);
}
