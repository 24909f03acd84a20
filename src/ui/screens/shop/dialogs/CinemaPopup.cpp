/*
 * Sells an item for a number of watched ads. Build shows the item and subscribes to its count of
 * tickets; each new count changes the label and pulses the progress, and a ticket flies to the
 * claim button before UpdateButtons decides which button works. Both buttons run the purchase
 * callback, but only the claim button also closes the popup.
 */
#include "ui/screens/shop/dialogs/CinemaPopup.h"

#include <fmt/format.h>

#include "core/GameSceneManager.h"
#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "engine/text/Terms.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/widgets/buttons/ButtonType.h"

void GameSceneManager::OpenCinemaPopup(ShopItem item, Callback purchaseCallback) {
    OpenPopup<CinemaPopup>("CinemaPopup", [&](auto& popup) {
        popup.Build(item);
        popup.purchaseCallback = std::move(purchaseCallback);
    });
}

void CinemaPopup::OnCreate() {
    ShopDialog::OnCreate();
    adViewButton->onClick.Subscribe([this] { Purchase(); });
    claimButton->onClick.Subscribe([this] {
        Purchase();
        HandleClose(0);
    });
}

void CinemaPopup::Build(const ShopItem& item) {
    // Stored first, because the label and the buttons below read the price from it.
    m_config = item;
    // Without a card, the title, the buttons and the subscription are skipped too.
    if (!ShowCard(item)) return;
    if (auto& title = item->RepresentationModel.title; !title.empty()) titleText->SetValue(title);
    Opening(0.01f, {&adViewButton->Owner(), &claimButton->Owner()});
    UpdateButtons();
    disposables += item->PriceModel.adTicketsCount.Subscribe([this](int tickets) { SetAdTicketsText(tickets); }, true);
}

void CinemaPopup::SetAdTicketsText(int tickets) {
    auto label = fmt::format("{} {}/{}", Engine::Terms().Find("shop.other.claim"), tickets,
                             m_config->ShopItemBalanceData.price.advPriceCount);
    claimButtonText->SetText(label);
    auto before = std::exchange(lastTicketsText, label);
    // The first label has no earlier one to differ from, and an equal label means no progress, so
    // neither starts a movement. A change from 1/3 to 2/3 does.
    if (before.empty() || before == label) return;
    // Stops a pulse that is still running, so that two don't scale the same object; the new one
    // starts from the normal size.
    pulse.Kill();
    pulse = ScaleTo(*claimProgress, 1.3f, 0.3f).From(glm::vec3(1)).Ease(Ease::InBack).Yoyo(2);
    // A count that falls back to 0 is no newly earned ticket, so nothing flies.
    if (tickets <= 0) return;
    adViewButton->interactable = false;  // otherwise a tap on this button after the last ad would claim the item
    Run(FlyTicket());
}

Routine CinemaPopup::FlyTicket() {
    Ref<Object> ticket = &ticketOriginal->Copy(canvas.Get());
    ticket->SetPosition(adViewButton->Owner().FindDeep("Icon")->Position());
    Tween flight = MoveTo(*ticket, claimButton->Owner().FindDeep("Icon")->Position(), 0.3f).Ease(Ease::InQuad);
    co_await flight;
    // The ticket may be gone after the wait, so it is checked again.
    if (ticket) ticket->Destroy();
    // Turns the ad button on again if ads are still needed. With 2 of 3 tickets it works once
    // more; with 3 of 3 it is hidden and the claim button works instead.
    UpdateButtons();
}

void CinemaPopup::UpdateButtons() {
    bool needsViews = m_config->PriceModel.adTicketsCount.Value() < m_config->ShopItemBalanceData.price.advPriceCount;
    adViewButton->interactable = needsViews;
    adViewButton->Owner().SetActive(needsViews);
    claimButton->interactable = !needsViews;
    claimButton->Owner().Find<ButtonType>()->SetType(needsViews ? ButtonTypeInternal::Regular
                                                                : ButtonTypeInternal::Action);
}
