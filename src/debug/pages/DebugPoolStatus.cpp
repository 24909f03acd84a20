/*
 * Writes the state of the object pools as a coloured table in two columns, for the panel page and
 * for a standalone text. Both refresh it through one function, at different intervals.
 */
#include "debug/pages/DebugPoolStatus.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "core/pools/SOContext.h"
#include "engine/base/Time.h"

std::string PoolReport() {
    std::string report;
    for (int i = 0; auto& [name, pool] : Runtime::Context().GetPools()) {
        bool rests = pool->Available() == pool->Length();
        auto entry = fmt::format("{0} - <color={1}> {2}/{3}</color>", name, rests ? "green" : "red", pool->Available(),
                                 pool->Length());
        // Breaks the line before entries 2, 4, 6 and so on, so the report neither starts nor ends
        // with a break.
        if (i > 0 && i % 2 == 0) report += '\n';
        // Keeps the columns aligned: the tag for green is longer.
        report += fmt::format("{:<{}}", entry, rests ? 55 : 53);
        ++i;
    }
    return report;
}

static void ReportPoolsEvery(int frames, Text& text) {
    // An empty text is filled at once instead of waiting for the next multiple of `frames`.
    if (Engine::Time().Frame() % frames == 0 || text.Value().empty()) text.SetValue(PoolReport());
}

void DebugPoolStatus::OnFrame() {
    if (panelEnabled) ReportPoolsEvery(300, *text);
}

void PoolSizeDebugInfo::OnFrame() {
    ReportPoolsEvery(150, *Owner().Find<Text>());
}
