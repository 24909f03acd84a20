#include "engine/ui/pointer/Pointer.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Ui.h"
#include "engine/ui/pointer/TouchArea.h"

static const float dragThreshold = 0.025f;  // a drag begins after this part of the screen's width, as thumbs tremble
static const float tapReach = 0.08f;        // a finger that moves farther doesn't tap; part of the screen's width
static const double firstRepeat = 0.5, nextRepeat = 0.1;
// Taps in one place belong together until the finger pauses for so many seconds.
static const double seriesPause = 0.5;

/// Calls all components of an object that implement `Listener`. Each of them may destroy the object.
template <class Listener, class Call>
static void Tell(Ref<Object> object, Call call) {
    for (std::size_t i = 0; object && i < object->Components().size(); ++i) {
        auto* component = object->Components()[i];
        if (!component->IsWorking()) continue;
        if (auto* listener = dynamic_cast<Listener*>(component)) try {
                call(*listener);
            } catch (...) {
                Log::Caught(component->Describe());
            }
    }
}

/// Returns the object itself or its nearest parent that has a component with this interface.
template <class Listener>
static Object* ListenerOf(Object* object) {
    for (; object; object = object->Parent())
        for (auto* component : object->Components())
            if (component->IsWorking() && dynamic_cast<Listener*>(component)) return object;
    return nullptr;
}

static bool IsTap(float farthest) {
    return farthest <= tapReach * Engine::Screen().Size().x;
}

void Pointer::Advance() {
    auto& input = Engine::Input();
    Keys();
    glm::vec2 position = input.Pointer() * Engine::Screen().Size();
    event.delta = position - event.position;
    event.position = position;
    event.wheel = input.Wheel();
    event.isDown = input.IsDown();
    bool changes = input.WasPressed() || input.WasReleased() || event.isDown;
    if (!changes && !event.wheel && event.delta == glm::vec2(0)) return;

    auto hits = Engine::Ui().HitsAt(position);
    event.over = hits.empty() ? TouchArea::At(position) : hits.front();
    if (input.WasPressed()) isIgnored = IsStray();
    bool accepted = !isIgnored && (!accepts || accepts(event));
    if (accepted && input.WasPressed()) Press();
    farthest = std::max(farthest, glm::distance(event.position, event.pressedAt));
    if (input.WasReleased()) Release(accepted);
    if (!accepted) return;
    if (input.WasReleased() && IsTap(farthest)) tapped.Raise(event);
    if (event.isDown) held.Raise(event);
    Hover();
    if (event.isDown && (!acceptsDrag || acceptsDrag(event))) Drag();
    if (event.wheel) Tell<IScroll>(ListenerOf<IScroll>(event.over.Get()), [&](auto& one) { one.OnScroll(event); });
}

Pointer::Layer Pointer::LayerOf(const Object* root) {
    auto* canvas = root ? root->Find<Canvas>() : nullptr;
    return canvas ? Layer(canvas->order, canvas->OpenedIn()) : Layer();
}

/// Whether this press goes on with a series of taps that was meant for another screen. The player may not have seen the
/// button that his finger hits now. If a popup has opened, it is enough to ignore one tap, since many popups are tapped
/// away in a row. But a screen that was uncovered ignores the whole series: the player hasn't asked for it.
bool Pointer::IsStray() {
    const double before = std::exchange(lastPress, Engine::Time().Real());
    const glm::vec2 place = std::exchange(lastPlace, event.position);
    const bool goesOn = lastPress < before + seriesPause && IsTap(glm::distance(place, event.position));
    auto* over = event.over.Get();
    auto* root = over ? &over->Root() : nullptr;
    const Layer layer = LayerOf(root);
    // A tap beside all widgets was meant for what lies below the popups, since these cover everything.
    const bool isOther = lastMissed ? layer.first > 0 : root != lastRoot.Get();
    isStray = goesOn && ListenerOf<IPointerClick>(over) && isOther && (!isStray || layer < lastLayer);
    if (isStray) return true;
    lastRoot = root;
    lastMissed = !root;
    lastLayer = layer;
    return false;
}

void Pointer::Press() {
    event.pressedAt = event.position;
    event.isDragging = false;
    farthest = 0;
    auto* over = event.over.Get();
    event.clicked = ListenerOf<IPointerClick>(over);
    event.dragged = ListenerOf<IDrag>(over);
    event.pressed = ListenerOf<IPointerDown>(over);
    if (!event.pressed) event.pressed = event.clicked;
    bool isButton = event.clicked && event.clicked == ListenerOf<ISubmit>(over);
    Select(isButton ? nullptr : event.pressed.Get());
    Tell<IPointerDown>(event.pressed, [&](auto& one) { one.OnPointerDown(event); });
}

