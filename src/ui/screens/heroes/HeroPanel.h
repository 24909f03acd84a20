#pragma once

#include <optional>

#include "engine/flow/Sequence.h"
#include "engine/ui/effects/Particles.h"
#include "ui/screens/heroes/CardFlip.h"
#include "ui/screens/heroes/ShownStats.h"
#include "ui/widgets/popovers/PopoverController.h"

/// The hero on the podium of the heroes' tab: name, picture, health and attack, and how much these rise with a level.
/// Both versions of the tab, HeroTab and HeroTabController, use it.
class HeroPanel : public Component {
protected:
    void ShowStats(const std::string& hero, bool showAdditions);
    void Cheer();
    static ShownStats StatsOf(const std::string& hero);

    /// Counts up level, health and attack, one after the other, from `before` or else from the numbers on the screen.
    /// With `before`, the gain shown beside each number drops into the number.
    Sequence AnimateLevelUp(const std::string& hero, std::function<void()> refreshButton,
                            std::function<void()> showLevel, std::optional<ShownStats> before = {});

    Ref<Text> heroName;
    Ref<CardFlip> heroImage;

private:
    struct Stat;
    Sequence AnimateStat(const Stat&, int from, int target, bool gainFallsIn);

    Ref<Text> heroHealth, heroAttack, heroAdditionHealth, heroAdditionAttack;
    Ref<PopoverController> attackInfo;
    Ref<Object> shieldIcon, hpIcon, attackIcon;
    Ref<Particles> shieldFx, healthFx, attackFx;

public:
    FIELDS(HeroPanel, heroName, heroImage, heroHealth, heroAttack, heroAdditionHealth, heroAdditionAttack, attackInfo,
           shieldIcon, hpIcon, attackIcon, shieldFx, healthFx, attackFx)
};
