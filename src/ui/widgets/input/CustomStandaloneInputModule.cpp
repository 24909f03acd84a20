#include "ui/widgets/input/CustomStandaloneInputModule.h"

#include <algorithm>

#include "engine/EngineLocal.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

static UIMarker* MarkerOf(const Object* object) {
    return object ? object->FindInParents<UIMarker>() : nullptr;
}

/// Whether the object is never blocked: the testers' panel, for example, has this tag on its root.
static bool IsBeyondBlocks(const Object* object) {
    while (object && object->Parent()) object = object->Parent();
    return object && object->tag == "NeverBlocked";
}

CustomStandaloneInputModule& CustomStandaloneInputModule::Current() {
    return EngineLocal<CustomStandaloneInputModule>();
}

void CustomStandaloneInputModule::Dispose() {
    Current().SetRecieverList({});
    Current().OnUIMarkClick.Clear();
}

CustomStandaloneInputModule::CustomStandaloneInputModule() {
    auto& pointer = Engine::Ui().pointer;
    pointer.accepts = [this](const PointerEvent& event) {
        // Only the pointer's own event is a touch. Any other asks whether a touch would be accepted.
        if (&event != &Engine::Ui().pointer.Event()) return CanProcessEvent(event);
        touched.reset();
        if (auto* marker = MarkerOf(event.over.Get())) touched = Touched{marker->Id, marker->InteractionType};
        return CanProcessEvent(event);
    };
    pointer.acceptsDrag = [this](const PointerEvent& event) {
        return !IsDragForbidden() || IsBeyondBlocks(event.dragged.Get());
    };
    disposables += pointer.tapped.Subscribe([this](auto&) { Report(InteractionType::Click); });
    disposables += pointer.held.Subscribe([this](auto&) { Report(InteractionType::PointerDown); });
}

void CustomStandaloneInputModule::SetRecieverList(std::vector<Ref<UIMarker>> markers) {
    recievers = std::move(markers);
    blocksAll = !recievers.empty() && !recievers.front();
    Engine::Ui().pointer.Select(FocusedObject());  // otherwise a key could press a button that is blocked
}

void CustomStandaloneInputModule::Report(InteractionType type) const {
    if (touched && touched->type == type) OnUIMarkClick.Raise(touched->id);
}

bool CustomStandaloneInputModule::CanProcessEvent(const PointerEvent& event) const {
    return recievers.empty() || (event.over && MayReach(*event.over));
}

Object* CustomStandaloneInputModule::FocusedObject() const {
    auto* selected = Engine::Ui().pointer.Selected();
    return selected && (recievers.empty() || MayReach(*selected)) ? selected : nullptr;
}

bool CustomStandaloneInputModule::MayReach(const Object& object) const {
    auto* marker = MarkerOf(&object);
    auto hasSameId = [marker](auto& allowed) { return marker && allowed && allowed->Id == marker->Id; };
    return IsBeyondBlocks(&object) || std::ranges::any_of(recievers, hasSameId) || !IsAnyReachable();
}

/// The outermost canvas above the object.
static const Canvas* OutermostCanvasOf(const Object* object) {
    const Canvas* sheet = nullptr;
    for (; object; object = object->Parent())
        if (auto* canvas = object->Find<Canvas>()) sheet = canvas;
    return sheet;
}

/// Whether the player can touch one of the allowed markers. Only the topmost canvas that covers the places of all
/// markers counts.
bool CustomStandaloneInputModule::IsAnyReachable() const {
    if (!SafeBlockInput || blocksAll) return true;
    std::vector<std::vector<Object*>> piles;
    for (auto& marker : recievers)
        if (marker) piles.push_back(Engine::Ui().HitsAt(marker->Middle()));
    if (piles.empty()) return false;
    for (auto* candidate : piles.front()) {
        auto topOf = [sheet = OutermostCanvasOf(candidate)](const std::vector<Object*>& pile) {
            auto top = std::ranges::find(pile, sheet, OutermostCanvasOf);
            return top == pile.end() ? nullptr : *top;
        };
        if (std::ranges::all_of(piles, topOf))
            return std::ranges::any_of(piles, [&](auto& pile) { return MarkerOf(topOf(pile)); });
    }
    return false;
}
