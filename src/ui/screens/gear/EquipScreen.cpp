/*
 * Runs the gear screen: a sorted list of gear, the slots with what the hero wears, the hero's
 * stats and a figure of the hero. Handlers change the gear store first and then call the Show
 * methods, which read everything back from it. OnCreate() connects the widgets, OnStart() builds
 * for the first time, and later activations build again in OnEnable(). Details and fusing open on
 * top, and their results come back through callbacks.
 */
#include "ui/screens/gear/EquipScreen.h"

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "engine/animation/Animator.h"
#include "engine/world/Scenes.h"
#include "online/sync/PlayerStateProvider.h"
#include "sound/SoundsManager.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/gear/fuse/FuseScreen.h"
#include "ui/widgets/cards/CharacterPreviewLight.h"
#include "ui/widgets/counters/AnimationPack.h"

void EquipScreen::OnCreate() {
    ConnectList();
    ConnectSlots();
    FindLights();
    rarityButton->onClick.Subscribe([this] { HandleOrderBtnClick(); });
    fuseButton->onClick.Subscribe([this] { OpenFuseScreen(); });
    equipBestButton->onClick.Subscribe([this] { HandleEquipBtnClick(); });
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] {
        // While the screen isn't working, a replaced state can wait, as OnEnable() builds it anew
        // anyway.
        if (IsWorking()) Build();
    });
}

void EquipScreen::ConnectList() {
    // The provider gets a function and not a finished list, so it can fetch the gear in the order
    // that is currently selected.
    dataProvider.emplace([this] { return GetCurrentSortedGear(); },
                         std::bind_front(&EquipScreen::OpenEquipDetails, this),
                         std::bind_front(&EquipScreen::HandleLongPress, this), true);
    scroll->GetItemCount = [this] { return dataProvider->GetItemCount(); };
    scroll->SetCell = [this](Object& cell, int index) {
        auto& store = Runtime::EquipData();
        auto seen = store.SeenGearNames().size();
        dataProvider->SetCell(cell, index);
        // Updates the badge on the gear tab's button: filling the row has marked its gear as seen.
        if (store.SeenGearNames().size() != seen) store.OnEquipItemChange.Raise();
    };
}

void EquipScreen::ConnectSlots() {
    for (auto& slot : gearSlots) {
        slot->OnClick.Subscribe(std::bind_front(&EquipScreen::OpenEquipDetails, this));
        slot->OnLongPress.Subscribe(std::bind_front(&EquipScreen::HandleLongPress, this));
    }
    for (auto& area : dropAreas) {
        // The areas for dropping start out hidden.
        area->Owner().SetActive(false);
        area->OnItemDrop.Subscribe(std::bind_front(&EquipScreen::HandleDrop, this));
    }
    draggableItem->OnEndOfDrag.Subscribe(std::bind_front(&EquipScreen::HandleEndOfDrag, this));
}

// The search starts from the root, because these lights aren't limited to the screen's own
// children. They are remembered so that they can be switched on and off together with the screen.
void EquipScreen::FindLights() {
    for (auto* light : Owner().Root().FindAllInChildren<CharacterPreviewLight>(Object::Look::All))
        lights.push_back(&light->Owner());
}

/// Calls Build() for the first time. The first OnEnable() would be too early, since it comes before OnCreate() of the
/// widgets below.
void EquipScreen::OnStart() {
    Build();
}

void EquipScreen::OnEnable() {
    for (auto& light : lights)
        if (light) light->SetActive(true);
    // An empty name means that Build() hasn't run yet, in which case the first build is left to
    // OnStart().
    if (!heroName.empty()) Build();
}

// Leaves nothing half done: counting stops, the figure's rotation is reset and a drag is finished.
// The references are tested because their objects may already be gone.
void EquipScreen::OnDisable() {
    for (auto& light : lights)
        if (light) light->SetActive(false);
    EndRoutines();
    if (panResponder) panResponder->ResetRotation();
    if (draggableItem) draggableItem->Finish();
}

// ---- filling the screen

void EquipScreen::Build() {
    // Comes first, since the stats and the figure are looked up by this name.
    heroName = Runtime::PlayerSettings().Character();
    ShowList();
    ShowSlots();
    ShowFigure();
}

EquipData::Gears EquipScreen::GetCurrentSortedGear() const {
    auto& store = Runtime::EquipData();
    return orderBy == GearOrderBy::Type ? store.GetGearSortedByType() : store.GetGearSortedByRarity();
}

void EquipScreen::ShowList() {
    fuseNotification->SetActive(Runtime::EquipData().FuseActionsExist());
    dataProvider->Reload();
    scroll->ReloadData();
    // If the receipts already start in row 0, there are no rows of gear before them.
    emptyNote->SetActive(dataProvider->IsReceiptsRow(0));
    rarityText->SetTerm(orderBy == GearOrderBy::Type ? "equip.filter.by_type" : "equip.filter.by_rarity");
}

