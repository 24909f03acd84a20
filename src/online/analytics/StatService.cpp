/*
 * Passes events on to the analytics services. A common event goes to the hosted service with typed
 * values and then, unless its name is on the list of frequent ones, to product analytics as text.
 * Attribution events, revenue and errors each have a path of their own. Before each common event
 * the player's current properties are fetched anew.
 */
#include "online/analytics/StatService.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Constants.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/services/Services.h"
#include "online/kits/ServicesSettings.h"

/// These events happen too often to send them to the product analytics.
constexpr std::string_view AmplitudeExceptionEventNames[] = {"section_start", "section_end", "ability_choice",
                                                             "user_touch",    "lucky_spin",  "tutorial_action",
                                                             "store_open",    "hero_die"};

// Keeps the number both as text and as it is, for TextValues and TypedValues. With 15 significant
// digits, 0.1 gives "0.1" and 3 gives "3".
StatParam::StatParam(std::string name, double number)
    : Name(std::move(name)), Value(fmt::format("{:.15g}", number)), m_parameter(number) {}

static Value::Map TypedValues(const StatParams& values) {
    Value::Map map;
    for (auto& value : values) map.push_back({value.Name, value.GetParameter()});
    return map;
}

static Value::Map TextValues(const StatParams& values) {
    Value::Map map;
    for (auto& value : values) map.push_back({value.Name, value.Value});
    return map;
}

/// Returns a message for the log. Errors in reports are only logged, so that they don't stop the code that sends them.
static std::string FailedReport(const std::string& event) {
    return "Cant log event " + event;
}

StatService::StatService(IFpsProvider& fpsProvider, Kits kits) : fpsProvider(fpsProvider), kits(kits) {
    Guarded(FailedReport("start"), [&] {
        kits.attribution.Start(ServicesSettings::Load()->AppsFlyerDevKey,
                               {{"app", ServicesSettings::BUNDLE_ID()}, {"debug", false}});
    });
}

// Both functions are called again for each common event, so whatever they refer to must live as
// long as they are set here.
void StatService::SetDataFuncs(std::function<Value::Map()> getUserProps, std::function<std::string()> getUserId) {
    m_getUserProps = std::move(getUserProps);
    m_getUserId = std::move(getUserId);
}

void StatService::ReportAll(const std::string& eventName, StatParams values) {
    values.push_back({Constants::Statistic::ParamNames::fps_mean, RoundToInt(fpsProvider.GetAndResetFrameMeanFps())});
    Guarded(FailedReport(eventName), [&] {
        // Until SetDataFuncs is called, events go out with no properties and an empty user id.
        auto properties = m_getUserProps ? m_getUserProps() : Value::Map();
        kits.hosted.SetProperties(properties);
        kits.hosted.SetUser(m_getUserId ? m_getUserId() : "");
        kits.hosted.Report(eventName, TypedValues(values));
        // Leaves just the lambda. The hosted service already has the event by now.
        if (std::ranges::count(AmplitudeExceptionEventNames, eventName)) return;
        kits.product.SetProperties(properties);
        kits.product.Report(eventName, TextValues(values));
    });
}

void StatService::ReportRevenue(const std::string& productId, double usdPrice, const std::string& receipt,
                                const std::string& receiptSignature) {
    // Not guarded here, so an exception reaches the caller; StatModule::ReportPurchase catches it.
    Log::Info(fmt::format("Revenue: {} for ${}", productId, usdPrice));
    kits.product.ReportRevenue({productId, 1, usdPrice, receipt, receiptSignature});
}

void StatService::ReportAppsFlyer(const std::string& eventName, const StatParams& values) {
    Guarded(FailedReport(eventName), [&] { kits.attribution.Report(eventName, TextValues(values)); });
}

void StatService::ReportError(const std::exception& error) {
    // Logged first, so that the error is on record even if sending it fails.
    Log::Error(error.what());
    Guarded(FailedReport("error"), [&] { kits.crashes.ReportError(error.what()); });
}
