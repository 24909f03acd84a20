/*
 * Shows a model as flat pictures from a cache, which are stretched and placed on the screen.
 * Draw() works out scale and turn, gets a picture from Take() and remembers it in `last`, with its
 * place in `at` and `seenUnit`. DrawAgain() and DrawRim() rely on these values, so they show
 * nothing until Draw() has run. The shadow is a separate cached oval on the ground.
 */
#include "engine/draw/models/ModelView.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/models/ModelPainter.h"
#include "engine/draw/puppet/PuppetPainter.h"
#include "engine/world/Object.h"

/// The rotation is rounded to these steps, in degrees, so that pictures can be reused.
static const float turnStep = 15, leanStep = 10;
/// The usual size of a fighter's picture. A larger one, as of a boss, counts as several when a frame's paintings are
/// limited.
static const std::size_t bytesOfAFighter = 48 << 10;

void ModelView::OnStart() {
    animator = Owner().FindInParents<Animator>();
}

// Negated, so that a higher order counts as nearer.
float ModelView::Distance() const {
    return order ? -float(*order) : Owner().Position().z;
}

glm::vec3 ModelView::Top() const {
    auto place = Owner().World();
    return place.position + glm::vec3(0, model ? model->height * place.scale.y : 0, 0);
}

// Once this has returned true, callers use `model` without a test of their own.
bool ModelView::IsInView(const ArenaView& view) const {
    if (!model || opacity <= 0) return false;
    auto place = Owner().World();
    float reach = 2 * std::max(model->height, 1.f) * place.scale.y * view.PixelsPerUnit();
    return view.Sees(Rect{view.ToPixels(place.position), {1, 1}}.Grown(reach));
}

void ModelView::Draw(Batch& batch, DrawLayer onLayer) {
    auto* view = ArenaView::Current();
    if (!view || !IsInView(*view)) return;
    if (onLayer == DrawLayer::Shadows) return DrawShadow(batch, *view);
    auto place = Owner().World();
    Bend whole = animator ? animator->Whole() : Bend();
    // While the scale changes, pictures for an earlier one are stretched, since painting one for each frame would be
    // slow. When the scale stays the same, sharp pictures are painted for it.
    float scale = place.scale.y;
    if (scale == lastScale) steadyScale = scale;
    // A model that jumps from a steady scale of 1 to 1.5 is first drawn from the picture for 1,
    // and gets its own in the second frame at 1.5. While a small model grows, the limit of 1
    // avoids stretching a tiny picture.
    float made = scale == lastScale || lastScale == 0 ? scale : std::max(steadyScale, 1.f);
    // Stored before the return below, since DrawAgain() and DrawRim() test it to skip a model that
    // has shrunk away while `last` still holds a picture.
    lastScale = scale;
    if (scale <= 0.01f) return;

    glm::vec3 turn = ToAngles(place.rotation) + whole.turn;
    // A puppet whose object was never rotated faces the viewer, unless it is `handed`: that one looks ahead like its
    // object, since its weapon must point there.
    if (model->drawing && !model->handed && place.rotation == glm::quat(1, 0, 0, 0)) turn.y += 180;
    lastTurn = turn;
    last = Take(view->Detail() * made, turn, tint, last);
    // DrawPictures() divides this by the picture's own unit, so an older picture still gets the
    // right size: 60 here and 40 in the picture stretch it by 1.5.
    seenUnit = glm::vec2(whole.scale.x * place.scale.x, whole.scale.y * scale) * view->PixelsPerUnit();
    at = view->ToPixels(place.PointOut(whole.move));
    if (flash > 0) lastFlash = Take(view->Detail() * made, turn, flashTint, lastFlash);
    DrawPictures(batch, 1);
}

void ModelView::DrawAgain(Batch& batch, float strength) const {
    auto* view = ArenaView::Current();
    if (view && IsWorking() && IsInView(*view) && last.sprite && lastScale > 0.01f) DrawPictures(batch, strength);
}

void ModelView::DrawRim(Batch& batch) {
    auto* view = ArenaView::Current();
    if (!view || !IsWorking() || !IsInView(*view) || !last.sprite || lastScale <= 0.01f) return;
    lastRim = Take(last.unit, lastTurn, tint, lastRim, true);
    if (lastRim.sprite) lastRim.sprite->Draw(batch, at, seenUnit / lastRim.unit, opacity, light);
}

