#pragma once

#include <functional>

#include "engine/animation/Animator.h"
#include "engine/draw/models/ModelView.h"
#include "minigame/road/StickmanPartyData.h"

namespace RozizuzuZizizod {

/// One figure of a squad. The animator on its object has a flag for each of "idle", "run", "attack" and "win".
class OneSoliderView : public Component {
public:
    /// Where the squad's number is shown if this figure is the squad's first; if zero, at the default position.
    glm::vec3 overrideHPLabelPosition{0};
    std::function<void()> ReportAttack;

    void Init(glm::vec2 pivot, const std::string& skinName, BattleSide, bool isRespawn);
    void SetOrder(int order) { body->order = order + baseLayer; }
    /// Despite its name, `lookLeft` mirrors the figure so that it looks right: the drawings look left.
    void SetHorDirection(bool lookLeft);
    float DirectionMult() const;
    glm::vec3 NormalizeOffset(glm::vec3 offset) const { return {offset.x * DirectionMult(), offset.y, offset.z}; }

    void SetIdle() { SetAnimation("idle"); }
    void SetRun() { SetAnimation("run"); }
    void SetAttack() { SetAnimation("attack"); }
    void SetWin() { SetAnimation("win"); }

    void ShowGetDamage();
    /// Puff() shows a cloud in the squad's colour, PlaySpawnFX() does so a moment later.
    void Puff();
    void PlaySpawnFX();

    // Called by events of its animation clips
    void OnEvent(const std::string& event);
    void OnAttack();

private:
    static constexpr glm::vec3 spawnFXOffset{0, 0.15f, 0}, getDamageFXOffset{0, 0.15f, 0};
    void SetAnimation(std::string_view name);

    Ref<Animator> animation;
    Ref<ModelView> body;
    OrderedMap<std::string, Colour> skins;
    BattleSide battleSide = BattleSide::Enemy;
    int baseLayer = 10;

public:
    FIELDS(OneSoliderView, overrideHPLabelPosition, skins, baseLayer)
    CALLS(OnEvent, OnAttack)
};

}  // namespace RozizuzuZizizod
