#include "players/Targets.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Ui.h"
#include "engine/ui/pointer/TouchArea.h"
#include "engine/world/Scenes.h"

static bool Listens(const Object& object) {
    return std::ranges::any_of(object.Components(), [](Component* one) {
        return one->IsWorking() && (dynamic_cast<IPointerDown*>(one) || dynamic_cast<IPointerClick*>(one));
    });
}

static void CollectListeners(Object& object, std::vector<Object*>& found) {
    if (!object.IsActiveSelf()) return;
    if (Listens(object)) found.push_back(&object);
    for (auto* child : object.Children()) CollectListeners(*child, found);
}

/// Whether a tap at that place reaches the object.
static bool Meets(glm::vec2 place, Object& wanted) {
    if (place != glm::clamp(place, 0.f, 1.f)) return false;
    auto hits = Engine::Ui().HitsAt(place * Engine::Screen().Size());
    auto* listener = hits.empty() ? TouchArea::At(place * Engine::Screen().Size()) : hits.front();
    PointerEvent finger;
    finger.over = listener;
    while (listener && !Listens(*listener)) listener = listener->Parent();
    auto& accepts = Engine::Ui().pointer.accepts;
    return listener == &wanted && (!accepts || accepts(finger));
}

/// Two places to tap: the object's middle and, if it is high, one near its lower edge. A popup closes by a tap on the
/// area behind its window, and the window covers the middle of that area.
static std::vector<glm::vec2> PlacesOn(Object& object) {
    auto* rectangle = Rectangle::Of(&object);
    if (!rectangle && ArenaView::Current()) return {ArenaView::Current()->ToScreen(object.Position())};
    if (!rectangle) return {};
    auto corners = rectangle->WorldCorners();
    glm::vec2 from = corners[0] / Engine::Screen().Size(), to = corners[2] / Engine::Screen().Size();
    if (to.y - from.y < 0.5f) return {(from + to) / 2.f};
    return {(from + to) / 2.f, glm::mix(from, to, glm::vec2(0.5f, 0.06f))};
}

std::optional<Target> PickTarget(Random& chance, const std::function<float(const Object&)>& appeal) {
    std::vector<Object*> listeners;
    for (auto& scene : Engine::Scenes().All())
        for (auto* root : scene->Roots()) CollectListeners(*root, listeners);

    // Puts the objects in a random order in which those with a higher appeal tend to come first, and takes the first
    // that can be tapped. Checking that for all objects would be slow.
    std::vector<std::pair<float, Object*>> race;
    for (auto* object : listeners)
        if (float speed = appeal(*object); speed > 0)
            race.emplace_back(-std::log(chance.Range(1e-6f, 1.f)) / speed, object);
    std::ranges::stable_sort(race, {}, [](auto& runner) { return runner.first; });
    for (auto& [time, object] : race)
        for (auto place : PlacesOn(*object))
            if (Meets(place, *object)) return Target{object->Path(), place};
    return {};
}
