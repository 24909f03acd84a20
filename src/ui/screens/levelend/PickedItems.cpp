/*
 * Spawns hidden tiles for the rewards of a battle, sizes the grid for them and lets a coroutine
 * reveal them one after the other. `spawnedDrop` carries the tiles from the builders to Appear(),
 * while `spawnedSimpleResources` keeps those whose numbers Double() counts up. Pressing the button
 * and the end of the doubling both lead to HandleCollect(), which hands over to the caller once.
 * Dispose() has to run before the next Show(), since Show() adds to the tile lists without
 * emptying them.
 */
#include "ui/screens/levelend/PickedItems.h"

#include "battle/level/result/LevelCompleteData.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/NumberIn.h"
#include "engine/flow/SkipFrames.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/LinearLayout.h"
#include "engine/ui/layout/SizeFitter.h"
#include "meta/ads/AdvModule.h"
#include "meta/rewards/ResourceReward.h"
#include "settings/balance/AdvPlacement.h"
#include "sound/SoundsManager.h"
#include "state/gear/EquipGear.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/screens/rewards/previews/BaseRewardPreview.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/counters/AnimationPack.h"
#include "ui/widgets/shapes/ReceiptIcon.h"

// Five tiles in one row are already too wide for centring, four are not.
constexpr int centredColumns = 4;  // a grid with longer rows begins at the left edge and can be scrolled

// The tiles must exist before SetupGrid(), which counts them in `spawnedDrop`. Its height then
// goes both to the first Expand() and to Appear(), which adds the room for the ad button later.
void PickedItems::Show(const LevelCompleteData& data, Action nextCollect, Action nextOnX2Done) {
    collect = std::move(nextCollect);
    onX2Done = std::move(nextOnX2Done);
    SetCentrize(CalculateColumnsCount(DropCount(data)).columns > centredColumns);
    BuildSimpleResources(data.coins, data.keys);
    BuildDrops(data.pickedDrop);
    float height = SetupGrid(int(spawnedDrop.size()));
    Run(Appear(height, data.x2Allowed));
    smoothAppearenceElement->Expand(height, false, true);
}

void PickedItems::Dispose() {
    EndRoutines();
    smoothAppearenceElement->Hide();
    // Goes through a copy of the list of children, so that destroying a tile can't disturb the
    // loop.
    for (auto* tile : std::vector(container->Owner().Children())) tile->Destroy();
    spawnedDrop.clear();
    spawnedSimpleResources.clear();
    // A late press of the button after this finds nothing to call.
    collect = {};
    SetFadesState(false);
    // Undoes OnShowEnd(), so that the tiles of the next Show() are laid out again.
    SetLayoutsState(true);
    if (scroll) scroll->SetEnabled(false);
    if (!HasX2Button()) return;
    x2Button->Owner().SetActive(false);
    x2Button->Owner().SetLocalScale(glm::vec3(1));
    x2ButtonCanvasGroup->opacity = 0;
}

void PickedItems::HandleCollect() {
    // Key presses still arrive while an ad is open; collecting then would end the popup before the
    // ad has answered.
    if (isWatching) return;
    // `collect` is emptied before the call, so a second press, or a call from within the callback,
    // does nothing.
    if (auto once = std::exchange(collect, {})) once();
}

// ---- the tiles

template <class T>
T& PickedItems::Spawn(const Template& original, RewardType type, std::string name) {
    // Copies a template into the container and records it for Appear(), which reveals the tiles in
    // the order they were spawned. The tile starts transparent if it has a FadeGroup. The template
    // must carry a T, since the result of Find() is dereferenced.
    auto& tile = original.Copy(&container->Owner());
    tile.name = std::move(name);
    auto* group = tile.Find<FadeGroup>();
    if (group) group->opacity = 0;
    spawnedDrop.push_back({&tile, group, type});
    return *tile.Find<T>();
}

void PickedItems::BuildSimpleResources(int coins, int keys) {
    for (auto& reward : ResourceReward::GenerateFromCoinsAndKeys(coins, keys)) {
        auto& tile = Spawn<BaseRewardPreview>(*simpleResource, reward->Type(), NameOf(reward->Type()) + "Tile");
        tile.Build(*reward);
        spawnedSimpleResources.push_back(&tile.Owner());
    }
}

