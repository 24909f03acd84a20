/*
 * Draws a piece of gear as a tile, tells taps from long presses, and plays the upgrade animation.
 * Build stores the model, which the click signals hand on and which WriteLevel reads again in the
 * middle of an upgrade. A press lives in pressStartPosition and the CheckLongPress routine, and
 * EndPress clears both. The upgrade is one sequence of parallel parts that share the same two
 * durations, so their turning points coincide.
 */
#include "ui/screens/gear/tiles/GearItem.h"

#include <fmt/format.h>

#include "core/device/Haptic.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/graphics/Text.h"
#include "state/gear/EquipGear.h"
#include "ui/screens/gear/tiles/GearTypeIcon.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/cards/Card.h"
#include "ui/widgets/cards/EquipIcon.h"

namespace {

struct TileStyle {
    float fontSize, bottomMargin, upgradeScale, iconScale;
    RectRadius radius;
    float typeSize;
};
// Indexed by GearItemSize, so the rows must stay in the order S, M, L.
constexpr TileStyle tileStyles[] = {
    {28, 0, 0.5f, 1, RectRadius::M, 38},
    {28, 0, 0.6f, 1, RectRadius::L, 54},
    {36, 20, 1, 0.75f, RectRadius::XL, 88},
};

// A held finger may stray less than 10 pixels in half a second to count as a long press; a tap may
// stray less than 15.
constexpr float longPressSeconds = 0.5f, longPressPixels = 10, tapPixels = 15;
constexpr float swellSeconds = 0.8f, strikeSeconds = 0.5f;

void PlayIfThere(std::initializer_list<Particles*> effects) {
    for (auto* effect : effects)
        if (effect) effect->Play();
}

}  // namespace

void GearItem::Build(Gear gear, GearItemSize size, bool nextIsInteractable, bool showNewLabel, bool showCanUpgrade) {
    model = std::move(gear);
    isInteractable = nextIsInteractable;
    if (isNewBadge) isNewBadge->SetActive(showNewLabel && model->IsNew());
    if (upgradeGroup) upgradeGroup->SetActive(showCanUpgrade && model->CanUpgrade());
    WriteLevel();

    bool isKnown = std::size_t(size) < std::size(tileStyles);
    // A size outside the table borrows the radius and type size of the first row, but leaves the
    // font, margin and scales as the template has them.
    auto& style = tileStyles[isKnown ? std::size_t(size) : 0];
    if (isKnown) {
        levelText->SetFontSize(style.fontSize);
        levelText->SetMargins({.bottom = style.bottomMargin});
        if (upgradeGroupRect) upgradeGroupRect->Owner().SetLocalScale(glm::vec3(style.upgradeScale));
        iconRect->Owner().SetLocalScale(glm::vec3(style.iconScale));
    }
    icon->Build(LoadAsset<Icon>(model->gear->icon), model->properties.quality, style.radius);
    pips->SetValue(Card::Pips(int(model->properties.quality)));
    if (typeIcon) typeIcon->Build(model->gear->type, style.typeSize, {1, 1, 1, 200 / 255.f});
}

void GearItem::WriteLevel() {
    levelText->SetValue(
        fmt::format("{} <size=150%>{}</size>", Engine::Terms().Find("heroes.lvl"), model->properties.level));
}

// ---- fades and marks

Sequence GearItem::FadeTo(float opacity) {
    activeSequence.Kill();
    Sequence fade = Sequence(*this).Append(OpacityTo(*canvasGroup, opacity, 0.3f));
    activeSequence = fade;
    return fade;
}

void GearItem::AnimateOpacity(float target, float duration, Ease ease) {
    activeSequence.Kill();
    if (duration > 0)
        activeSequence = OpacityTo(*canvasGroup, target, duration).Ease(ease);
    else
        canvasGroup->opacity = target;
}

void GearItem::SetAnimateSelectable(bool pulses) {
    selectableAnimationTween.Kill();
    // A killed pulse can stop anywhere between 1 and 1.1, so the scale is put back before a new
    // pulse starts or the tile comes to rest.
    Owner().SetLocalScale(glm::vec3(1));
    if (pulses) selectableAnimationTween = ScaleTo(Owner(), 1.1f, 0.4f).Ease(Ease::InOutQuad).Yoyo();
}

// ---- touches

void GearItem::OnPointerDown(PointerEvent& finger) {
    if (!isInteractable) return;
    pressStartPosition = finger.position;
    Rectangle::On(Owner()).motion.scale = {0.95f, 0.92f};
    Run(CheckLongPress());
}

Routine GearItem::CheckLongPress() {
    co_await RealSeconds(longPressSeconds);
    PointerEvent finger = Engine::Ui().pointer.Event();
    // Takes the start away, whether or not the signal is raised. When the finger is lifted later,
    // OnPointerUp finds no start, so a press held this long does not also count as a click.
    auto start = std::exchange(pressStartPosition, std::nullopt);
    if (start && glm::distance(*start, finger.position) < longPressPixels)
        OnLongPress.Raise(model, *this, finger.position, finger);
}

