#include "core/variables/OptionalFloatVariable.h"

#include "engine/data/Data.h"

Type Describe<OptionalFloatVariable>::Make() {
    Type type = described::Common<OptionalFloatVariable>(Type::Kind::Custom, "optional number");
    type.read = [](void* place, const Value& from, Reading&) {
        auto& optional = *static_cast<OptionalFloatVariable*>(place);
        if (from.IsNumber())
            optional = float(from.AsNumber());
        else
            optional = {};
        if (!from.IsMap()) return;
        Read(from["type"], optional.type);
        Read(from["value"], optional.value);
    };
    type.write = [](const void* place) {
        auto& optional = *static_cast<const OptionalFloatVariable*>(place);
        return Value(Value::Map{{"type", int(optional.type)}, {"value", optional.value}});
    };
    return type;
}
