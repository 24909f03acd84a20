#pragma once

#include <string>
#include <vector>

#include "core/loading/InitializationService.h"
#include "engine/data/OrderedMap.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/loading/SettingsLoader.h"

/// A stage of the start for testers: they choose the source of the balance, their A/B test, and the value of any remote
/// flag. The choices hold for this run of the game only. For other players the stage ends at once, without creating its
/// view.
class DebugLoadingSettings : public Component, public InitializationService {
public:
    bool IsReady();
    void Setup();
    /// Adds a switch or a text field, by the type of the flag's built-in value.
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
    OrderedMap<std::string, ABProviderModule::FlagValue> abSettings;  // the flags that the tester has edited
    std::vector<SettingsLoader::Strategy> strategies;

public:
    FIELDS(DebugLoadingSettings)
};
