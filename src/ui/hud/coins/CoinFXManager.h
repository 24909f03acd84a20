#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "ui/hud/coins/CoinFX.h"
#include "ui/hud/coins/CoinLooks.h"

class ArenaView;
class Template;

/// Drops a burst of coins for each enemy that dies, unless it was summoned during the fight, sends all coins to the
/// hero when the section is clean, and draws them with their shadows.
class CoinFXManager : public ArenaDrawer {
public:
    void DropFrom(Object& target, bool isBoss, const VisualData&);
    void Collect(Object& target);
    /// Collects the coins that have dropped since the last Collect(); they fly to the same target.
    void Reset();
    /// Sends coins from `TestEnemy` to `TestPlayer`, to try their looks.
    void Test();
    Ref<Object> TestEnemy, TestPlayer;
    const std::vector<CoinFX>& Bursts() const { return m_fxes; }

    void OnCreate() override;
    void OnFrame() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return 9e5f; }  // coins lie below all marks that warn the hero, but over water

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, DrawLayer::Effects}; }
    void DrawTail(Batch&, const ArenaView&, const CoinFX::Coin&, float height) const;
    void DrawCoin(Batch&, const ArenaView&, const CoinLook&, const CoinFX::Coin&,
                  const std::shared_ptr<Picture>&) const;

    static constexpr glm::vec3 s_posOffset{0, 0.3f, 0};
    std::shared_ptr<Template> m_fxOriginal, shadowsOriginal;
    std::vector<CoinFX> m_fxes;
    Ref<Object> m_lastCollectTarget;
    Random chance;  // not the battle's Random, so that coins never change the course of a battle

public:
    FIELDS(CoinFXManager, TestEnemy, TestPlayer)
    CALLS(Test)
};
