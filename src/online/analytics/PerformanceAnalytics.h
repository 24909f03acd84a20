#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/world/Component.h"
#include "online/analytics/IStatService.h"

/// A summary of measured frame rates.
struct ReportValue {
    explicit ReportValue(std::vector<float> samples);
    /// Combines several summaries. Each has the same weight, whatever its number of samples.
    explicit ReportValue(std::span<const ReportValue> reports);

    float min = 0, max = 0, mean = 0, percent1 = 0, percent95 = 0, percent99 = 0;

    static float Percentile(std::span<const float> sorted, double fraction);
    std::string ToString() const;
};

class FpsCounter : public Component {
public:
    static constexpr double Frequency = 0.5;  ///< seconds between two measurements
    float Fps = 0;

    void OnStart() override { Run(Measure()); }

private:
    Routine Measure();

public:
    FIELDS(FpsCounter)
};

/// Measures the frame rate, so that each event can report how smoothly the game was running before.
class PerformanceAnalytics : public Component, public IFpsProvider {
public:
    void OnCreate() override;
    void OnFrame() override;
    float GetAndResetFrameMeanFps() override;

private:
    Routine Fold();

    Ref<FpsCounter> fpsCounter;
    std::vector<float> fpsValues;
    std::optional<ReportValue> currentReport;
    float prevValue = 60;

public:
    FIELDS(PerformanceAnalytics)
};

/// Returns the frame rate that the current PerformanceAnalytics has measured, or 0 if there is none.
class RuntimeFpsProvider : public IFpsProvider {
public:
    float GetAndResetFrameMeanFps() override;
};
