#include "engine/world/Event.h"

#include <fmt/format.h>

#include "engine/data/Document.h"
#include "engine/world/Object.h"

void Event::Raise(const Value& value) const {
    for (auto& call : std::vector(calls)) {  // uses a copy, since a method may destroy the object with this event
        auto* target = call.target.Get();
        if (!target) continue;
        void* self = target->Class().self(target);
        // FindMethod() also makes `self` point to the base class that has the method.
        target->Class().type->FindMethod(call.method->name, self);
        try {
            call.method->call(self, call.argument ? *call.argument : value);
        } catch (...) {
            Log::Caught(fmt::format("{}.{}", target->Describe(), call.method->name));
        }
    }
    listeners.Raise(value);
}

Handle Event::Subscribe(std::function<void()> listener) {
    return listeners.Subscribe([listener = std::move(listener)](const Value&) { listener(); });
}

/// Binds a method given as "Shop.Open(3)": object, method and argument. Object and argument may be missing. If several
/// components have such a method, the last one is used, since components of the scene come after those of its template.
std::string Event::Bind(const std::string& text, Object& holder, Object& file) {
    auto bracket = text.find('(');
    auto dot = text.substr(0, bracket).rfind('.');
    Object* object = &holder;
    if (dot != std::string::npos)
        if (auto problem = BindObject(text.substr(0, dot), file, object); !problem.empty()) return problem;
    auto method = text.substr(dot == std::string::npos ? 0 : dot + 1,
                              bracket == std::string::npos ? bracket : bracket - (dot + 1));
    Call call;
    if (bracket != std::string::npos)
        call.argument = ParseYaml(text.substr(bracket + 1, text.size() - bracket - 2), text);
    auto& components = object->Components();
    for (auto* component : std::vector(components.rbegin(), components.rend())) {
        if (!component->Class().type) continue;
        void* self = component->Class().self(component);
        call.method = component->Class().type->FindMethod(method, self);
        if (!call.method) continue;
        call.target = component;
        calls.push_back(std::move(call));
        return {};
    }
    return fmt::format("\"{}\" has no method \"{}\"", object->name, method);
}

Type Describe<Event>::Make() {
    Type type = described::Common<Event>(Type::Kind::Reference, "event");
    type.bind = [](void* place, const Value& text, Object& holder, Object& file) -> std::string {
        auto& event = *static_cast<Event*>(place);
        event.calls.clear();
        if (text.IsText()) return event.Bind(text.AsText(), holder, file);
        std::string problems;
        for (auto& one : text.AsList()) problems += event.Bind(one.AsText(), holder, file);
        return problems;
    };
    type.follow = [](void* place) {
        for (auto& call : static_cast<Event*>(place)->calls) TypeOf<Ref<Component>>().follow(&call.target);
    };
    return type;
}
