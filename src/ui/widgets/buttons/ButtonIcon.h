#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/LayoutElement.h"

/// The picture beside a button's text. While it is hidden, the text has the whole button.
class ButtonIcon : public Component {
public:
    /// If `native` is true, the picture gets the sprite's own size, otherwise `targetSize`. Without a sprite it is
    /// hidden.
    void SetSprite(std::shared_ptr<Icon> nextSprite, bool native);
    void Hide();
    void Show();

    void OnCreate() override;

private:
    Ref<Image> image;
    glm::vec2 targetSize{64};
    Ref<LayoutElement> layoutElement;
    bool setNativeSize = false;
    std::shared_ptr<Icon> sprite;

public:
    FIELDS(ButtonIcon, image, targetSize, layoutElement, setNativeSize, sprite)
};