void PickedItems::BuildDrops(const PickedDrop& found) {
    for (auto& gear : found.gear)
        Spawn<GearItem>(*prefGearItem, RewardType::Gears, gear->gear->id)
            .Build(gear, GearItemSize::S, false, false, false);
    for (auto [type, count] : found.receipts)
        Spawn<ReceiptIcon>(*prefReceiptItem, RewardType::Receipts, "Receipt" + NameOf(type))
            .Build(type, float(count), RectRadius::S);
    for (auto& parts : found.parts)
        Spawn<BaseRewardPreview>(*partRewardPreview, RewardType::Parts, "PartsTile").Build(*parts.rewardData);
}

// Reveals the tiles at a pace that depends on their number. If Duration() is 0.5, ten tiles share
// one second and get 0.1 s each, while three would get 0.33 s and are held to 0.2 s. The 1 in
// std::max avoids a division by zero when there are no tiles.
Routine PickedItems::Appear(float height, bool offersX2) {
    float all = 2 * smoothAppearenceElement->Duration();
    float each = std::min(0.2f, all / float(std::max<std::size_t>(spawnedDrop.size(), 1)));
    co_await RealSeconds(0.5);
    SetFadesState(true);
    Engine::Ui().layouts.Arrange(*viewPort);
    for (auto& tile : spawnedDrop) {
        if (tile.group) {
            PunchScale(*tile.object, glm::vec3(0.15f), 0.2f);
            OpacityTo(*tile.group, 1, each);
            Runtime::SoundsManager().UI.PlayLevelEndResource(tile.type);
        }
        // A tile without a FadeGroup still takes its turn, though without fade, punch or sound.
        co_await RealSeconds(each);
    }
    if (offersX2) {
        // Whether an ad is ready is asked here, after the tiles, so the answer is fresh when the
        // button appears.
        UpdateX2Allowed();
        ShowX2Claim(x2Allowed, 1);
        // Without an ad X2Space() is 0 and the height stays as it was.
        co_await smoothAppearenceElement->Expand(height + X2Space(x2Allowed), true, false, {}, 1);
    }
    OnShowEnd();
}

/// Disables the layouts, which would undo the player's scrolling.
void PickedItems::OnShowEnd() {
    SetLayoutsState(false);
    if (scroll) scroll->SetEnabled(true);
}

// ---- the grid's shape

int PickedItems::DropCount(const LevelCompleteData& data) {
    // Coins, energy and keys add one each, whatever their amount: 1000 coins, 100 keys and ten
    // pieces of gear make 12.
    auto& found = data.pickedDrop;
    return (data.coins > 0) + (data.energy > 0) + (data.keys > 0) +
           int(found.gear.size() + found.receipts.size() + found.parts.size());
}

PickedItems::Shape PickedItems::CalculateColumnsCount(int count) {
    // Up to five rewards stay in one row. Six give {2, 4}, a row of four and one of two. From
    // seven on it is {2, 5}, where the 5 just marks the grid as wide.
    return count < 6 ? Shape{1, count} : Shape{2, count == 6 ? 4 : 5};
}

float PickedItems::SetupGrid(int elementsCount) {
    if (!gridLayout) return 0;
    auto [rows, columns] = CalculateColumnsCount(elementsCount);
    bool isWide = columns > centredColumns;
    // One count is set and the other is 0: a wide grid fixes its rows and grows sideways, a narrow
    // one fixes its columns.
    gridLayout->rows = isWide ? rows : 0;
    gridLayout->columns = isWide ? 0 : columns;
    gridLayout->Refresh();
    // Two rows with cells of 100 and a spacing of 10 give 10 + 200 + 30 = 240.
    float height = gridLayout->spacing.y * float(rows - 1) + gridLayout->cell.y * float(rows) + 30;
    viewPort->SetLength(1, height);
    return height;
}

