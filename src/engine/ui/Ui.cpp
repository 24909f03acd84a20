/*
 * Turns the object trees of the open canvases into a flat list of graphics, which is then drawn or
 * searched for touches. Look arranges the marked layouts first, so that the boxes are current, and
 * Collect walks down each tree, handing position, opacity, clip and effects from parent to child.
 * Draw goes through the list from back to front and HitsAt from front to back. Both rebuild the
 * same `shown` list, so they agree on the order.
 */
#include "engine/ui/Ui.h"

#include <algorithm>
#include <ranges>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/effects/Gradient.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/effects/Rays.h"
#include "engine/ui/effects/Shine.h"
#include "engine/ui/effects/Timeline.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/layout/LinearLayout.h"
#include "engine/ui/layout/SizeFitter.h"
#include "engine/ui/layout/WrapLayout.h"
#include "engine/ui/pointer/TouchArea.h"
#include "engine/world/Types.h"

void RegisterUi(Types& types) {
    types.Add<Rectangle>();
    types.Add<Canvas>();
    types.Add<FadeGroup>();
    types.Add<Mask>();
    types.Add<EffectGroup>();
    types.Add<Shine>();
    types.Add<Gradient>();
    types.Add<Rays>();
    types.Add<Particles>();
    types.Add<Timeline>();
    types.Add<Image>();
    types.Add<Text>();
    types.Add<Button>();
    types.Add<TouchArea>();
    types.Add<Slider>();
    types.Add<Toggle>();
    types.Add<InputField>();
    types.Add<Dropdown>();
    types.Add<ScrollView>();
    types.Add<RowLayout>();
    types.Add<ColumnLayout>();
    types.Add<GridLayout>();
    types.Add<WrapLayout>();
    types.Add<LayoutElement>();
    types.Add<SizeFitter>();
}

Ui::Ui() {
    Engine::Screen().Add(*this, DrawLayer::Interface);
    disposables += Engine::Screen().changed.Subscribe([this] { panels.Clear(); });
}

Ui::~Ui() {
    // The constructor handed the screen a reference to this object, so it has to be withdrawn
    // before the object is gone.
    Engine::Screen().Remove(*this);
}

void Ui::Add(Canvas& canvas) {
    // The list only borrows the canvas: it must be removed before it is destroyed, because Look
    // follows each pointer.
    canvases.push_back(&canvas);
}

void Ui::Remove(Canvas& canvas) {
    std::erase(canvases, &canvas);
}

Rect Ui::SafeArea() const {
    return safeArea ? *safeArea : Rect{{0, 0}, Engine::Screen().Size()};
}

/// Collects all graphics of the open canvases with their positions.
void Ui::Look() {
    layouts.ArrangeMarked();
    shown.clear();
    for (auto* canvas : canvases)
        if (canvas->IsRoot())
            Collect(canvas->Owner(), {.detail = canvas->ScaleFactor(), .clip = {{0, 0}, Engine::Screen().Size()}});
    // The sort must be stable: graphics of equal order keep their order in the tree, where
    // children come after their parent and so lie on top of it.
    if (!std::ranges::is_sorted(shown, {}, [](auto& one) { return one.around.order; }))
        std::ranges::stable_sort(shown, {}, [](auto& one) { return one.around.order; });
}

// `around` is a copy, so what an object changes reaches its children but not its siblings. An
// inactive object leaves out its whole subtree.
void Ui::Collect(Object& object, Surroundings around) {
    if (!object.IsActiveSelf()) return;
    auto* rectangle = Rectangle::Of(&object);
    around.place = around.place.Out(object.Local());
    around.seen = around.seen.Out(object.Local());
    around.box = rectangle ? rectangle->Box() : Rect();
    // The motion goes into `seen` but not into `place`, which is why touches still find the object
    // at its normal position.
    if (rectangle && rectangle->motion != Rectangle::Motion()) {
        auto& [move, scale, turn, opacity] = rectangle->motion;
        glm::quat turned = FromAngles({0, 0, turn});
        glm::vec3 middle(around.box.Centre(), 0), size(scale, 1);
        // Scales and turns around the centre of the box, not around the pivot. With the centre at
        // x = 10, scale 2 and no turn or move, the shift is 10 - 20 = -10, and the centre stays at
        // 10 * 2 - 10 = 10.
        around.seen = around.seen.Out({middle - turned * (middle * size) + glm::vec3(move, 0), turned, size});
        around.opacity *= opacity;
    }
    std::size_t first = shown.size();
    for (auto* component : object.Components()) {
        auto* visual = component->IsWorking() ? dynamic_cast<Visual*>(component) : nullptr;
        if (!visual) continue;
        visual->Enter(around);
        if (auto* graphic = dynamic_cast<Graphic*>(visual)) shown.push_back({graphic, {}});
    }
    // Filled in only after all components have had their Enter, so that a FadeGroup or Mask also
    // affects a graphic that stands before it in the list of components. The children aren't in
    // `shown` yet, so this touches only the object's own graphics.
    for (std::size_t i = first; i < shown.size(); ++i) shown[i].around = around;
    // At opacity 0 the children are still collected while they can take touches.
    if (around.opacity <= 0 && !around.hits) return;
    for (auto* child : object.Children()) Collect(*child, around);
}

