#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/LayoutElement.h"

/// The picture beside a button's words. Without one, the words have all the room.
class ButtonIcon : public Component {
public:
    /// As large as it was drawn, or in the size that all icons of this button have.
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
