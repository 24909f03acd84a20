#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/graphics/Image.h"

struct EconomyBalanceData;
struct PlayerState;

/// Asks a player who has been winning to rate the game.
class RateUsPopup : public Component {
public:
    /// Whether to ask now. Also counts the battle for the player's winning streak and, if the answer is yes, saves the
    /// section at which the player was asked. `lastTryLevel` is the furthest section that the player has reached.
    static bool CanShow(PlayerState&, const EconomyBalanceData&, int lastTryLevel, bool win);

    void Init(PlayerState& playerState, const EconomyBalanceData& economyBalanceData) {
        m_playerState = &playerState;
        m_economyBalanceData = &economyBalanceData;
    }
    void Open();
    void HandleRate();
    void HandleLater();

private:
    void OnOpen();
    void Answer(bool isRated);
    void Close();
    void AnimateOpen();
    Tween AnimateClose();
    void FireParticle();

    Tween m_activeSequence;
    PlayerState* m_playerState = nullptr;
    const EconomyBalanceData* m_economyBalanceData = nullptr;

    std::vector<Ref<Particles>> m_particles;
    Ref<Object> m_leftStar, m_middleStar, m_rightStar, m_buttonRate;
    Ref<Image> m_background;
    Ref<FadeGroup> m_canvasGroup;

public:
    FIELDS(RateUsPopup, m_particles, m_leftStar, m_middleStar, m_rightStar, m_buttonRate, m_background, m_canvasGroup)
    CALLS(HandleRate, HandleLater)
};