void ModelView::DrawPictures(Batch& batch, float strength) const {
    last.sprite->Draw(batch, at, seenUnit / last.unit, opacity * strength, light);
    if (flash > 0 && lastFlash.sprite)
        lastFlash.sprite->Draw(batch, at, seenUnit / lastFlash.unit, opacity * strength * std::min(flash, 1.f));
}

static Sprite Painted(const Model& model, const Stance& stance, float unit) {
    float line = 1.8f * Engine::Screen().Scale();
    if (model.drawing) return PuppetPainter(model, stance, unit, line).Paint();
    ModelPainter painter(model, stance, unit, line);
    return {painter.Paint(), painter.Area()};
}

ModelView::Taken ModelView::Take(float unit, glm::vec3 turn, Colour with, const Taken& standIn, bool isOnlyRim) const {
    auto steps = [](float degrees, float step) { return int(std::lround(degrees / step)) % int(360 / step); };
    auto whole = [](int number) { return std::uint64_t(std::uint8_t(number)); };
    // The remainder keeps its sign, so the yaw is moved to 0 to 23: -90° is step -6, which becomes
    // 18, or 270°. Lean and roll may stay negative; `whole` cuts them to a byte, so that they
    // don't spill into other bits of the key.
    int lean = steps(turn.x, leanStep), yaw = (steps(turn.y, turnStep) + 24) % 24, roll = steps(turn.z, leanStep);
    Stance stance{.turn = {float(lean) * leanStep, float(yaw) * turnStep, float(roll) * leanStep},
                  .main = colour.value_or(model->main),
                  .tint = with,
                  .isDazed = isDazed,
                  .hasRim = hasRim || isOnlyRim,
                  .isOnlyRim = isOnlyRim};
    if (animator) stance.pose = &animator->Pose();
    // Whatever changes the picture must be part of the key. Model and pose count by address, not
    // by content. The unit is cut to sixteenths, so 40 and 40.03 share a picture.
    Sprites::Key key{std::uint64_t(model.get()), std::uint64_t(stance.pose),
                     whole(lean) | whole(yaw) << 8 | whole(roll) << 16 | std::uint64_t(unit * 16) << 24 |
                         std::uint64_t(isOnlyRim) << 60 | std::uint64_t(hasRim) << 62 | std::uint64_t(isDazed) << 63,
                     std::uint64_t(Bits(stance.main)) << 32 | Bits(with)};
    auto& sprites = Engine::Sprites();
    if (auto found = sprites.Find(key)) return {found, unit};
    if (standIn.sprite && !Engine::Screen().MayPaint(1 + int(standIn.sprite->picture->Bytes() / bytesOfAFighter)))
        return standIn;
    return {sprites.Add(key, Painted(*model, stance, unit)), unit};
}

// Needs a model, and paints anew on each call, past the cache.
Sprite ModelView::Portrait(float unit) const {
    return Painted(*model, {.turn = {0, 180, 0}, .main = colour.value_or(model->main)}, unit);
}

void ModelView::DrawShadow(Batch& batch, const ArenaView& view) const {
    auto place = Owner().World();
    // Height makes the shadow smaller and fainter: at height 2 the radius is divided by 1.6, and
    // full opacity gives a strength of 4 instead of 8.
    float height = std::max(place.position.y, 0.f), radius = model->shadow * place.scale.x / (1 + height * 0.3f);
    int pixels = int(std::lround(radius * view.PixelsPerUnit() / 2)) * 2;
    int strength = int(std::lround(opacity / (1 + height * 0.5f) * 8));  // rounded, so that pictures can be reused
    if (pixels <= 0 || strength <= 0) return;
    auto shadow = Engine::Sprites().Get({Sprites::ModelShadow, std::uint64_t(pixels), std::uint64_t(strength)}, [&] {
        glm::vec2 radii{float(pixels), float(pixels) * 0.5f};
        Pixels onto({-radii, radii * 2.f});
        onto.Paint(onto.Area(), [&](glm::vec2 point) {
            float deep = 1 - glm::smoothstep(0.6f, 1.f, glm::length(point / radii));
            return Colour{0.15f, 0.09f, 0.33f, deep * float(strength) / 25};
        });
        return Sprite{onto.Finish(), onto.Area()};
    });
    // The height is 0 here, so the shadow stays on the ground when the model is above it.
    shadow->Draw(batch, view.ToPixels({place.position.x + 0.06f, 0, place.position.z - 0.04f}));
}
