/*
 * Turns frame counts into a mean frame rate that is handed out on request. FpsCounter measures
 * every half second, OnFrame() collects its latest value in each frame, and Fold() condenses the
 * collected values every two seconds into currentReport. GetAndResetFrameMeanFps() takes that
 * report away, so the next one starts anew.
 */
#include "online/analytics/PerformanceAnalytics.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"

// Needs at least one sample, because front() and back() are undefined on an empty vector. Sorting
// comes first: min, max and the percentiles are read by position.
ReportValue::ReportValue(std::vector<float> samples) {
    std::ranges::sort(samples);
    min = samples.front();
    max = samples.back();
    mean = float(std::accumulate(samples.begin(), samples.end(), 0.0) / double(samples.size()));
    percent1 = Percentile(samples, 0.01);
    percent95 = Percentile(samples, 0.95);
    percent99 = Percentile(samples, 0.99);
}

ReportValue::ReportValue(std::span<const ReportValue> reports) : min(reports.front().min), max(reports.front().max) {
    for (auto& report : reports) {
        min = std::min(min, report.min);
        max = std::max(max, report.max);
        for (auto averaged :
             {&ReportValue::mean, &ReportValue::percent1, &ReportValue::percent95, &ReportValue::percent99})
            this->*averaged += report.*averaged / float(reports.size());
    }
}

// Interpolates between the two neighbours of the wanted place. With 5 samples and fraction 0.95,
// the place is 4 * 0.95 = 3.8, so the result lies 80% of the way from sorted[3] to sorted[4].
float ReportValue::Percentile(std::span<const float> sorted, double fraction) {
    double last = double(sorted.size() - 1), place = last * fraction;
    if (place < 0.001) return sorted.front();
    if (last - place < 0.001) return sorted.back();
    auto below = std::size_t(place);
    return std::lerp(sorted[below], sorted[below + 1], float(place - double(below)));
}

std::string ReportValue::ToString() const {
    using std::lround;
    return fmt::format("{}/{}/{}[1%-{}/95%-{}/99%-{}]", lround(min), lround(mean), lround(max), lround(percent1),
                       lround(percent95), lround(percent99));
}

Routine FpsCounter::Measure() {
    auto& time = Engine::Time();
    while (true) {
        auto frame = time.Frame();
        double start = time.Real();
        co_await RealSeconds(Frequency);
        Fps = float(double(time.Frame() - frame) / (time.Real() - start));
    }
}

void PerformanceAnalytics::OnCreate() {
    fpsCounter = &Owner().Add<FpsCounter>();
    Run(Fold());
}

void PerformanceAnalytics::OnFrame() {
    if (!std::isnan(fpsCounter->Fps)) fpsValues.push_back(fpsCounter->Fps);
}

Routine PerformanceAnalytics::Fold() {
    while (true) {
        co_await RealSeconds(2);
        if (fpsValues.empty()) continue;
        ReportValue newest(std::exchange(fpsValues, {}));
        // Both sides weigh the same, so older values fade: means of 60, 30 and 60 give 45, then
        // 52.5.
        currentReport = currentReport ? ReportValue(std::array{*currentReport, newest}) : newest;
    }
}

// Without a new report since the last call, the former mean is returned again, at first 60.
float PerformanceAnalytics::GetAndResetFrameMeanFps() {
    if (auto report = std::exchange(currentReport, {})) prevValue = report->mean;
    return prevValue;
}

float RuntimeFpsProvider::GetAndResetFrameMeanFps() {
    auto* analytics = Runtime::IsCreated() ? Runtime::PerformanceAnalytics() : nullptr;
    return analytics ? analytics->GetAndResetFrameMeanFps() : 0;
}
