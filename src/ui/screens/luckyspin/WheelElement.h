#pragma once

#include <optional>

#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

enum class GearQuality;

/// One position on the wheel of fortune: a reward's picture and its amount.
class WheelElement : public Component {
public:
    void Fill(std::shared_ptr<Icon> picture, const std::string& amount, std::optional<GearQuality>);
    void SetSelected(bool isSelected, bool immediately);
    /// With `immediately`, the blur is removed, even if `isBlur` is true.
    void SetBlur(bool isBlur, bool immediately);
    void UpdateBlur(float iconBlur, float textBlur);
    void Reset();

    /// Blurs an image along its width, by `amount` of that width. It needs an EffectGroup.
    static void Blur(Image&, float amount);

    int index = 0;  ///< the position on the wheel, counted clockwise from the top

private:
    Ref<Image> icon, selection;
    Ref<Text> count, countBlur;
    float textBlurAlpha = 0.4f;
    Tween blurring;

public:
    FIELDS(WheelElement, index, icon, count, selection, countBlur, textBlurAlpha)
};