void Pointer::Release(bool accepted) {
    auto clicked = std::exchange(event.clicked, nullptr);
    Tell<IPointerUp>(event.pressed, [&](auto& one) { one.OnPointerUp(event); });
    if (accepted && IsTap(farthest) && clicked && clicked == ListenerOf<IPointerClick>(event.over.Get()))
        Tell<IPointerClick>(clicked, [&](auto& one) { one.OnPointerClick(event); });
    if (accepted && event.isDragging)
        Tell<IDrop>(ListenerOf<IDrop>(event.over.Get()), [&](auto& one) { one.OnDrop(event); });
    EndDrag();
    event.pressed = nullptr;
    isIgnored = false;
}

void Pointer::EndDrag() {
    if (std::exchange(event.isDragging, false)) Tell<IDrag>(event.dragged, [&](auto& one) { one.OnDragEnd(event); });
    event.dragged = nullptr;
}

void Pointer::Hover() {
    std::vector<Ref<Object>> now;
    for (auto* object = event.over.Get(); object; object = object->Parent()) now.push_back(object);
    auto before = std::exchange(hovered, now);
    auto isIn = [](auto& list, auto& one) { return std::ranges::find(list, one) != list.end(); };
    for (auto& one : before)
        if (one && !isIn(now, one)) Tell<IPointerExit>(one, [&](auto& each) { each.OnPointerExit(event); });
    for (auto& one : now)
        if (one && !isIn(before, one)) Tell<IPointerEnter>(one, [&](auto& each) { each.OnPointerEnter(event); });
}

void Pointer::Drag() {
    if (!event.dragged) return;
    if (!event.isDragging) {
        if (glm::distance(event.position, event.pressedAt) < dragThreshold * Engine::Screen().Size().x) return;
        event.isDragging = true;
        if (event.pressed != event.dragged) {
            Tell<IPointerUp>(std::exchange(event.pressed, nullptr), [&](auto& one) { one.OnPointerUp(event); });
            event.clicked = nullptr;
        }
        Tell<IDrag>(event.dragged, [&](auto& one) { one.OnDragBegin(event); });
    }
    if (event.delta != glm::vec2(0)) Tell<IDrag>(event.dragged, [&](auto& one) { one.OnDrag(event); });
}

void Pointer::DragInstead(Object& object) {
    EndDrag();
    event.clicked = nullptr;
    Tell<IPointerUp>(std::exchange(event.pressed, nullptr), [&](auto& one) { one.OnPointerUp(event); });
    event.pressed = event.dragged = &object;
    event.pressedAt = event.position;
    Tell<IPointerDown>(&object, [&](auto& one) { one.OnPointerDown(event); });
}

/// Returns an event for a finger on the button: in its middle, or near a corner if the middle is covered. Returns
/// nothing if all of these points are covered.
static std::optional<PointerEvent> FingerOn(Object& button) {
    auto* rectangle = Rectangle::Of(&button);
    if (!rectangle) return {};
    auto corners = rectangle->WorldCorners();
    glm::vec2 middle = (corners[0] + corners[2]) * 0.5f;
    for (auto towards : {middle, corners[0], corners[1], corners[2], corners[3]}) {
        glm::vec2 at = glm::mix(middle, towards, 0.9f);
        auto hits = Engine::Ui().HitsAt(at);
        if (hits.empty()) continue;
        if (ListenerOf<IPointerDown>(hits.front()) == &button || ListenerOf<IPointerClick>(hits.front()) == &button)
            return PointerEvent{at, at, {}, 0, hits.front(), &button, &button, {}};
    }
    return {};
}

bool Pointer::Tap(Object& button) {
    auto finger = IsBlocked() ? std::nullopt : FingerOn(button);
    if (!finger) return false;
    Tell<IPointerDown>(finger->pressed, [&](auto& one) { one.OnPointerDown(*finger); });
    Tell<IPointerUp>(finger->pressed, [&](auto& one) { one.OnPointerUp(*finger); });
    Tell<IPointerClick>(finger->clicked, [&](auto& one) { one.OnPointerClick(*finger); });
    return true;
}

void Pointer::Select(Object* object) {
    selected = object;
}

void Pointer::Keys() {
    if (!selected || IsBlocked()) return;
    auto& input = Engine::Input();
    MoveByKeys();
    if (input.WasChosen("Submit")) Tell<ISubmit>(selected, [](auto& one) { one.OnSubmit(); });
    if (input.WasChosen("Cancel")) Tell<ICancel>(selected, [](auto& one) { one.OnCancel(); });
}

/// Passes the direction keys to the selected widget: at once, then repeatedly while a key is held.
void Pointer::MoveByKeys() {
    glm::vec2 now = Engine::Input().Direction();
    double time = Engine::Time().Real();
    bool isNew = std::exchange(heading, now) != now;
    if (now == glm::vec2(0) || (!isNew && time < nextMove)) return;
    nextMove = time + (isNew ? firstRepeat : nextRepeat);
    Tell<IMove>(selected, [&](auto& one) { one.OnStep(now); });
}
