#pragma once

#include "engine/ui/controls/Button.h"
#include "state/gear/EquipDataProvider.h"
#include "ui/screens/gear/GearSlotView.h"
#include "ui/screens/gear/drag/EquipDropArea.h"
#include "ui/screens/gear/drag/HeroPreviewPanResponder.h"
#include "ui/screens/heroes/ShownStats.h"
#include "ui/widgets/buttons/ButtonBadge.h"
#include "ui/widgets/buttons/ButtonText.h"
#include "ui/widgets/layouts/RecyclingList.h"

class FuseScreen;

enum class GearOrderBy { Rarity, Type };

/// The gear tab: the selected hero between the six slots for gear, and below them the gear that the hero doesn't wear.
class EquipScreen : public Component {
public:
    void Build();
    EquipData::Gears GetCurrentSortedGear() const;

    void PlayGreeting();  ///< plays the hero's greeting
    void HandleOrderBtnClick();
    void HandleEquipBtnClick();
    void OpenFuseScreen();
    void CloseFuseScreen();

    // A tap on gear, and the callbacks of its details popup
    void OpenEquipDetails(GearItem::Gear, GearItem& view);
    void HandleEquipChange(EquipGear&);
    void HandleOnUpdateEquip(EquipGear&) { Build(); }

    // The steps of dragging a piece of gear
    void HandleLongPress(GearItem::Gear, GearItem& view, glm::vec2 position, PointerEvent&);
    void HandleDrop(GearItem::Gear, EquipDropArea&);
    void HandleEndOfDrag(Sequence&);

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void ConnectList();
    void ConnectSlots();
    void FindLights();
    void ShowList();
    void ShowSlots();
    void ShowStats(const EquipData::Gears& worn);
    void ShowFigure();
    void ShowDropAreas(const EquipGear&);

    Ref<RecyclingList> scroll;
    Ref<HeroPreviewPanResponder> panResponder;
    std::vector<Ref<GearSlotView>> gearSlots;
    std::vector<Ref<EquipDropArea>> dropAreas;
    Ref<ButtonText> rarityText;
    Ref<Button> rarityButton, fuseButton, equipBestButton;
    Ref<Text> hpText, attackText;
    Ref<DraggableGearItem> draggableItem;
    Ref<Object> listDropArea, dynamicPreviewContainer, emptyNote;
    Ref<ButtonBadge> fuseNotification;
    std::shared_ptr<Template> fabFuse;

    std::vector<Ref<Object>> lights;
    std::string heroName;  // the shown hero; empty until OnStart()
    GearOrderBy orderBy = GearOrderBy::Rarity;
    Ref<GearItem> draggedItemOriginal;
    Ref<FuseScreen> fuseScreen;
    std::optional<EquipDataProvider> dataProvider;

public:
    FIELDS(EquipScreen, scroll, panResponder, gearSlots, dropAreas, rarityText, rarityButton, fuseButton,
           equipBestButton, hpText, attackText, draggableItem, listDropArea, fuseNotification, dynamicPreviewContainer,
           emptyNote, fabFuse)
    CALLS(PlayGreeting)
};
