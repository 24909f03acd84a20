/*
 * Copies one row per variable when created, then rewrites the value texts when the panel opens or
 * a variable reports a change. `OnCreate` fills `views`, which `UpdateUI` walks.
 */
#include "debug/pages/DebugStats.h"

#include <fmt/format.h>

void DebugStats::OnCreate() {
    group->SetActive(false);
    for (auto& variable : variables)
        if (variable) AddView(variable);
}

void DebugStats::AddView(const std::shared_ptr<FloatVariable>& variable) {
    auto& row = group->Copy(container.Get());
    auto cell = [&](std::size_t i) { return i < row.Children().size() ? row.Children()[i]->Find<Text>() : nullptr; };
    // Stops before the row enters `views`, so `UpdateUI` can use both texts without a check.
    if (!cell(0) || !cell(1) || !cell(2)) return;
    row.name = variable->Name();
    cell(0)->SetValue(variable->Name());
    views.push_back({variable, {cell(1), cell(2)}});
    // One change rewrites all rows, not just that of this variable.
    DebugView::Listen(*this, [this, variable] { return variable->OnUpdate.Subscribe([this] { UpdateUI(); }); });
    row.SetActive(true);
}

void DebugStats::OnPanelEnable() {
    isEnabled = true;
    UpdateUI();
}

void DebugStats::UpdateUI() {
    if (!isEnabled) return;
    for (auto& [variable, view] : views) {
        view.valueText->SetValue(fmt::format("{}", variable->Value()));
        view.initialValueText->SetValue(fmt::format("{}", variable->InitialValue));
    }
}
