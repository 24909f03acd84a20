#pragma once

#include "engine/ui/controls/Button.h"
#include "state/gear/Fusing.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/widgets/layouts/DynamicGrid.h"

/// The page where the player chooses three pieces of gear of one kind and fuses them into a better one.
class FuseScreen : public Component {
public:
    Signal<> OnClose;

    void Build();
    /// Marks in the list the chosen pieces, those that may join them, and those of which the player has enough to fuse.
    void UpdateViews();

    void AddItemToFuse(GearItem::Gear, GearItem& tile);
    void CopyOfViewOnOnClick(GearItem::Gear gear, GearItem&) { ClearOne(gear); }
    void ClearOne(const GearItem::Gear&);
    void Clear();
    void HandleFusePress();
    void HandleCloseBtnClick();

    static void GoToSlot(Object& element, glm::vec3 slotPosition, std::function<void()> callback, bool scaleDown);
    static GearItem::Gear CreateEquipGear(const Gear&, int level, GearQuality);
    static EquipData::Gears GetSortedByRarity();

    void OnCreate() override;
    void OnStart() override { Clear(); }

private:
    static constexpr const char *startTitle = "equip.fuse.start_title", *provessTitle = "equip.fuse.process_title",
                                *finishTitle = "equip.fuse.finish_title";

    EquipData::Gears Chosen() const;
    bool MayFollow(const EquipGear&) const;
    GearItem& MakeLooseTile(GearItem::Gear, glm::vec3 position);
    void MakePreview(const EquipGear& first);
    void ShowPreviewLevel();
    void AnnounceReady();
    void ShowResult();

    std::shared_ptr<Template> prefGearItem, prefFuseScreen;
    Ref<DynamicGrid> gearItemContainer;
    std::vector<Ref<Object>> fuseCellsList;
    Ref<Object> fuseResultCell, fuseButtonContainer, emptyNote;
    Ref<Button> fuseButton, closeButton;
    Ref<Text> titleBlock;

    std::vector<Ref<GearItem>> optionViews;
    // The chosen tiles of the list, and their copies in the cells.
    std::vector<Ref<GearItem>> itemsToFuse, copyViewToFuse;
    std::set<Fusing::Kind> canFuseMap;
    Ref<GearItem> finalItem;
    bool canFuse = true;  // false while the result of a fuse is shown
    Sequence announcing;

public:
    FIELDS(FuseScreen, prefGearItem, gearItemContainer, fuseCellsList, fuseResultCell, fuseButtonContainer, fuseButton,
           closeButton, prefFuseScreen, titleBlock, emptyNote)
};
