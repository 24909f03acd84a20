#pragma once

#include <string>
#include <string_view>

#include "core/variables/DisposableSO.h"
#include "engine/base/Signal.h"

/// A number that notifies its listeners each time it is set, even if the value is the same.
class IFloatVariable {
public:
    enum class RoundModeType { None, Trunk, Round };

    virtual ~IFloatVariable() = default;

    float Value() const { return m_value; }
    void SetValue(float);
    void Add(float amount) { SetValue(m_value + amount); }
    /// A text must be a number with a decimal point; commas between thousands are allowed. Throws for any other text.
    void SyncValue(std::string_view text);
    void SyncValue(float number);

    float InitialValue = 0;  ///< the value that a FloatVariable has at first
    RoundModeType RoundMode = RoundModeType::None;
    Signal<> OnUpdate;

    FIELDS(IFloatVariable, InitialValue, RoundMode)

protected:
    /// Describes the variable, for the error about a text that isn't a number.
    virtual std::string WhereIsIt() const { return {}; }
    float m_value = 0;
};
NAMES(IFloatVariable::RoundModeType, None, Trunk, Round)

/// A variable that all content can use by its name, such as the player's coins or the progress of a bar.
class FloatVariable : public DisposableSO, public IFloatVariable {
public:
    void OnLoad() override { SetValue(InitialValue); }
    void Dispose() override { OnUpdate.Clear(); }

    FIELDS_WITH_BASE(FloatVariable, IFloatVariable)

protected:
    std::string WhereIsIt() const override { return " in " + Name(); }
};

/// A variable that is created while the game runs, such as the health of an enemy.
class RuntimeFloatVariable : public IFloatVariable {
public:
    explicit RuntimeFloatVariable(RoundModeType mode, float value = 0) {
        RoundMode = mode;
        InitialValue = m_value = value;
    }
};
