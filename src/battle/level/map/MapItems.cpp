#include "battle/level/map/MapItems.h"

#include "battle/actors/enemies/Enemy.h"
#include "engine/base/Error.h"
#include "engine/draw/arena/BoxView.h"
#include "engine/physics/Collider.h"
#include "settings/catalogue/GameObjectsFactory.h"

Enemy& MapItemEnemy::Setup(int defaultLevel, const LevelSectionEnemyProgression& enemyProgression) const {
    auto& enemy = GameObjectsFactory::EnemyInstantiate(*data, level < 1 ? defaultLevel : level, enemyProgression,
                                                       Owner().Position());
    enemy.wave = wave;
    return enemy;
}

/// The collider is 3 units high even for a low block, because shots, and the rays by which fighters look for obstacles,
/// pass at different heights.
void MapItemBox::Fit() {
    if (auto* view = Owner().Find<BoxView>()) view->size = size;
    auto* collider = Owner().Find<BoxCollider>();
    if (!collider) throw Error("a block needs a BoxCollider");
    collider->SetSize({size.x, 3, size.z});
    collider->SetCentre({0, 1, 0});
}