/// Ends the press. If the finger is still down, this was no tap: a list has begun to scroll.
void GearItem::OnPointerUp(PointerEvent& finger) {
    // Has to be worked out before EndPress, which clears the start position.
    bool isTap =
        pressStartPosition && !finger.isDown && glm::distance(*pressStartPosition, finger.position) < tapPixels;
    EndPress();
    if (!isTap) return;
    if (isNewBadge) isNewBadge->SetActive(false);
    OnClick.Raise(model, *this);
}

void GearItem::EndPress() {
    // Stops a waiting CheckLongPress, so that a finger lifted early, or a tile that is disabled,
    // raises no long press.
    EndRoutines();
    pressStartPosition.reset();
    Rectangle::On(Owner()).motion.scale = glm::vec2(1);
}

// ---- the animation of an upgrade

void GearItem::Animate(std::function<void()> onPushBackIcon) {
    // Completed and not just killed: LiftLevel takes the present height and font size as the
    // resting ones, and values from the middle of an earlier run would make the text drift and
    // grow.
    upgrading.Complete();
    for (auto& effect :
         {openEffect1, radialBoomEffect1, lightningEffect1, lightningEffect2, lightningEffect3, circle1Effect})
        if (effect) effect->Owner().SetActive(true);
    PlayIfThere({openEffect1.Get(), radialBoomEffect1.Get(), lightningEffect3.Get()});
    upgrading = Sequence(*this)
                    .Append(StrikePicture(std::move(onPushBackIcon)))
                    .Join(PunchPosition(iconRect->Owner(), glm::vec3(2), swellSeconds + strikeSeconds))
                    .Join(LiftLevel())
                    .Join(FlashPicture());
}

// Swells for 0.8 s, calls onPushBackIcon at the peak, then strikes down and settles in 0.25 s
// each, 1.3 s in all. An empty onPushBackIcon is replaced by a function that does nothing.
Sequence GearItem::StrikePicture(std::function<void()> onPushBackIcon) {
    auto& picture = iconRect->Owner();
    return Sequence(*this)
        .Append(ScaleTo(picture, 1.2f, swellSeconds).Ease(Ease::OutBack))
        .Call(onPushBackIcon ? onPushBackIcon : [] {})
        .Append(ScaleTo(picture, 0.8f, strikeSeconds / 2).Ease(Ease::InBack))
        .Call([] { Haptic::Hap(HapticTypes::LightImpact); })
        .Append(ScaleTo(picture, 1, strikeSeconds / 2).Ease(Ease::OutBack));
}

// The level rises and doubles in size, say from 28 to 56, and then drops back. The text is
// rewritten at the top, 0.8 s after the start, so the model must hold the new level by then.
Sequence GearItem::LiftLevel() {
    auto& level = Rectangle::On(levelText->Owner());
    float rest = level.Position().y, size = levelText->FontSize();
    auto setSize = [this](float to) { levelText->SetFontSize(std::round(to)); };
    return Sequence(*this)
        .Append(SlideTo(level, 1, 100, swellSeconds))
        .Join(TweenBetween(*this, size, 2 * size, swellSeconds, setSize))
        .Call([this] {
            PlayIfThere({lightningEffect1.Get(), lightningEffect2.Get(), circle1Effect.Get()});
            WriteLevel();
        })
        .Append(SlideTo(level, 1, rest, strikeSeconds / 2).Ease(Ease::InBack))
        .Join(TweenBetween(*this, 2 * size, size, strikeSeconds, setSize));
}

Sequence GearItem::FlashPicture() {
    auto set = [this](float part) { SetFlash(part); };
    return Sequence(*this)
        .Append(TweenBetween(*this, 0.f, 1, swellSeconds, set))
        .Append(TweenBetween(*this, 1.f, 0, strikeSeconds, set));
}

// Takes a part from 0, no flash, to 1, fully white with a sideways blur of 12; 0.5 gives a blur of
// 6. A picture without an EffectGroup is left as it is.
void GearItem::SetFlash(float part) {
    auto* effects = iconRect->Owner().Find<EffectGroup>();
    if (!effects) return;
    effects->white = part;
    effects->blur = {12 * part, 0};
}

void GearItem::ResetAnimation() {
    // Kill leaves the tile as it stood at that moment, so scale, flash, font size and height are
    // set by hand below.
    upgrading.Kill();
    iconRect->Owner().SetLocalScale(glm::vec3(1));
    SetFlash(0);
    levelText->SetFontSize(tileStyles[0].fontSize);
    auto& level = Rectangle::On(levelText->Owner());
    level.SetPosition({level.Position().x, 0});
}
