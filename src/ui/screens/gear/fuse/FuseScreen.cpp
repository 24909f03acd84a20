/*
 * Lets the player choose pieces of one kind from a list, previews the result and fuses them. A
 * tapped tile stays in the list, while a copy of it flies to a cell; `itemsToFuse` holds the list
 * tiles and `copyViewToFuse` their copies, and the same index in both means the same piece. The
 * first choice creates the preview `finalItem`, and each change updates its level and the look of
 * the list. Clear() drops the choice and Build() refills the list, in that order, because the
 * chosen tiles are reused for other gear.
 */
#include "ui/screens/gear/fuse/FuseScreen.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "engine/ui/Canvas.h"
#include "meta/rewards/GearHelper.h"
#include "online/sync/PlayerStateProvider.h"
#include "sound/SoundsManager.h"
#include "ui/screens/gear/fuse/FuseResultScreen.h"
#include "ui/widgets/layouts/PopulateItems.h"

static const glm::vec3 aboveCell{0, 0.2f, 0};
static const float dimmed = 0.3f, resultOpacity = 0.7f;  // of the result while pieces are missing

void FuseScreen::OnCreate() {
    fuseButton->onClick.Subscribe([this] { HandleFusePress(); });
    closeButton->onClick.Subscribe([this] { HandleCloseBtnClick(); });
    // The tiles still show gear of the replaced state, so both the choice and the list start anew.
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] {
        Clear();
        Build();
    });
}

void FuseScreen::HandleCloseBtnClick() {
    Clear();
    OnClose.Raise();
}

// ---- the list of gear

EquipData::Gears FuseScreen::GetSortedByRarity() {
    return EquipData::SortedByRarity(Runtime::EquipData().Gear());
}

void FuseScreen::Build() {
    auto all = Fusing::ReadyFirst(GetSortedByRarity());
    canFuseMap = Fusing::ReadyKinds(all);
    auto add = [this](GearItem& tile) {
        tile.Owner().name = fmt::format("Piece{}", optionViews.size() + 1);
        gearItemContainer->AddChild(tile.Owner());
        tile.OnClick.Subscribe(std::bind_front(&FuseScreen::AddItemToFuse, this));
    };
    auto remove = [this](GearItem& tile) { gearItemContainer->RemoveChild(tile.Owner()); };
    PopulateItems(all.size(), *prefGearItem, optionViews, gearItemContainer->Owner(), add, remove);
    // Tiles are refilled by position, so a tile may show another piece than before. A choice kept
    // across this would silently change.
    for (std::size_t i = 0; i < all.size(); ++i)
        optionViews[i]->Build(all[i], GearItemSize::S, Fusing::CanRise(*all[i]), false, false);
    emptyNote->SetActive(all.empty());
    UpdateViews();
}

// The first chosen piece sets the kind for the others. Without a first piece, or with all cells
// taken, nothing may follow.
bool FuseScreen::MayFollow(const EquipGear& piece) const {
    return !itemsToFuse.empty() && itemsToFuse.size() < Fusing::piecesNeeded &&
           Fusing::KindOf(piece) == Fusing::KindOf(*itemsToFuse.front()->Model());
}

void FuseScreen::UpdateViews() {
    for (auto& tile : optionViews) {
        auto& piece = *tile->Model();
        bool isChosen = std::ranges::count(itemsToFuse, tile) > 0, mayFollow = !isChosen && MayFollow(piece);
        // Before the first choice, every piece that can rise is bright. Afterwards only possible
        // followers are, so chosen tiles are dimmed as well and are told apart by their success
        // icon.
        bool isBright = itemsToFuse.empty() ? Fusing::CanRise(piece) : mayFollow;
        tile->AnimateOpacity(isBright ? 1 : dimmed, 0);
        tile->SetAnimateSelectable(mayFollow);
        tile->SetShowSuccessIcon(isChosen);
        tile->SetShowWarnIcon(!isChosen && canFuseMap.contains(Fusing::KindOf(piece)));
    }
}

