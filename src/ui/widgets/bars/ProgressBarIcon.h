#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/world/Object.h"

/// The icon at the end of a progress bar: it shows what the bar counts.
class ProgressBarIcon : public Component {
public:
    /// Without a sprite the icon is hidden. It has the sprite's own size, or is fitted into `targetSize`.
    void SetSprite(std::shared_ptr<Icon> nextSprite, bool setNativeSize);
    void Hide() { image->Owner().SetActive(false); }
    void Show() { image->Owner().SetActive(true); }

    void OnCreate() override;

private:
    Ref<Image> image;
    glm::vec2 targetSize{64};
    Ref<LayoutElement> layoutElement;
    bool setNativeSize = false;
    std::shared_ptr<Icon> sprite;

public:
    FIELDS(ProgressBarIcon, image, targetSize, layoutElement, setNativeSize, sprite)
    CALLS(Hide, Show)
};
