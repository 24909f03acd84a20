#include "debug/DebugLoadingSettings.h"

#include <fmt/format.h>

#include "core/StartOptions.h"
#include "debug/panel/DebugRow.h"
#include "engine/base/Letters.h"
#include "engine/base/Number.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/world/Template.h"
#include "online/account/FirebaseAccount.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/sheets/Cells.h"

Routine DebugLoadingSettings::Init(InitializationSharedData&, Process) {
    while (!IsReady()) co_await NextFrame();
    if (debugSettingsView) debugSettingsView->Destroy();
}

bool DebugLoadingSettings::IsReady() {
    if (!StartOptions::Current().debug && !FirebaseAccount::privateUserState.is_debug) return true;
    if (std::exchange(firstCheck, false)) Setup();
    return ready;
}

void DebugLoadingSettings::MakeView() {
    auto& view = LoadAsset<Template>("DebugLoadingView")->Copy();
    debugSettingsView = &view;
    source = view.FindDeep("Source")->Find<Dropdown>();
    abSettingsContainer = view.FindDeep("Flags");
    abTemplateString = view.FindDeep("TextRow");
    abTemplateBool = view.FindDeep("SwitchRow");
    abValues = view.FindDeep("Experiment");
    abName = view.FindDeep("abName")->Find<InputField>();
    abCase = view.FindDeep("abCase")->Find<InputField>();
    view.FindDeep("Done")->Find<Button>()->onClick.Subscribe([this] { Done(); });
}

void DebugLoadingSettings::Setup() {
    MakeView();
    abName->SetValue(ABProviderModule::AbGroupData().ExperimentName);
    abCase->SetValue(ABProviderModule::AbGroupData().ExperimentCase);
    SetupSources();
    abTemplateString->SetActive(false);
    abTemplateBool->SetActive(false);
    for (auto& [key, builtIn] : ABProviderModule::defaultRemoteConfig)
        if (key != "ABGroupData") AddRow(key, builtIn);
}

void DebugLoadingSettings::SetupSources() {
    using Strategy = SettingsLoader::Strategy;
    strategies = {Strategy::BuildIn(), Strategy::Aws(), Strategy::AwsAB()};
    auto services = ExternalServices::Load(true);  // a variable, so that the settings exist until the loop has ended
    for (auto& sheet : services->gameSettingsConfigurations) strategies.push_back(Strategy::GoogleSheet(sheet.name));
    std::vector<std::string> options;
    for (auto& strategy : strategies) options.push_back(strategy.Text());
    source->SetOptions(std::move(options));

    source->onChange.Subscribe([this] { abValues->SetActive(strategies[std::size_t(source->Value())].useAB); });
    abValues->SetActive(false);
    source->SetValue(IsBlank(ABProviderModule::AbGroupData().ExperimentName) ? 1 : 2);
}

/// Adds a text field for a flag. While the text in it can't be parsed, the flag keeps the last valid value.
template <class Parse>
void DebugLoadingSettings::AddTextRow(const std::string& key, std::string shown, Parse parse) {
    auto& field = *AddDebugRow(*abTemplateString, key, abSettingsContainer.Get()).FindInChildren<InputField>();
    field.SetValue(std::move(shown));
    field.onChange.Subscribe([this, key, parse, &field] {
        if (auto value = parse(field.Value())) abSettings[key] = *value;
    });
}

void DebugLoadingSettings::AddRow(const std::string& key, const ABProviderModule::FlagValue& builtIn) {
    if (std::holds_alternative<int>(builtIn))
        return AddTextRow(key, std::to_string(ABProviderModule::GetIntValue(key)), ParseWholeNumber);
    if (std::holds_alternative<float>(builtIn))
        return AddTextRow(key, fmt::format("{}", ABProviderModule::GetFloatValue(key)), ParseNumber);
    if (std::holds_alternative<std::string>(builtIn))
        return AddTextRow(key, ABProviderModule::GetStringValue(key), [](auto& text) { return std::optional(text); });

    auto& toggle = *AddDebugRow(*abTemplateBool, key, abSettingsContainer.Get()).FindInChildren<Toggle>();
    toggle.SetValue(ABProviderModule::GetBoolValue(key));
    toggle.onChange.Subscribe([this, key, &toggle] { abSettings[key] = toggle.Value(); });
}

static std::string FlagInWords(const ABProviderModule::FlagValue& value) {
    if (auto* flag = std::get_if<bool>(&value)) return *flag ? "True" : "False";
    return std::visit([](auto& other) { return fmt::format("{}", other); }, value);
}

void DebugLoadingSettings::Done() {
    ABProviderModule::AbGroupData() = {abName->Value(), abCase->Value()};
    ABProviderModule::ConfigOverride() = {abSettings.begin(), abSettings.end()};
    for (auto& [key, value] : abSettings) Log::Info("A/B override " + key + " = " + FlagInWords(value));
    debugSettingsView->SetActive(false);
    SettingsLoader::LoadStrategy() = strategies[std::size_t(source->Value())];
    ready = true;
}
