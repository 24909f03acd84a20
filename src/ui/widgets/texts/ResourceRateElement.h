#pragma once

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Formats an amount per hour: "12" becomes "12/h".
struct RateLocalizeFormatter {
    static constexpr const char* ratePatternKey = "idle.rate";
    static std::string Get(const std::string& count) {
        auto pattern = Engine::Terms().Find(ratePatternKey);
        return pattern.empty() ? count : FillIn(pattern, {count});
    }
};

/// How much of one resource the player earns an hour while away.
class ResourceRateElement : public Component {
public:
    void Set(const std::string& text, bool amIExist) {
        Owner().SetActive(amIExist);
        if (amIExist) label->SetValue(RateLocalizeFormatter::Get(text));
    }

private:
    Ref<Text> label;

public:
    FIELDS(ResourceRateElement, label)
};