void EquipScreen::ShowSlots() {
    auto worn = Runtime::EquipData().EquippedGear();
    for (auto& slot : gearSlots) slot->Build(worn);
    ShowStats(worn);
}

void EquipScreen::ShowStats(const EquipData::Gears& worn) {
    // Ends counts that are still running, which would otherwise write to the same texts as the new
    // ones.
    EndRoutines();
    // The starting values are read from the texts themselves, so an interrupted count goes on from
    // the number on screen. If it shows 110 on the way from 100 to 120 and the target becomes 150,
    // the new count runs from 110 to 150.
    auto shown = ShownStats::In(*hpText, *attackText), target = ShownStats::Of(PlayerSettingsSync(heroName), worn);
    auto count = [this](Text& text, int from, int to) {
        auto write = [&text](int value) { text.SetValue(std::to_string(value)); };
        // An unchanged value or an inactive screen needs no animation, so the number is written
        // directly.
        if (from == to || !IsWorking()) return write(to);
        Run(AnimationPack::CountTo(from, to, write, 0.5f));
    };
    count(*hpText, shown.health, target.health);
    count(*attackText, shown.attack, target.attack);
}

// Removes the previous figure before copying the new one. The loop ends only because Destroy()
// takes the child out of the container at once. A hero without attributes or a preview leaves the
// container empty.
void EquipScreen::ShowFigure() {
    while (!dynamicPreviewContainer->Children().empty()) dynamicPreviewContainer->Children().back()->Destroy();
    auto* looks = PlayerSettings::GetCharacterAttributes(heroName);
    if (!looks || !looks->prefPreview) return;
    looks->prefPreview->Copy(dynamicPreviewContainer.Get());
    PlayGreeting();
}

void EquipScreen::PlayGreeting() {
    auto* figure = dynamicPreviewContainer->FindInChildren<Animator>(Object::Look::All);
    if (figure) figure->Trigger("Hello");
}

// ---- buttons and taps

void EquipScreen::HandleOrderBtnClick() {
    // Switches between the two orders. ShowList() then fetches the gear again and updates the
    // label.
    orderBy = orderBy == GearOrderBy::Rarity ? GearOrderBy::Type : GearOrderBy::Rarity;
    ShowList();
}

void EquipScreen::HandleEquipBtnClick() {
    Runtime::SoundsManager().UI.PlayGearEquip();
    Runtime::EquipData().TransferBestGearToHero();
    ShowList();
    ShowSlots();
    PlayGreeting();
}

void EquipScreen::OpenEquipDetails(GearItem::Gear gear, GearItem&) {
    // Wraps a handler so that it does nothing once the screen is gone, since the popup keeps the
    // callbacks and may outlive it.
    auto whileHere = [screen = Ref<EquipScreen>(this)](void (EquipScreen::*handle)(EquipGear&)) {
        return [screen, handle](EquipGear& changed) {
            if (screen) (*screen.*handle)(changed);
        };
    };
    GameSceneManager::OpenEquipDetailsPopup(std::move(gear), whileHere(&EquipScreen::HandleEquipChange),
                                            whileHere(&EquipScreen::HandleOnUpdateEquip));
}

void EquipScreen::HandleEquipChange(EquipGear& gear) {
    // Remembered before the change, because IsDressed() gives the opposite answer afterwards.
    bool isEquipping = !gear.IsDressed();
    if (isEquipping) Runtime::SoundsManager().UI.PlayGearSelect(gear.gear->type);
    isEquipping ? gear.Equip() : gear.Unequip();
    ShowList();
    ShowSlots();
    if (!isEquipping) return;
    PlayGreeting();
    // Done after ShowSlots(), so the slot that plays the landing already holds the new gear.
    for (auto& slot : gearSlots)
        if (slot->gearSlotName == gear.properties.gearSlotName) slot->Land();
}

void EquipScreen::OpenFuseScreen() {
    // The fuse screen is created on first use and then kept, so its OnClose is subscribed to just
    // once.
    if (!fuseScreen) {
        fuseScreen = fabFuse->Copy(Owner().Root().FindDeep("AdditionPages")).Find<FuseScreen>();
        disposables += fuseScreen->OnClose.Subscribe([this] { CloseFuseScreen(); });
    }
    fuseScreen->Owner().SetActive(true);
    fuseScreen->Build();
}

// Hides the screen for reuse and doesn't destroy it. Fusing may have changed both worn and stored
// gear, so the slots and the list are shown again.
void EquipScreen::CloseFuseScreen() {
    fuseScreen->Owner().SetActive(false);
    ShowSlots();
    ShowList();
}
