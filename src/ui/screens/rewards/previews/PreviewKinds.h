/*
 * Declares the cards for the different kinds of reward. The widgets and settings listed in each
 * `FIELDS` come with the card's template, and `Build` then fills them from one item. Cards that
 * draw with a ready-made widget hand it the data, while the others set text, picture and colours
 * themselves.
 */
#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/gear/tiles/EquipIconWithCounter.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/screens/rewards/ByRewardType.h"
#include "ui/screens/rewards/previews/BaseRewardPreview.h"
#include "ui/widgets/shapes/RadialRect.h"
#include "ui/widgets/shapes/ReceiptIcon.h"

// Used here just by reference or through a `shared_ptr`, so forward declarations are enough.
class EquipAbility;
class ShopItemModelBase;

/// Shows a pre-booster, an ability that the player takes into battle for a limited number of uses. Both its card and
/// its slide call this.
void ShowPrebooster(EquipIconWithCounter&, const EquipAbility&);
/// Shows a boost by its card from the shop. The card becomes a child of `holder`, whose child "Picture" is hidden.
void ShowBoostCard(const std::shared_ptr<ShopItemModelBase>&, Object& holder, float scale);

// One class serves several types of reward, which is why the icon and the colours are looked up in
// lists by type.
class SimpleResourceRewardPreview : public BaseRewardPreview {
public:
    void Build(const IRewardData&) override;

private:
    Ref<Text> countText;
    Ref<Image> icon;
    Ref<RadialRect> bg;
    std::vector<IconByRewardType> icons;
    std::vector<ColorByRewardType> bgColors, fgColors, borderColors;

public:
    FIELDS(SimpleResourceRewardPreview, countText, icon, bg, icons, bgColors, fgColors, borderColors)
};

// Takes its picture and colour from the hero's attributes instead of lists by type, since they
// depend on the hero and its quality.
class PartRewardPreview : public BaseRewardPreview {
public:
    void Build(const IRewardData&) override;

private:
    Ref<Image> preview;
    Ref<Text> countText;
    Ref<RadialRect> bg;
    // If false, the background keeps the template's colours instead of taking that of the hero's
    // quality.
    bool useBg = true;

public:
    FIELDS(PartRewardPreview, preview, countText, bg, useBg)
};

// Has no text of its own, because the count goes to the icon together with the type.
class ReceiptRewardPreview : public BaseRewardPreview {
public:
    void Build(const IRewardData&) override;

private:
    Ref<ReceiptIcon> icon;
    RectRadius size = RectRadius::XL;

public:
    FIELDS(ReceiptRewardPreview, icon, size)
};

class GearRewardPreview : public BaseRewardPreview {
public:
    void Build(const IRewardData&) override;

private:
    Ref<GearItem> icon;
    GearItemSize size = GearItemSize::L;

public:
    FIELDS(GearRewardPreview, icon, size)
};

// Gets its colours from the view of the chest it shows, so a new chest needs no entry here.
class ChestRewardPreview : public BaseRewardPreview {
public:
    void Build(const IRewardData&) override;

private:
    Ref<Image> preview;
    Ref<Text> countText;
    Ref<RadialRect> bg;

public:
    FIELDS(ChestRewardPreview, preview, countText, bg)
};

// Leaves the drawing to `ShowPrebooster`, so a change there also affects the slide.
class PreboosterRewardPreview : public BaseRewardPreview {
public:
    void Build(const IRewardData&) override;

private:
    Ref<EquipIconWithCounter> icon;

public:
    FIELDS(PreboosterRewardPreview, icon)
};

class MetaboostRewardPreview : public BaseRewardPreview {
public:
    void Build(const IRewardData&) override;

    // Nothing to list, since the shop card is created in `Build` as a child of this object.
    FIELDS(MetaboostRewardPreview)
};