std::vector<Object*> Ui::HitsAt(glm::vec2 pixels) {
    Look();
    std::vector<Object*> hits;
    for (auto& one : shown | std::views::reverse) {
        auto* graphic = one.graphic.Get();
        if (!graphic || !graphic->hits || !one.around.hits || !one.around.clip.Contains(pixels)) continue;
        auto& scale = one.around.place.scale;
        if (scale.x == 0 || scale.y == 0) continue;  // a point can't be converted to coordinates of the scale 0
        // The point is converted into the object's own units, so rotated boxes are tested exactly.
        // An object with several touchable graphics is returned once for each of them.
        if (one.around.box.Contains(one.around.place.PointIn({pixels, 0}))) hits.push_back(&graphic->Owner());
    }
    return hits;
}

/// Returns the transform from canvas units, measured from the upper left corner of a rectangle, to pixels of the
/// screen.
static glm::mat3x2 ToPixels(const Placement& place, const Rect& box) {
    auto flipped = [](glm::vec3 point) { return glm::vec2(point.x, -point.y); };
    glm::vec2 across = flipped(place.rotation * (place.scale * glm::vec3(1, 0, 0)));
    glm::vec2 down = flipped(place.rotation * (place.scale * glm::vec3(0, -1, 0)));
    glm::vec2 corner = flipped(place.PointOut({box.at.x, box.End().y, 0}));
    // Moves the origin from the lower to the upper left corner of the screen. On a screen 1000
    // high, a point at y = 900 is flipped to -900 and ends up at 100 from the top.
    return {across, down, corner + glm::vec2(0, Engine::Screen().Size().y)};
}

static bool MayBeSeen(const Graphic& graphic, const Surroundings& around) {
    if (around.opacity <= 0 || around.clip.IsEmpty()) return false;
    Rect box = around.box.Grown(graphic.Overhang() + glm::length(around.blur));
    glm::vec2 middle = around.seen.PointOut({box.Centre(), 0}),
              reach = glm::abs(box.size * glm::vec2(around.seen.scale)) / 2.f;
    // A rotated box may reach as far as half its diagonal in each direction: a box of 300 by 400
    // gets a reach of 250 both ways instead of 150 and 200.
    if (around.seen.rotation.w != 1) reach = glm::vec2(glm::length(reach));
    return !around.clip.Common({middle - reach, reach * 2.f}).IsEmpty();
}

/// Draws a graphic. If it is blurred, draws it several times, shifted and increasingly transparent.
static void DrawGraphic(Batch& batch, Graphic& graphic, const Surroundings& around) {
    auto toPixels = ToPixels(around.seen, around.box);
    // Blur is given in canvas units with y up, and the transform needs pixels with y down.
    glm::vec2 smear = around.blur * glm::vec2(1, -1) * around.detail;
    auto draw = [&](float shift, float opacity) {
        batch.SetTransform({toPixels[0], toPixels[1], toPixels[2] + smear * shift});
        graphic.Draw(batch, {{0, 0}, around.box.size}, around.opacity * opacity);
    };
    batch.detail = around.detail;
    batch.effects = around.effects;
    if (glm::length(smear) < 0.5f) return draw(0, 1);
    // The copies at half the distance get an opacity of 0.325, the outermost ones 0.2.
    draw(0, 0.7f);
    for (float shift : {-0.5f, 0.5f, -1.f, 1.f}) draw(shift, 0.45f - 0.25f * std::abs(shift));
}

void Ui::Draw(Batch& batch, DrawLayer) {
    Look();
    glm::vec2 screen = Engine::Screen().Size();
    Rect clip{{0, 0}, screen};
    // Nothing that is called from this loop may call HitsAt, because that would clear and refill
    // the list being walked.
    for (auto& [known, around] : shown) {
        auto* graphic = known.Get();
        if (!graphic || !MayBeSeen(*graphic, around)) continue;
        if (around.clip != clip) {
            clip = around.clip;
            // The clip is kept with y up, while the batch takes its upper edge measured from the
            // top of the screen.
            batch.SetClip(Rect{{clip.at.x, screen.y - clip.End().y}, clip.size});
        }
        // A graphic that throws is logged and skipped, and the others are still drawn.
        try {
            DrawGraphic(batch, *graphic, around);
        } catch (...) {
            Log::Caught(graphic->Describe());
        }
    }
    // Puts the batch back to neutral values, so that the last graphic's state doesn't affect what
    // is drawn next.
    batch.SetTransform({1, 0, 0, 1, 0, 0});
    batch.detail = 1;
    batch.effects = {};
    batch.SetClip({});
    panels.Settle(Engine::Screen().BytesOfScreens(4));
}