// ---- the chosen pieces

EquipData::Gears FuseScreen::Chosen() const {
    EquipData::Gears pieces;
    for (auto& tile : itemsToFuse) pieces.push_back(tile->Model());
    return pieces;
}

// The tile belongs to the screen rather than the list, so it can travel between the list and the
// cells.
GearItem& FuseScreen::MakeLooseTile(GearItem::Gear gear, glm::vec3 position) {
    auto& tile = *prefGearItem->Copy(&Owner()).Find<GearItem>();
    tile.Build(std::move(gear), GearItemSize::S, true, false, false);
    tile.Owner().SetPosition(position);
    return tile;
}

void FuseScreen::GoToSlot(Object& element, glm::vec3 slotPosition, std::function<void()> callback, bool scaleDown) {
    // A piece may be sent elsewhere in mid-flight; its old animation would otherwise compete with
    // the new one.
    Engine::Tweens().Kill(element);
    ScaleTo(element, scaleDown ? 0.8f : 1, 0.24f).Ease(Ease::OutCubic);
    Tween flight = MoveTo(element, slotPosition + aboveCell, 0.24f).Ease(Ease::OutCubic);
    if (callback) flight.OnComplete(std::move(callback));
}

void FuseScreen::AddItemToFuse(GearItem::Gear gear, GearItem& tile) {
    bool isFirst = itemsToFuse.empty();
    if (std::ranges::count(itemsToFuse, Ref<GearItem>(&tile)) > 0) return;
    if (isFirst ? !Fusing::CanRise(*gear) : !MayFollow(*gear)) return;
    Runtime::SoundsManager().UI.PlayGearSelect(gear->gear->type);
    auto& copy = MakeLooseTile(gear, tile.Owner().Position());
    copy.OnClick.Subscribe(std::bind_front(&FuseScreen::CopyOfViewOnOnClick, this));
    // The size before the push is the index of the next free cell: the first piece goes to cell 0,
    // the second to cell 1.
    GoToSlot(copy.Owner(), fuseCellsList[itemsToFuse.size()]->Position(), {}, true);
    itemsToFuse.push_back(&tile);
    copyViewToFuse.push_back(&copy);
    if (isFirst) MakePreview(*gear);
    // Needs the piece in `itemsToFuse` and the preview in place, as it computes the level from all
    // chosen pieces.
    ShowPreviewLevel();
    if (itemsToFuse.size() == Fusing::piecesNeeded) AnnounceReady();
    UpdateViews();
}

// Copies the gear's definition, so the new piece shares no data with the one it is made from.
GearItem::Gear FuseScreen::CreateEquipGear(const Gear& gear, int level, GearQuality quality) {
    return std::make_shared<EquipGear>(std::make_shared<Gear>(gear), quality, level);
}

void FuseScreen::MakePreview(const EquipGear& first) {
    auto result = CreateEquipGear(*first.gear, first.properties.level, GearQuality(int(first.properties.quality) + 1));
    finalItem = &MakeLooseTile(result, fuseResultCell->Position() + aboveCell);
    finalItem->AnimateOpacity(resultOpacity, 0);
    ScaleTo(finalItem->Owner(), 1, 0.2f).From(glm::vec3(0.8f)).Ease(Ease::OutBack);
    titleBlock->SetTerm(provessTitle);
}

void FuseScreen::ShowPreviewLevel() {
    auto result = finalItem->Model();
    // Changes the preview's model in place. HandleFusePress() passes this same model to the fuse,
    // so its level has to match the choice.
    result->properties.level = Fusing::LevelOfResult(Chosen());
    finalItem->Build(result, GearItemSize::S, true, false, false);
}

