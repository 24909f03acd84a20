#pragma once

#include "engine/flow/Moves.h"
#include "engine/ui/graphics/Image.h"

/// The hero on the older map of a world, who walks from level to level. The game hides this map, see WorldsSelector.
class HeroMapItem : public Component {
public:
    void SetHeroImage(std::shared_ptr<Icon> sprite) {
        heroImage->icon = std::move(sprite);
        heroImage->SetNativeSize();
    }
    void AnimateHeroMove(glm::vec3 position, float duration) {
        openLevelFx->SetActive(true);
        MoveTo(Owner(), position, duration).OnComplete([this] {
            if (IsWorking()) Run(StopSparkling());
        });
    }

    void OnEnable() override { openLevelFx->SetActive(false); }

private:
    Routine StopSparkling() {
        co_await RealSeconds(2);
        openLevelFx->SetActive(false);
    }

    Ref<Image> heroImage;
    Ref<Object> openLevelFx;

public:
    FIELDS(HeroMapItem, heroImage, openLevelFx)
};
