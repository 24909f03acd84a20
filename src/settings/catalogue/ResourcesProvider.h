#pragma once

#include "engine/draw/Icon.h"
#include "engine/world/Template.h"

enum class IconSize { Small, Medium, Large };
NAMES(IconSize, Small, Medium, Large)

struct SpriteBalanceData {
    std::shared_ptr<Icon> sprite;
    IconSize spriteSize = IconSize::Small;
    FIELDS(SpriteBalanceData, sprite, spriteSize)
};

/// The pictures that the balance may name. Each search returns the first with exactly that name, or nullptr.
class ResourcesProvider : public Asset {
public:
    std::vector<std::shared_ptr<Icon>> heroes;
    std::vector<SpriteBalanceData> icons;
    std::vector<std::shared_ptr<Icon>> gradients, achievementsIcons;
    std::shared_ptr<Template> coinsShadows, luckySpinPrefab, CoinsDropFXOriginal, PlayerSpawnFXOriginal;

    const SpriteBalanceData* GetIcon(const std::string& name) const;
    std::shared_ptr<Icon> GetSprite(const std::string& name) const;  ///< the `sprite` of the icon that GetIcon() finds
    std::shared_ptr<Icon> GetGradient(const std::string& name) const;
    std::shared_ptr<Icon> GetAchievementIcon(const std::string& id) const;
    std::vector<std::string> GetIconNames() const;
    std::vector<std::string> GetGradientNames() const;
    std::vector<std::string> GetAchievementIconNames() const;

    FIELDS(ResourcesProvider, heroes, icons, gradients, achievementsIcons, coinsShadows, luckySpinPrefab,
           CoinsDropFXOriginal, PlayerSpawnFXOriginal)
};
