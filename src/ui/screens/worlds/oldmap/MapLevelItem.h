/*
 * Holds the icons, images and label of one level's node, which counts as locked from its creation
 * until SetType gives it another state. SetType changes it at once, while the two animations go
 * through the private helpers.
 */
#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

enum class MapLevelItemType { Current, Passed, Locked, Boss, LastBoss };

/// One level on the older map of a world. The game hides this map, see WorldsSelector.
class MapLevelItem : public Component {
public:
    // Seconds for each half of an animation: 0.3 to shrink and 0.3 to grow back, 0.6 together.
    static constexpr float changeTypeDuration = 0.3f;

    void SetType(MapLevelItemType);
    std::shared_ptr<Icon> GetSpriteByType(MapLevelItemType) const;
    void SetLabel(std::string text) { indexLabel->SetValue(std::move(text)); }
    glm::vec3 GetHeroIconPosition() const { return heroIconPosition->Position(); }
    void AnimateOpen();
    void AnimatePass();

    void OnCreate() override { SetType(MapLevelItemType::Locked); }
    // AnimateOpen switches the effect on; this clears it when the node is enabled again.
    void OnEnable() override { openOnIconFX->SetActive(false); }

private:
    void ShowNextIconBelow(std::shared_ptr<Icon>);
    void Uncover();

    std::shared_ptr<Icon> current, passed, locked, boss, lastBoss;
    Ref<Object> imageWrapper, heroIconPosition, openOnIconFX;
    Ref<Image> statusImage, fadeImage, glowImage;
    Ref<Text> indexLabel;

public:
    FIELDS(MapLevelItem, current, passed, locked, boss, lastBoss, imageWrapper, statusImage, fadeImage,
           heroIconPosition, indexLabel, openOnIconFX, glowImage)
};
