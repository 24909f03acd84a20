/*
 * Each input handler turns its input into a shift in coordinates of the visible area, and Move()
 * applies it to the content. Beyond() tells how far a shift would overshoot: a drag is only slowed
 * by this, while the wheel and CenterOn() subtract it at once. During a drag, OnLateFrame() turns
 * the shifts summed in `moved` into `speed`; after it, the speed fades and the content springs
 * back.
 */
#include "engine/ui/controls/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"

/// Returns the content's rectangle in coordinates of the visible area.
Rect ScrollView::ContentBox() const {
    auto corners = content->WorldCorners();
    glm::vec2 from = View().FromScreen(corners[0]), to = View().FromScreen(corners[2]);
    return {glm::min(from, to), glm::abs(to - from)};
}

/// Returns how far beyond its ends the content would be scrolled if it were moved by `by`. Content that is smaller than
/// the visible area stays in the upper left corner of that area.
glm::vec2 ScrollView::Beyond(glm::vec2 by) const {
    Rect view = View().Box(), box = ContentBox();
    glm::vec2 from = box.at + by, to = box.End() + by, beyond{0};
    // Smaller content takes this branch too, so the result is its whole distance from the left
    // edge: 30 if it starts at 30 in a view that starts at 0.
    if (from.x > view.at.x || box.size.x <= view.size.x)
        beyond.x = from.x - view.at.x;
    else if (to.x < view.End().x)
        beyond.x = to.x - view.End().x;
    if (to.y < view.End().y || box.size.y <= view.size.y)
        beyond.y = to.y - view.End().y;
    else if (from.y > view.at.y)
        beyond.y = from.y - view.at.y;
    return beyond * glm::vec2(horizontal, vertical);
}

void ScrollView::Move(glm::vec2 by) {
    by *= glm::vec2(horizontal, vertical);
    if (by == glm::vec2(0)) return;
    content->SetPosition(content->Position() + by);
}

glm::vec2 ScrollView::Normalized() const {
    if (!content) return {0, 1};
    Rect view = View().Box(), box = ContentBox();
    glm::vec2 room = box.size - view.size, part{0, 1};
    // Content 300 high in a view 100 high has 200 of room; if it starts 200 below the view, the
    // part is 1, the top. Content without room keeps the default and avoids a division by zero.
    for (int axis : {0, 1})
        if (room[axis] > 0.01f) part[axis] = (view.at[axis] - box.at[axis]) / room[axis];
    return part;
}

void ScrollView::SetNormalized(glm::vec2 part) {
    if (!content) return;
    Stop();
    glm::vec2 room = glm::max(ContentBox().size - View().Size(), glm::vec2(0));
    Move(View().Box().at - room * part - ContentBox().at);
}

void ScrollView::CenterOn(const Rectangle& target) {
    if (!content) return;
    Stop();
    auto corners = target.WorldCorners();
    glm::vec2 by = View().Box().Centre() - View().FromScreen((corners[0] + corners[2]) * 0.5f);
    Move(by - Beyond(by));
}

void ScrollView::OnDragBegin(PointerEvent&) {
    dragging = true;
    moved = glm::vec2(0);
}

void ScrollView::OnDrag(PointerEvent& event) {
    if (!content) return;
    glm::vec2 by = View().FromScreen(event.position) - View().FromScreen(event.position - event.delta);
    // In a view 400 wide, being 100 beyond the end gives 1 / (1 + 4 * 0.25), half the movement.
    glm::vec2 beyond = glm::abs(Beyond(by)), soft = 1.f / (1.f + 4.f * beyond / glm::max(View().Size(), glm::vec2(1)));
    moved += by;
    Move(by * soft);  // the farther the content is beyond its end, the less it moves
}

void ScrollView::OnScroll(PointerEvent& event) {
    if (!content) return;
    glm::vec2 by = vertical ? glm::vec2(0, -event.wheel * 120) : glm::vec2(event.wheel * 120, 0);
    Stop();
    Move(by - Beyond(by));
}

void ScrollView::OnLateFrame() {
    float time = std::min(Engine::Time().RealDelta(), 1 / 20.f);
    if (!content || time <= 0) return;
    if (dragging) {
        // If the finger rests before it lifts, `moved` is 0 and the speed halves in each frame, so
        // no flick follows.
        speed = glm::mix(speed, moved / time, 0.5f);
        moved = glm::vec2(0);
        return;
    }
    glm::vec2 back = Beyond({0, 0});
    for (int axis : {0, 1}) {
        if (std::abs(back[axis]) > 0.5f) speed[axis] *= std::exp(-20 * time);
        speed[axis] *= std::exp(-2.5f * time);
        if (std::abs(speed[axis]) < 5) speed[axis] = 0;
        // The last half unit is taken in one step, since the exponential approach would never
        // quite arrive.
        back[axis] *= std::abs(back[axis]) > 0.5f ? 1 - std::exp(-12 * time) : 1;
    }
    Move(speed * time - back);
}
