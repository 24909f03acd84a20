#include "ui/hud/coins/CoinFXManager.h"

#include <cmath>

#include "battle/actors/enemies/CheckCanUseEnemy.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/flags/ABProviderModule.h"

void CoinFXManager::OnCreate() {
    auto& resources = *Runtime::ConstantGameSettings().resourcesProvider;
    m_fxOriginal = resources.CoinsDropFXOriginal;
    shadowsOriginal = resources.coinsShadows;
    chance.Seed(1);
    disposables += BattleEvents().EnemyDie.Subscribe([this](Enemy& enemy) {
        if (CheckCanUseEnemy::Check(&enemy))
            DropFrom(enemy.Owner(), enemy.IsBoss(), {enemy.overrideCoinsCount, enemy.overrideSilence});
    });
    disposables += BattleEvents().SectionClean.Subscribe([this](auto&) {
        if (auto* hero = CurrentMap().Player()) Collect(hero->Owner());
    });
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto&) { Reset(); });
}

void CoinFXManager::DropFrom(Object& target, bool isBoss, const VisualData& visualData) {
    if (!ABProviderModule::GetCoinsFXEnabled() || visualData.overrideCoinsCount < 0) return;
    m_fxes.emplace_back().Play(target.Position() + s_posOffset, isBoss, visualData, chance);
    BattleEvents().CoinsDrop.Publish(target);
}

void CoinFXManager::Collect(Object& target) {
    m_lastCollectTarget = &target;
    for (auto& burst : m_fxes) burst.Collect(target);
}

void CoinFXManager::Reset() {
    if (m_lastCollectTarget) Collect(*m_lastCollectTarget);
}

void CoinFXManager::Test() {
    DropFrom(*TestEnemy, false, {});
    Collect(*TestPlayer);
}

void CoinFXManager::OnFrame() {
    for (auto& burst : m_fxes) burst.Step();
    std::erase_if(m_fxes, [](auto& burst) { return burst.IsOver(); });
}

template <class Look>
static const Look& LookIn(const std::shared_ptr<Template>& original) {
    auto* look = original ? original->Root().Find<Look>() : nullptr;
    if (!look) throw Error("the ResourcesProvider doesn't say what coins and their shadows look like");
    return *look;
}

/// Coins that lie still are drawn with the shadows, so that fighters and shots stay in front of them.
static bool Flies(const CoinFX::Coin& coin) {
    return coin.speed != glm::vec3(0);
}

/// Draws the shadows and tails of all coins first, then the pictures of all coins. The Batch can draw equal pictures in
/// one call only if nothing else comes between them.
void CoinFXManager::Draw(Batch& batch, DrawLayer layer) {
    auto* view = ArenaView::Current();
    if (!view || m_fxes.empty()) return;
    auto& look = LookIn<CoinLook>(m_fxOriginal);
    auto& shadows = LookIn<CoinsShadows>(shadowsOriginal);
    auto picture = look.icon->In(glm::ivec2(int(look.width * view->Detail())));
    if (!picture) return;
    const glm::vec2 shadow = shadows.radius * look.width * view->PixelsPerUnit();
    const bool isOnGround = layer == DrawLayer::Shadows;
    for (auto& burst : m_fxes)
        for (auto& coin : burst.Coins())
            if (isOnGround)
                batch.Glow(view->ToPixels(Flat(coin.position)), shadow * (1 - 0.5f * coin.settled), shadows.colour);
            else if (Flies(coin))
                DrawTail(batch, *view, coin, picture->Size().y);
    for (auto& burst : m_fxes)
        for (auto& coin : burst.Coins())
            if (Flies(coin) != isOnGround) DrawCoin(batch, *view, look, coin, picture);
}

void CoinFXManager::DrawTail(Batch& batch, const ArenaView& view, const CoinFX::Coin& coin, float height) const {
    const glm::vec2 foot = view.ToPixels(coin.position), middle = foot - glm::vec2(0, height / 2);
    const glm::vec2 tail = view.ToPixels(coin.position - coin.speed * 0.03f) - foot;
    const glm::vec2 side = glm::vec2(-tail.y, tail.x) * (height * 0.3f / std::max(glm::length(tail), 1.f));
    const Colour bright = Fade(Engine::Theme().light, 0.8f), gone = Fade(bright, 0);
    batch.Quad({middle - side, middle + side, middle + tail, middle + tail}, {bright, bright, gone, gone});
}

void CoinFXManager::DrawCoin(Batch& batch, const ArenaView& view, const CoinLook& look, const CoinFX::Coin& coin,
                             const std::shared_ptr<Picture>& picture) const {
    glm::vec2 size = picture->Size();
    Colour colour;
    if (Flies(coin)) {
        size.x *= 0.25f + 0.75f * std::abs(std::cos(coin.phase + 14 * float(Engine::Time().Game())));
    } else {
        size *= glm::mix(glm::vec2(1), look.lyingSize, coin.settled);
        colour = Mix(colour, look.lyingColour, coin.settled);
    }
    glm::vec2 foot = view.ToPixels(coin.position);
    batch.Image(picture, {foot - glm::vec2(size.x / 2, size.y), size}, colour);
}