void FuseScreen::AnnounceReady() {
    // Finishes an earlier pulse, so that two of them don't scale the same objects at once.
    announcing.Complete();
    finalItem->AnimateOpacity(1, 0.2f);
    fuseButtonContainer->SetActive(true);
    // The button pulses from 0 to 0.3 seconds; the result starts at 0.2, peaks at 0.4 and is back
    // to normal at 0.6.
    announcing = Sequence(*this)
                     .Append(ScaleTo(*fuseButtonContainer, 1.2f, 0.15f).Ease(Ease::OutBack))
                     .Append(ScaleTo(*fuseButtonContainer, 1, 0.15f))
                     .Insert(0.2f, ScaleTo(finalItem->Owner(), 1.2f, 0.2f).Ease(Ease::OutBack))
                     .Insert(0.4f, ScaleTo(finalItem->Owner(), 1, 0.2f));
    titleBlock->SetTerm(finishTitle);
}

void FuseScreen::ClearOne(const GearItem::Gear& gear) {
    // Compares pointers, so it finds this very piece and not another one of the same kind.
    auto found = std::ranges::find(copyViewToFuse, gear, [](auto& copy) { return copy->Model(); });
    if (found == copyViewToFuse.end()) return;
    auto index = found - copyViewToFuse.begin();
    // Taken before the erase below, which invalidates `found`.
    auto& leaving = (*found)->Owner();
    Runtime::SoundsManager().UI.PlayDefaultBtnClick();
    GoToSlot(
        leaving, itemsToFuse.begin()[index]->Owner().Position(), [&leaving] { leaving.Destroy(); }, false);
    copyViewToFuse.erase(found);
    itemsToFuse.erase(itemsToFuse.begin() + index);
    // Without pieces there is nothing to preview. The departing copy is no longer in the list that
    // Clear() destroys, so it finishes its flight and then destroys itself.
    if (itemsToFuse.empty()) return Clear();
    // The later pieces close the gap: when the first of three leaves, the others move to cells 0
    // and 1.
    for (auto i = std::size_t(index); i < copyViewToFuse.size(); ++i)
        GoToSlot(copyViewToFuse[i]->Owner(), fuseCellsList[i]->Position(), {}, true);
    fuseButtonContainer->SetActive(false);
    titleBlock->SetTerm(provessTitle);
    finalItem->AnimateOpacity(resultOpacity, 0.2f);
    ShowPreviewLevel();
    UpdateViews();
}

void FuseScreen::Clear() {
    // The pulse scales the preview, so it has to end before the preview is destroyed.
    announcing.Complete();
    for (auto& copy : std::exchange(copyViewToFuse, {})) copy->Owner().Destroy();
    itemsToFuse.clear();
    if (finalItem) finalItem->Owner().Destroy();
    fuseButtonContainer->SetActive(false);
    titleBlock->SetTerm(startTitle);
    // Comes last, because the look of the tiles depends on the emptied choice.
    UpdateViews();
}

// ---- fusing the chosen pieces

void FuseScreen::HandleFusePress() {
    // `canFuse` stays false from a successful fuse until the result is clicked away, so a second
    // press can't fuse the same pieces again.
    if (!canFuse || itemsToFuse.size() != Fusing::piecesNeeded) return;
    // If the fuse is refused, the choice is dropped and the list is built from the gear that the
    // player has now.
    if (!GearHelper::Fuse(Chosen(), finalItem->Model())) {
        Clear();
        return Build();
    }
    canFuse = false;
    ShowResult();
}

void FuseScreen::ShowResult() {
    // Placed directly under the canvas, outside this screen's own objects.
    auto& screen = *prefFuseScreen->Copy(&Owner().FindInParents<Canvas>()->Owner()).Find<FuseResultScreen>();
    disposables += screen.OnEndClick.Subscribe([this, &screen] {
        Clear();
        Build();
        screen.Owner().Destroy();
        canFuse = true;
    });
    // Reads the old pieces from the chosen list tiles, which is why Clear() and Build() wait for
    // the final click.
    screen.BuildItems(itemsToFuse);
    screen.Animate();
}
