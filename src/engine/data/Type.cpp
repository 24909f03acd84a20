/*
 * Finds members of a described type by name and visits its fields. Each step to a base type adds
 * baseOffset to the owner's address, because a field's offset counts from the type that lists it.
 */
#include "engine/data/Type.h"

// Own fields are searched first and hide equally named ones of a base. After a failed search,
// `owner` may already point to a base.
const Field* Type::FindField(std::string_view field, void*& owner) const {
    for (auto& own : fields)
        if (own.name == field) return &own;
    if (!base) return nullptr;
    owner = static_cast<char*>(owner) + baseOffset;
    return base->FindField(field, owner);
}

const Method* Type::FindMethod(std::string_view method, void*& owner) const {
    for (auto& own : methods)
        if (own.name == method) return &own;
    if (!base) return nullptr;
    owner = static_cast<char*>(owner) + baseOffset;
    return base->FindMethod(method, owner);
}

const Enumerator* Type::FindEnumerator(std::string_view enumerator) const {
    for (auto& own : enumerators)
        if (own.name == enumerator) return &own;
    return nullptr;
}

void Type::EachField(void* owner, const std::function<void(const Field&, void* place)>& visit) const {
    if (base) base->EachField(static_cast<char*>(owner) + baseOffset, visit);
    for (auto& field : fields) visit(field, static_cast<char*>(owner) + field.offset);
}
