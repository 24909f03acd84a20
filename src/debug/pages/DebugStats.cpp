#include "debug/pages/DebugStats.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "core/pools/SOContext.h"
#include "engine/base/Time.h"

void DebugStats::OnCreate() {
    group->SetActive(false);
    for (auto& variable : variables)
        if (variable) AddView(variable);
}

void DebugStats::AddView(const std::shared_ptr<FloatVariable>& variable) {
    auto& row = group->Copy(container.Get());
    auto cell = [&](std::size_t i) { return i < row.Children().size() ? row.Children()[i]->Find<Text>() : nullptr; };
    if (!cell(0) || !cell(1) || !cell(2)) return;
    row.name = variable->Name();
    cell(0)->SetValue(variable->Name());
    views.push_back({variable, {cell(1), cell(2)}});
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

// ---- pools

std::string PoolReport() {
    std::string report;
    for (int i = 0; auto& [name, pool] : Runtime::Context().GetPools()) {
        bool rests = pool->Available() == pool->Length();
        auto entry = fmt::format("{0} - <color={1}> {2}/{3}</color>", name, rests ? "green" : "red", pool->Available(),
                                 pool->Length());
        if (i > 0 && i % 2 == 0) report += '\n';
        report += fmt::format("{:<{}}", entry, rests ? 55 : 53);  // as wide to the eye in both colours
        ++i;
    }
    return report;
}

static void ReportPoolsEvery(int frames, Text& text) {
    if (Engine::Time().Frame() % frames == 0 || text.Value().empty()) text.SetValue(PoolReport());
}

void DebugPoolStatus::OnFrame() {
    if (panelEnabled) ReportPoolsEvery(300, *text);
}

void PoolSizeDebugInfo::OnFrame() {
    ReportPoolsEvery(150, *Owner().Find<Text>());
}
