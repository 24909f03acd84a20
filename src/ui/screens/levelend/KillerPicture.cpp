/*
 * Finds out at the start what killed the hero, and draws it as a model's portrait or else as a
 * flat icon. OnStart sets `body` or `icon`, not both, and Draw relies on that when it tries the
 * icon first.
 */
#include "ui/screens/levelend/KillerPicture.h"

#include <algorithm>

#include "battle/level/look/DeathDarkness.h"
#include "engine/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/world/Scenes.h"

void KillerPicture::OnStart() {
    auto* death = Engine::Scenes().FindFirst<DeathDarkness>();
    auto* killer = death ? death->Killer() : nullptr;
    if (killer) body = killer->FindInChildren<ModelView>(Object::Look::All);
    // A view without a model counts as none, so that the search for an icon still runs.
    if (body && !body->model) body = nullptr;
    if (killer && !body)
        for (auto* view : killer->FindAllInChildren<IconView>())
            if (view->layer == DrawLayer::Objects) icon = view->icon;
    if (!body && !icon) medal->SetActive(false);
}

/// Paints the picture once, as large as it fits into the box.
void KillerPicture::Draw(Batch& batch, const Rect& box, float opacity) {
    if (icon) {
        Rect fitted = icon->FittedInto(box);
        if (auto picture = icon->In(glm::round(fitted.size * batch.detail)))
            batch.Image(picture, fitted, Fade(colour, opacity));
        return;
    }
    // The portrait is kept after the first success, and later calls just stretch it. The height is
    // taken as at least 1, which keeps the divisor away from 0.
    if (!painted.picture && body)
        painted = body->Portrait(box.size.y * batch.detail / std::max(body->model->height, 1.f));
    if (!painted.picture) return;
    const glm::vec2 room = box.size / painted.around.size;
    // The smaller ratio keeps the proportions: a 50 x 80 portrait in a 100 x 100 box has room for
    // 2 and 1.25, so it becomes 62.5 x 100.
    const float stretch = std::min(room.x, room.y);
    painted.Draw(batch, box.Centre() - painted.around.Centre() * stretch, glm::vec2(stretch), opacity);
}
