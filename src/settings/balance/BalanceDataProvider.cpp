#include "settings/balance/BalanceDataProvider.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "settings/balance/DataReader.h"
#include "settings/balance/RawDataProvider.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"

namespace {

struct OverrideBalanceDataElement {
    std::string path;
    Value value;

    void Apply(BalanceData& balanceData) const {
        auto dot = path.find('.');  // the first name in a path stands for the whole balance, so it is cut off
        auto inner = dot == path.npos ? path : path.substr(dot + 1);
        SetByPath(&balanceData, TypeOf<BalanceData>(), inner, value);
        Log::Info(fmt::format("Balance override {} = {}", path, WriteJson(value)));
    }
};

}  // namespace

std::shared_ptr<BalanceData> BalanceDataProvider::LoadBalanceData() {
    auto remote = ABProviderModule::GetBalanceData();
    auto settings = Runtime::IsCreated() ? Runtime::GameSettings().data.balanceDataRaw : std::string();
    std::shared_ptr<BalanceData> balanceData;
    if (TryPaseConfig(balanceData, remote) || TryPaseConfig(balanceData, settings) ||
        TryPaseConfig(balanceData, RawDataProvider::GetRawBalanceData()))
        OverrideLoadedData(*balanceData, ABProviderModule::GetOverrideBalanceData());
    return balanceData;
}

bool BalanceDataProvider::TryPaseConfig(std::shared_ptr<BalanceData>& fillMe, const std::string& raw) {
    if (raw.empty()) return false;
    try {
        fillMe = std::make_shared<BalanceData>(
            DataReader::Deserialize<BalanceData>(raw, "balance data", DataReader::ForDownloads()));
        return true;
    } catch (...) {
        Log::Caught("a source of the balance data can't be used");
        return false;
    }
}

void BalanceDataProvider::OverrideLoadedData(BalanceData& balanceData, const std::string& rawOverrideData) {
    if (rawOverrideData.empty()) return;
    try {
        auto overrides = ParseJson(rawOverrideData, "balance overrides");
        for (auto& element : overrides["elements"].AsList())
            OverrideBalanceDataElement{element["path"].AsText(), element["value"]}.Apply(balanceData);
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Cant parse: {}", error.what()));
    }
}
