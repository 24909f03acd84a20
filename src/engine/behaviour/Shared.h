#pragma once

#include "engine/behaviour/TreeVariables.h"
#include "engine/data/Data.h"
#include "engine/data/Forms.h"

/// The base class of all Shared parameters. Keeps the name of the variable to which the parameter refers.
class SharedParameter {
public:
    static constexpr const char* TypeName = "shared parameter";

    virtual ~SharedParameter() = default;
    /// Connects the parameter to the variable that it names, if any. Throws if the variable has another type.
    void BindTo(TreeVariables& ofTree, TreeVariables& ofAll);

    std::string name;  ///< "Target" or "global.SectionCenter"; empty if the parameter has a value of its own

protected:
    virtual void Connect(TreeVariables&, const std::string& name) = 0;
};

/// A parameter of a task. It has a value of its own (`distance: 5`), or refers to a variable that other tasks read and
/// write, too: `distance: $Reach` for a variable of this tree, `$global.SectionCenter` for one of all trees.
template <class T>
class Shared : public SharedParameter {
public:
    Shared() = default;
    Shared(T own) : own(std::move(own)) {}

    const T& operator*() const { return place ? *place : own; }
    const T* operator->() const { return &**this; }
    void Set(T value) { (place ? *place : own) = std::move(value); }

protected:
    void Connect(TreeVariables& variables, const std::string& name) override { place = &variables.Place<T>(name); }

private:
    friend struct Describe<Shared<T>>;
    T own{};
    T* place = nullptr;
};

using SharedObject = Shared<Ref<Object>>;
using SharedObjects = Shared<std::vector<Ref<Object>>>;

template <class T>
struct Describe<Shared<T>> {
    static Type Make() {
        Type type = described::Common<Shared<T>>(Type::Kind::Custom, SharedParameter::TypeName);
        type.read = [](void* place, const Value& from, Reading& how) {
            auto& parameter = *static_cast<Shared<T>*>(place);
            if (from.IsText() && from.AsText().starts_with('$'))
                parameter.name = from.AsText().substr(1);
            else if constexpr (std::is_same_v<T, Ref<Object>> || std::is_same_v<T, std::vector<Ref<Object>>>)
                throw Error("objects come from a variable, as in $Target");
            else
                ReadInto(from, &parameter.own, TypeOf<T>(), how);
        };
        type.write = [](const void* place) { return Value("$" + static_cast<const Shared<T>*>(place)->name); };
        return type;
    }
};
