#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "sound/modules/UISoundsManager.h"
#include "ui/screens/gear/tiles/EquipIconWithCounter.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/screens/rewards/ByRewardType.h"
#include "ui/screens/rewards/slides/RewardSlide.h"
#include "ui/widgets/shapes/RadialRect.h"
#include "ui/widgets/shapes/ReceiptIcon.h"

struct SoundByRewardType {
    RewardType type{};
    LootBoxSoundItem sound{};
    bool IsEmpty() const { return type == RewardType() && sound == LootBoxSoundItem(); }
    FIELDS(SoundByRewardType, type, sound)
};

class SimpleResourceRewardSlide : public BaseRewardSlide {
public:
    void Build(const IRewardData&) override;
    Sequence AnimateIn() override;
    Colour BackgroundColor() const override { return ColorIn(bgColors); }
    Colour ForegroundColor() const override { return ColorIn(fgColors); }

private:
    Colour ColorIn(const std::vector<ColorByRewardType>&) const;

    RewardType type{};
    Ref<Text> countText, titleText;
    Ref<Image> icon;
    Ref<RadialRect> background;
    std::vector<IconByRewardType> icons;
    std::vector<TitleKeyByRewardType> titleKeys;
    std::vector<ColorByRewardType> bgColors, fgColors;
    std::vector<SoundByRewardType> sounds;

public:
    FIELDS_WITH_BASE(SimpleResourceRewardSlide, BaseRewardSlide, countText, titleText, icon, background, icons,
                     titleKeys, bgColors, fgColors, sounds)
};

class GearRewardSlide : public BaseRewardSlide {
public:
    void Build(const IRewardData&) override;
    Sequence AnimateIn() override;
    Colour BackgroundColor() const override { return deepBlue; }
    Colour ForegroundColor() const override { return brightBlue; }

private:
    Ref<Text> nameText, levelText, qualityText;
    Ref<GearItem> icon;

public:
    FIELDS_WITH_BASE(GearRewardSlide, BaseRewardSlide, nameText, levelText, qualityText, icon)
};

class ReceiptRewardSlide : public BaseRewardSlide {
public:
    void Build(const IRewardData&) override;
    Sequence AnimateIn() override;

private:
    Ref<Text> nameText;
    Ref<ReceiptIcon> icon;

public:
    FIELDS_WITH_BASE(ReceiptRewardSlide, BaseRewardSlide, nameText, icon)
};

class PreboosterRewardSlide : public BaseRewardSlide {
public:
    void Build(const IRewardData&) override;
    Sequence AnimateIn() override;

private:
    Ref<Text> nameText, descriptionText;
    Ref<EquipIconWithCounter> icon;

public:
    FIELDS_WITH_BASE(PreboosterRewardSlide, BaseRewardSlide, nameText, descriptionText, icon)
};

class MetaboostRewardSlide : public BaseRewardSlide {
public:
    void Build(const IRewardData&) override;
    Sequence AnimateIn() override;

private:
    Ref<Text> durationText, descriptionText;
    Ref<Object> cardContainer;

public:
    FIELDS_WITH_BASE(MetaboostRewardSlide, BaseRewardSlide, durationText, descriptionText, cardContainer)
};