void PickedItems::SetCentrize(bool fromLeft) {
    if (gridLayout) {
        gridLayout->padding.left = gridLayout->padding.right = fromLeft ? 40 : 60;
        gridLayout->align = fromLeft ? Align::TopLeft : Align::Top;
    }
    // The pivot decides where a growing container extends to: from the left edge to the right, or
    // from the middle to both sides.
    container->SetPivot({fromLeft ? 0 : 0.5f, 1});
    if (auto* column = viewPort->Owner().Find<ColumnLayout>()) column->align = fromLeft ? Align::Left : Align::Center;
}

void PickedItems::SetLayoutsState(bool state) {
    for (auto* fitter : viewPort->Owner().FindAllInChildren<SizeFitter>(Object::Look::All)) fitter->SetEnabled(state);
    for (auto* column : viewPort->Owner().FindAllInChildren<ColumnLayout>(Object::Look::All)) column->SetEnabled(state);
}

void PickedItems::SetFadesState(bool state) {
    for (auto& object : fades) object->SetActive(state);
}

// ---- doubling for an ad

bool PickedItems::CanShowX2() {
    auto& ads = GameServices::Instance().advModule;
    return ads && ads->CanShow(NameOf(AdvPlacement::incomeX2)).Value();
}

void PickedItems::SetX2Allowed(bool isAllowed) {
    // Sets the flag and the button to the same value. If a part of the button is missing, the flag
    // keeps its value.
    if (HasX2Button()) x2Button->interactable = x2Allowed = isAllowed;
}

float PickedItems::X2Space(bool isAllowed) const {
    // A button 120 high takes 220.
    return isAllowed && HasX2Button() ? x2ButtonRect->Size().y + 100 : 0;
}

void PickedItems::ShowX2Claim(bool isAllowed, float duration) {
    if (!isAllowed || !HasX2Button()) return;
    // With a duration of 1 the fade begins after 0.25 s and the punch after 0.4 s.
    float wait = duration * 0.25f;
    x2Button->Owner().SetActive(true);
    OpacityTo(*x2ButtonCanvasGroup, 1, 0.3f).From(0).Delay(wait);
    PunchScale(x2Button->Owner(), glm::vec3(0.1f), 0.2f).Ease(Ease::OutBack).Delay(wait + 0.15f);
}

void PickedItems::HandleX2Intent() {
    // `isWatching` is set last, when the other checks have passed, so a refused press doesn't
    // leave it on and block HandleCollect().
    if (!x2Allowed || !collect || std::exchange(isWatching, true)) return;
    GameServices::Ads().Show(NameOf(AdvPlacement::incomeX2), [self = Ref<PickedItems>(this)](bool isSuccess) {
        // The popup may be destroyed while the ad runs; the Ref is empty then.
        if (self) self->AfterAdvWatch(isSuccess);
    });
}

void PickedItems::AfterAdvWatch(bool isSuccess) {
    // Must come first: Double() ends with HandleCollect(), which refuses while this is true. After
    // a failed ad the player can try again or collect.
    isWatching = false;
    if (!isSuccess) return GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("levelend.adfailed"), 2);
    if (onX2Done) onX2Done();
    Run(Double());
}

Routine PickedItems::Double() {
    // Stops a second doubling, since HandleX2Intent() checks this flag.
    SetX2Allowed(false);
    co_await SkipFrames(3);
    co_await RealSeconds(0.4);
    for (auto& tile : spawnedSimpleResources) {
        auto* label = tile->FindInChildren<Text>();
        // The amount is read back from the label. A text that isn't a number counts as 0 and is
        // skipped.
        int count = NumberIn<int>(label->Value()).value_or(0);
        if (count == 0) continue;
        ScaleTo(*tile, 1.2f, 0.5f);
        ScaleTo(label->Owner(), 1.2f, 0.5f);
        co_await AnimationPack::CountTo(
            count, WrappingSum(count, count), [label](int value) { label->SetValue(std::to_string(value)); }, 0.5f);
        ScaleTo(*tile, 1, 0.25f).Ease(Ease::OutBack);
        ScaleTo(label->Owner(), 1, 0.25f).Ease(Ease::OutBack);
    }
    // Does nothing if the player has collected during the counting.
    HandleCollect();
}
