#include "core/variables/FloatVariable.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/base/Number.h"

void IFloatVariable::SetValue(float value) {
    switch (RoundMode) {
        case RoundModeType::None:
            m_value = value;
            break;
        case RoundModeType::Trunk:
            m_value = float(ToInt(value));
            break;
        case RoundModeType::Round:
            m_value = std::nearbyint(value);
            break;
    }
    OnUpdate.Raise();
}

void IFloatVariable::SyncValue(float number) {
    InitialValue = number;
    SetValue(number);
}

void IFloatVariable::SyncValue(std::string_view text) {
    auto number = ParseNumber(text);
    if (!number) throw Error(fmt::format("Invalid float value \"{}\"{}", text, WhereIsIt()));
    SyncValue(*number);
}
