#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/world/Object.h"

/// What a bar counts, at its end.
class ProgressBarIcon : public Component {
public:
    /// None hides it. In its own size, or fitted into `targetSize`.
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
