/*
 * Keeps the pages in step with the tabs: a tab change hides the previous page, then shows the
 * next.
 */
#pragma once

#include <vector>

#include "ui/widgets/tabs/TabController.h"
#include "ui/widgets/tabs/TabPanel.h"

/// Shows the page of the active tab.
class PageControl : public Component {
public:
    void OnCreate() override {
        disposables += tabController->OnActivateTab.Subscribe([this](int next, int previous) {
            // Hiding comes first, so if both numbers are equal the page still ends up shown.
            Show(previous, false);
            Show(next, true);
        });
    }

private:
    void Show(int index, bool isShown) {
        auto& page = *pages.at(std::size_t(index));
        // A page with a TabPanel is switched through that panel instead of its own object.
        if (auto* panel = page.Find<TabPanel>()) return panel->SetIsActive(isShown);
        page.SetActive(isShown);
    }

    std::vector<Ref<Object>> pages;
    Ref<TabController> tabController;

public:
    FIELDS(PageControl, pages, tabController)
};
