#include "abilities/bullets/Bullet.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Random.h"

void BulletEmitter::DrawRandoms(int count) {
    while (count-- > 0) randoms.push_back(Engine::Random().Range(0.f, 1.f));
}

float BulletEmitter::RandomRange(float min, float max) {
    float part = randoms.front();
    randoms.erase(randoms.begin());
    if (randoms.empty()) DrawRandoms(10);
    return min + (max - min) * part;
}

int BulletEmitter::RandomNext(int min, int max) {
    return std::max(min, std::min(int(RandomRange(float(min), float(max))), max - 1));
}
