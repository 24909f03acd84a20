/*
 * Sets up the widgets once in OnCreate; after that, the public methods change the same objects on
 * each call. Lookups go through Named, which searches below the owner and throws if nothing has
 * that name. `cards`, `stat` and `freeItems` carry state from one call to the next. Explain and
 * FlyCoins only start routines, whose work goes on in later frames.
 */
#include "players/Gallery.h"

#include "engine/base/Error.h"
#include "engine/world/Scenes.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/buttons/ButtonPrice.h"
#include "ui/widgets/buttons/PointerHandlers.h"
#include "ui/widgets/buttons/PointerHelper.h"
#include "ui/widgets/cards/Card.h"
#include "ui/widgets/counters/ResourceSlot.h"
#include "ui/widgets/input/BlockInputService.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"
#include "ui/widgets/layouts/ChildInsertController.h"
#include "ui/widgets/layouts/DynamicGrid.h"
#include "ui/widgets/layouts/RecyclingList.h"
#include "ui/widgets/popovers/PopoverControllerDynamic.h"
#include "ui/widgets/tabs/ShopTabButtonNotificationController.h"
#include "ui/widgets/tabs/TabController.h"
#include "ui/widgets/tabs/TabPanel.h"
#include "ui/widgets/texts/ResourceRateElement.h"
#include "ui/widgets/texts/StatModifierText.h"

Object& Gallery::Named(std::string_view name) const {
    auto* found = Owner().FindDeep(name);
    if (!found) throw Error("the gallery has nothing called " + std::string(name));
    return *found;
}

void Gallery::OnCreate() {
    // The old page is hidden before the new one is shown, so a page stays visible if both indices
    // are the same. `pages` must have the order of the tabs; an index outside of it throws.
    disposables += The<TabController>("Tabs").OnActivateTab.Subscribe([this](int next, int previous) {
        pages.at(std::size_t(previous))->Find<TabPanel>()->SetIsActive(false);
        pages.at(std::size_t(next))->Find<TabPanel>()->SetIsActive(true);
    });
    disposables += The<PointerClickHandler>("Quiet").OnClick.Subscribe([this] { Say("clicked"); });
    disposables += CustomStandaloneInputModule::Current().OnUIMarkClick.Subscribe([this](const std::string& id) {
        Say("marker " + id);
        BlockInputService::UnblockInput(true);
    });
    Owner().FindInChildren<ShopTabButtonNotificationController>()->Follow(freeItems);
    // A function instead of a number, so a later SetWheelSpeed takes effect without touching the
    // widget again.
    The<PointerHelper>("WheelPointer").wheelSpeed = [this] { return wheelSpeed; };
    The<ResourceRateElement>("Rate").Set("120", true);
    The<StatModifierText>("Stat").SetValues(stat, stat + 2.5f, "attack speed", true, true, 0);
    auto& list = The<RecyclingList>("Thousand");
    list.GetItemCount = [] { return 1000; };
    list.SetCell = [](Object& row, int index) {
        row.FindInChildren<Text>()->SetValue(std::to_string(index + 1) + " of 1000");
    };
    list.ReloadData();
}

void Gallery::Say(const std::string& words) {
    The<Text>("Said").SetValue(words);
}

void Gallery::Open(const std::string& scene) {
    Engine::Scenes().LoadNow(scene, Scenes::Mode::Beside);
}

void Gallery::Buy() {
    // Each call flips the purchased state, but `freeItems` goes from 1 to 0 at the first call and
    // stays there.
    The<ButtonPrice>("ForSale").SetPurchased(!The<ButtonPrice>("ForSale").Purchased());
    freeItems.SetValue(0);
}

void Gallery::Explain(int id) {
    Run(ShowExplanation(id));
}

Routine Gallery::ShowExplanation(int id) {
    co_await NextFrame();
    auto name = "Ability" + std::to_string(id);
    The<PopoverControllerDynamic>("Explainer").Show(Named(name).Position(), name, "One bubble for all of these.", id);
}

void Gallery::Give(int amount) {
    auto& coins = *The<ResourceSlot>("Purse").variable;
    coins.SetValue(coins.Value() + float(amount));
}

void Gallery::FlyCoins() {
    Run(Fly());
}

Routine Gallery::Fly() {
    Ref<IAnimatedCounter> counter = &The<ResourceSlot>("Purse");
    // Must be read before Give, which adds all 50 coins at once while the counter shows them in
    // steps of 10. From 100, the source is at 150 immediately, and the display goes through 110,
    // 120, 130 and 140 to 150. Five coins times the step must equal the amount given.
    float landed = counter->GetSource()->Value();
    counter->BeginAnimationUpdate(landed);
    Give(50);
    for (int coin = 0; coin < 5; ++coin) {
        Ref<Object> icon = &counter->InstantiateIcon().Owner();
        icon->SetParent(&Owner(), Object::Keep::Local);
        icon->SetPosition(Named("Fly").Position());
        co_await MoveTo(*icon, counter->GetIconPosition(), 0.2f).Ease(Ease::InQuad);
        icon->Destroy();
        counter->AnimateUpdate(landed += 10);
    }
    counter->EndAnimationUpdate();
}

void Gallery::AddCard() {
    auto prefab = LoadAsset<Template>("Card");
    auto& card = *prefab->Copy().Find<Card>();
    card.SetPicture(LoadAsset<Icon>("RubyRing"));
    // The quality uses the count before the increment, the level and the won amount the count
    // after it. The first card gets quality 0, level 1 and amount 50; the fifth gets quality 0
    // again, level 5 and amount 250.
    card.SetQuality(GearQuality(cards % 4));
    card.SetLevel(std::to_string(++cards));
    The<DynamicGrid>("Grid").AddChild(card.Owner());
    card.Enter(0);
    The<ChildInsertController>("Won").Insert(*prefab).Find<Card>()->SetCount(std::to_string(cards * 50));
}

void Gallery::RemoveCard() {
    if (cards == 0) return;
    // After the decrement, `cards` is the index of the newest card. With three cards, child 2 goes
    // from both containers, so both must hold the cards in the order in which they were added.
    auto last = std::size_t(--cards);
    The<DynamicGrid>("Grid").RemoveChild(*Named("Grid").Children()[last]);
    The<ChildInsertController>("Won").Remove(*Named("Won").Children()[last]);
}

void Gallery::RaiseStat() {
    stat += 2.5f;
    The<StatModifierText>("Stat").SetValues(stat, stat + 2.5f, "attack speed", true, true, 0);
}

void Gallery::Block() {
    disposables += BlockInputService::BlockInput(true, {&The<UIMarker>("Allowed")});
    Say("blocked");
}
