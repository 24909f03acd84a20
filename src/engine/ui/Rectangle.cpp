/*
 * Places an object relative to its parent's box, by anchors, a pivot, an offset and a size. The
 * setters change these values and end in Arrange(), which moves the object and passes a changed
 * box on to the children. Changes from outside also mark the rectangle for the layouts, while
 * those made during arranging don't, as they would ask for the next round themselves. Other code
 * may move the object directly: Settle() takes such a move into `offset` before anything is
 * computed from it.
 */
#include "engine/ui/Rectangle.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/data/Data.h"
#include "engine/ui/Ui.h"
#include "engine/ui/layout/Align.h"
#include "engine/ui/layout/Layouts.h"

static Anchors AnchorsNamed(std::string_view name) {
    // The names of Align stand for a single point, so both corners are the same. In the names
    // below, y = 1 is the top.
    for (auto& known : EnumeratorsOf(Align()))
        if (name == known.name) return {PartOf(Align(known.number)), PartOf(Align(known.number))};
    if (name == "Fill") return {{0, 0}, {1, 1}};
    if (name == "WideTop") return {{0, 1}, {1, 1}};
    if (name == "Wide") return {{0, 0.5f}, {1, 0.5f}};
    if (name == "WideBottom") return {{0, 0}, {1, 0}};
    if (name == "TallLeft") return {{0, 0}, {0, 1}};
    if (name == "Tall") return {{0.5f, 0}, {0.5f, 1}};
    if (name == "TallRight") return {{1, 0}, {1, 1}};
    throw Error(fmt::format("there is no anchor \"{}\"", name));
}

Type Describe<Anchors>::Make() {
    Type type = described::Common<Anchors>(Type::Kind::Custom, "anchors");
    type.read = [](void* place, const Value& from, Reading&) {
        auto& anchors = *static_cast<Anchors*>(place);
        if (from.IsText()) {
            anchors = AnchorsNamed(from.AsText());
        } else {
            auto corners = ReadAs<glm::vec4>(from);
            anchors = {{corners.x, corners.y}, {corners.z, corners.w}};
        }
    };
    // Names aren't kept: anchors read as "Fill" are written as 0, 0, 1, 1.
    type.write = [](const void* place) {
        auto& anchors = *static_cast<const Anchors*>(place);
        return Write(glm::vec4(anchors.min, anchors.max));
    };
    return type;
}

Rectangle* Rectangle::Of(const Object* object) {
    if (object)
        for (auto* component : object->Components())
            if (&component->Class() == &ComponentClass::Of<Rectangle>()) return static_cast<Rectangle*>(component);
    return nullptr;
}

Rectangle& Rectangle::On(Object& object) {
    auto* known = Of(&object);
    return known ? *known : object.Add<Rectangle>();
}

// ---- reading

glm::vec2 Rectangle::Size() const {
    // With separate anchors, `size` is what is added to the stretch between them: in a parent
    // 1,080 wide, anchors from 0 to 1 and a size of -40 give 1,040. Without a parent the stretch
    // is 0.
    if (anchor.min == anchor.max) return size;
    auto* parent = ParentRectangle();
    return (parent ? parent->Size() : glm::vec2(0)) * (anchor.max - anchor.min) + size;
}

glm::vec2 Rectangle::Pivot() const {
    auto [min, max] = anchor;
    // Unless it was set, the pivot follows the anchors where they coincide, and is the middle
    // where they stretch.
    return pivot ? *pivot : glm::vec2(min.x == max.x ? min.x : 0.5f, min.y == max.y ? min.y : 0.5f);
}

Rect Rectangle::Box() const {
    glm::vec2 now = Size();
    // The pivot is the origin of the object, so the box begins left of it and below it.
    return {-now * Pivot(), now};
}

/// Returns the point between the anchors to which Position() is relative. It is measured from the parent's pivot.
glm::vec2 Rectangle::AnchorPoint() const {
    auto* parent = ParentRectangle();
    if (!parent) return {0, 0};
    Rect box = parent->Box();
    return box.at + box.size * glm::mix(anchor.min, anchor.max, Pivot());
}

glm::vec2 Rectangle::Position() const {
    // Adds what the object was moved by since Arrange() put it at `placed`: with an offset of 10,
    // a move from 60 to 65 gives 15. Before the first Arrange() there is nothing to compare with.
    return stands ? offset + glm::vec2(Owner().Local().position) - placed : offset;
}

glm::vec2 Rectangle::ToScreen(glm::vec2 point) const {
    return Owner().World().PointOut({point, 0});
}

glm::vec2 Rectangle::FromScreen(glm::vec2 pixels) const {
    return Owner().World().PointIn({pixels, 0});
}

std::array<glm::vec2, 4> Rectangle::WorldCorners() const {
    glm::vec2 min = Box().at, max = Box().End();
    auto place = Owner().World();
    auto corner = [&](float x, float y) { return glm::vec2(place.PointOut({x, y, 0})); };
    return {corner(min.x, min.y), corner(min.x, max.y), corner(max.x, max.y), corner(max.x, min.y)};
}

