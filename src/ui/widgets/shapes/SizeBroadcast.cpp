/*
 * On start, writes the rectangle's width and height into two float fields of the gradient, which
 * it finds by name through the described type.
 */
#include "ui/widgets/shapes/SizeBroadcast.h"

#include <cctype>

void SizeBroadcast::OnStart() {
    container = Rectangle::Of(&Owner());
    Broadcast();
}

void SizeBroadcast::Broadcast() {
    if (!material || !container) return;
    SetField(widthKey, container->Size().x);
    SetField(heightKey, container->Size().y);
}

void SizeBroadcast::SetField(const std::string& key, float length) {
    // "_Width" loses its underscore here and becomes "width" below; a key without an underscore
    // keeps its first letter, in lower case.
    std::string name = key.substr(key.starts_with('_'));
    if (!name.empty()) name[0] = char(std::tolower(static_cast<unsigned char>(name[0])));
    void* owner = material.Get();
    auto* field = TypeOf<Gradient>().FindField(name, owner);
    if (field && &field->type() == &TypeOf<float>())
        *reinterpret_cast<float*>(static_cast<char*>(owner) + field->offset) = length;
}
