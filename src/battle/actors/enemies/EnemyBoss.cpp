/*
 * Keeps a boss between the left and right edges of the picture, by correcting his position late in
 * the frame; one whose initial speed is 0 stays where he was placed.
 */
#include "battle/actors/enemies/EnemyBoss.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/models/ModelView.h"

void EnemyBoss::OnLateFrame() {
    auto* view = ArenaView::Current();
    auto* self = Owner().Find<Enemy>();
    auto* body = Owner().FindInChildren<ModelView>();
    if (!view || !self || self->movementSpeed.InitialValue <= 0 || !body || !body->model) return;
    const float halfPicture = Engine::Screen().Size().x / view->PixelsPerUnit() / 2;
    const float halfBody = body->model->shadow * body->Owner().World().scale.x;  // his shadow is as wide as he is
    // A picture 18 units wide and a body 3 units wide allow x from -7.5 to 7.5. For a body wider
    // than the picture the limit is 0, which keeps the clamp's bounds in order.
    const float farthest = std::max(0.f, halfPicture - halfBody);
    glm::vec3 place = Owner().Position();
    if (std::abs(place.x) > farthest) Owner().SetPosition({std::clamp(place.x, -farthest, farthest), place.y, place.z});
}