// ---- changing

void Rectangle::SetSize(glm::vec2 wanted) {
    // The stretched part stays as it is, so only the difference goes into `size`: from 1,040 to
    // 1,000, a size of -40 becomes -80.
    SetSizeDelta(size + wanted - Size());
}

void Rectangle::SetLength(int axis, float length) {
    glm::vec2 wanted = Size();
    wanted[axis] = length;
    SetSize(wanted);
}

void Rectangle::SetSizeDelta(glm::vec2 wanted) {
    if (size == wanted) return;
    // `natural` keeps the size last set from outside, axis by axis; what is set during arranging
    // doesn't overwrite it.
    if (!Engine::Ui().layouts.IsArranging())
        for (int axis : {0, 1})
            if (size[axis] != wanted[axis]) natural[axis] = wanted[axis];
    size = wanted;
    Change();
}

void Rectangle::SetPosition(glm::vec2 wanted) {
    // Without this, Arrange() would add an earlier move by other code to the new offset.
    Settle();
    offset = wanted;
    Arrange();
}

void Rectangle::SetAnchors(glm::vec2 min, glm::vec2 max) {
    // Fixes the present pivot first, as one that isn't set would jump along with the anchors.
    pivot = Pivot();
    anchor = {min, max};
    Change();
}

void Rectangle::SetPivot(glm::vec2 wanted) {
    pivot = wanted;
    Change();
}

// Takes the distances of the corners from their anchors: between 0 and 1, a min of 20 and a max of
// -20 leave a margin of 20 on both sides. The size must be set first because the position is
// computed from it.
void Rectangle::SetOffsets(glm::vec2 min, glm::vec2 max) {
    SetSizeDelta(max - min);
    SetPosition(min + size * Pivot());
}

// Puts one axis at a distance from the parent's left or top edge. `natural` stays untouched and no
// layout is marked. On the vertical axis y runs up, so a start of 30, a length of 100 and a pivot
// of 0.5 give an offset of -80.
void Rectangle::Place(int axis, float start, float length) {
    Settle();
    if (!pivot) pivot = Pivot();
    anchor.min[axis] = anchor.max[axis] = float(axis);
    size[axis] = length;
    offset[axis] = axis ? -start - length * (1 - pivot->y) : start + length * pivot->x;
    Arrange();
}

void Rectangle::Change() {
    Arrange();
    if (!Engine::Ui().layouts.IsArranging()) MarkLayout();
}

/// If other code has moved the object, accepts this as its new position.
void Rectangle::Settle() {
    offset = Position();
    // Now that the move is part of `offset`, `placed` has to follow, or it would be counted twice.
    placed = Owner().Local().position;
}

/// Moves the object to its position relative to the anchors. If the size has changed, also updates the children, and
/// calls OnResize() of the components.
void Rectangle::Arrange() {
    Settle();
    placed = AnchorPoint() + offset;
    Owner().SetLocalPosition({placed, Owner().Local().position.z});
    Rect box = Box();
    // The children depend on the box alone, so a mere move ends here. The first call goes on even
    // if the box is equal.
    if (std::exchange(stands, true) && box == seen) return;
    // A new pivot shifts the box without changing its size: the children are arranged again, but
    // OnResize() isn't called.
    bool grown = seen.size != box.size;
    // Stored before the calls below, so that an Arrange() from within them ends early if the box
    // is still the same.
    seen = box;
    for (std::size_t i = 0; i < Owner().Children().size(); ++i)
        if (auto* child = Of(Owner().Children()[i])) child->Arrange();
    // Going by index keeps the loop valid if OnResize() adds a component. An exception is logged,
    // and the remaining components still get their call.
    for (std::size_t i = 0; grown && i < Owner().Components().size(); ++i) {
        auto& component = *Owner().Components()[i];
        if (component.IsWorking()) try {
                component.OnResize();
            } catch (...) {
                Log::Caught(component.Describe());
            }
    }
}

void Rectangle::OnCreate() {
    natural = size;
    above = ParentRectangle();
    Arrange();
}

void Rectangle::OnDisable() {
    // The parent is marked because MarkLayout() does nothing for a rectangle that isn't working.
    if (above) above->MarkLayout();
}

void Rectangle::OnParentChange(bool stays) {
    // `above` is still the old parent here, which has lost a child and needs a new layout as well.
    if (above) above->MarkLayout();
    above = ParentRectangle();
    // The object keeps its place, so the offset is worked out anew from the new parent's anchor
    // point. Otherwise the old offset applies there.
    if (stays) {
        placed = Owner().Local().position;
        offset = placed - AnchorPoint();
    }
    Arrange();
    MarkLayout();
}

void Rectangle::MarkLayout() {
    // `marked` is set only if the rectangle is working, and while it is set, further changes don't
    // mark it again.
    if (IsWorking() && !std::exchange(marked, true)) Engine::Ui().layouts.Mark(*this);
}
