#pragma once

#include <string>
#include <vector>

#include "core/loading/InitializationService.h"
#include "engine/data/OrderedMap.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/loading/SettingsLoader.h"

/// The stage of the start at which a tester chooses where the balance comes from, his experiment, and the value of any
/// remote flag; for this run only. Everybody else passes at once, and the view is never made.
class DebugLoadingSettings : public Component, public InitializationService {
public:
    bool IsReady();
    void Setup();
    /// A switch or a field, by the type of the flag's built-in value.
    void AddRow(const std::string& key, const ABProviderModule::FlagValue& builtIn);
    void Done();

    std::string Title() const override { return "DebugLoadingSettings"; }
    Routine Init(InitializationSharedData&, Process) override;

private:
    void MakeView();
    void SetupSources();
    template <class Parse>
    void AddTextRow(const std::string& key, std::string shown, Parse);

    Ref<Object> debugSettingsView;
    Ref<Dropdown> source;
    Ref<Object> abSettingsContainer, abTemplateString, abTemplateBool, abValues;
    Ref<InputField> abName, abCase;
    bool firstCheck = true, ready = false;
    OrderedMap<std::string, ABProviderModule::FlagValue> abSettings;  // those that he has edited
    std::vector<SettingsLoader::Strategy> strategies;

public:
    FIELDS(DebugLoadingSettings)
};
