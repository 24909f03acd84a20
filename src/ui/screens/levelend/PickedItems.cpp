#include "ui/screens/levelend/PickedItems.h"

#include "battle/actors/drops/PickedDrop.h"
#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "sound/SoundsManager.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/gear/EquipGear.h"
#include "ui/widgets/cards/Card.h"
#include "ui/widgets/counters/AnimationPack.h"

Routine PickedItems::Show(int coins, int keys, PickedDrop found) {
    if (coins > 0) co_await ShowTile(*coinsTile, coins);
    if (keys > 0) co_await ShowTile(*keysTile, keys);
    for (auto& gear : found.gear) {
        auto& card = AddCard(gear->gear->id, RewardType::Gears);
        card.SetPicture(Engine::Assets().Find<Icon>(gear->gear->icon));
        card.SetQuality(gear->properties.quality);
        co_await RealSeconds(0.25);
    }
    for (auto [type, count] : found.receipts) {
        auto& card = AddCard("Receipt" + std::string(NameOf(type)), RewardType::Receipts);
        card.SetPicture(Runtime::ConstantGameSettings().palette.GetIconByGearType(type));
        card.SetCount(std::to_string(count));
        co_await RealSeconds(0.25);
    }
}

Card& PickedItems::AddCard(const std::string& name, RewardType type) {
    auto& card = *prefCard->Copy(foundItems.Get()).Find<Card>();
    card.Owner().name = name;
    card.Enter(0);
    Runtime::SoundsManager().UI.PlayLevelEndResource(type);
    return card;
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
