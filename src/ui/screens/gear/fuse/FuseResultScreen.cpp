/*
 * Plays the result of a fuse as one timed routine. BuildItems() must run first: it copies a tile
 * into each slot and prepares the hidden result, and Celebrate() then melts the old pieces, moves
 * them together, flashes the new one and shows its stats. The tiles and fade groups gathered while
 * building are what the later steps animate and read, and a click counts only once the routine is
 * through.
 */
#include "ui/screens/gear/fuse/FuseResultScreen.h"

#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "sound/SoundsManager.h"
#include "ui/screens/gear/fuse/FuseScreen.h"
#include "ui/screens/gear/fuse/FuseStatItem.h"
#include "ui/widgets/WidgetMoves.h"

void FuseResultScreen::OnStart() {
    overlayClickContainer->OnClick.Subscribe([this] { HandleContainerClick(); });
}

void FuseResultScreen::HandleContainerClick() {
    if (animationComplete) OnEndClick.Raise();
}

// Needs at least one tile per slot unless the list is empty, since at() throws beyond its end.
// Each call adds to `items` and the fade groups, so it is meant to run once per screen.
void FuseResultScreen::BuildItems(const std::vector<Ref<GearItem>>& equipGearItems) {
    EquipData::Gears pieces;
    for (std::size_t i = 0; i < slotItems.size(); ++i) {
        auto& group = *slotItems[i]->FindInChildren<FadeGroup>();
        // The copy goes under the slot's fade group, so that Melt() fades the tile along with the
        // group.
        auto& tile = *prefGearItem->Owner().Copy(&group.Owner()).Find<GearItem>();
        pieces.push_back(equipGearItems.empty() ? FuseScreen::CreateEquipGear(*TEMPGearToFuse, 10, GearQuality::Great)
                                                : equipGearItems.at(i)->Model());
        Rectangle::On(tile.Owner()).SetSize({152, 152});
        tile.Build(pieces.back(), GearItemSize::S, false, false, false);
        tile.Owner().SetPosition(slotItems[i]->Position() + glm::vec3(0, 0.3f, 0));
        slotCanvasGroupIconItems.push_back(&group);
        items.push_back(&tile);
    }
    // The result is one quality step above the first piece, and its level is worked out from all
    // the pieces together.
    auto quality = GearQuality(int(pieces.front()->properties.quality) + 1);
    finalGearItem->Build(FuseScreen::CreateEquipGear(*pieces.front()->gear, Fusing::LevelOfResult(pieces), quality),
                         GearItemSize::L, false, false, false);
    finalGearItem->AnimateOpacity(0, 0);
}

void FuseResultScreen::DebugAnimate() {
    BuildItems({});
    Animate();
}

Routine FuseResultScreen::Celebrate() {
    co_await NextFrame();
    Melt();
    // With the default of 0, the pieces set off while they are still fading for 0.4 seconds.
    co_await Seconds(delayBetweenMove);

    for (auto& slot : slotItems) MoveTo(*slot, targetPosition->Position(), moveDuration).Ease(Ease::InBack);
    MoveWaves(6, 3, moveDuration);
    // The moves above aren't awaited themselves; waiting for the same duration starts the flash
    // just as the pieces meet.
    co_await Seconds(moveDuration);

    // Waits for the shrinking from 1.2 to 0.5, because the spring to 1 below scales the same
    // object.
    co_await Flash();

    Haptic::Hap(HapticTypes::LightImpact);
    Runtime::SoundsManager().UI.PlayEpicGearReward();
    ScaleTo(finalGearItem->Owner(), 1, 0.3f).Ease(Ease::OutBack);
    MoveWaves(4, 1, 0.4f);
    ShowInfo();
    ShowStats();
    animationComplete = true;
}

void FuseResultScreen::Melt() {
    Runtime::SoundsManager().UI.PlayGearEquip();
    // An active layout would keep putting the slots back in their places while they shake and
    // move.
    slotItemsLayout->SetEnabled(false);
    for (auto& slot : slotItems) ShakePosition(*slot, {shakeStrength, shakeStrength, 0}, shakeDuration);
    for (auto& group : slotCanvasGroupIconItems) {
        OpacityTo(*group, 0, fadeDuration).Ease(Ease::InQuad);
        // The whitening takes 70% of the fade, 0.28 of 0.4 seconds by default, so a piece is fully
        // white before it disappears.
        if (auto* heat = group->Owner().Find<EffectGroup>())
            TweenTo(*heat, heat->white, 1, fadeDuration * 0.7f).Ease(Ease::InQuad);
    }
}

void FuseResultScreen::MoveWaves(float rings, float speed, float seconds) {
    auto& waves = *originalBackground;
    TweenTo(waves, waves.rate, rings, seconds).Ease(Ease::InBack);
    TweenTo(waves, waves.simulationSpeed, speed, seconds).Ease(Ease::InBack);
}

/// Shows the new piece in a flash, in which it shrinks. Afterwards Celebrate() lets it spring to its full size.
Tween FuseResultScreen::Flash() {
    Runtime::SoundsManager().UI.PlayGearUpgrade();
    for (auto& effect : {centerGlowEffect, backGlowEffect, particlesEffect}) effect->Play();
    OpacityTo(*slotItemsLayout->Owner().Find<FadeGroup>(), 0, 0.2f);
    finalGearItem->Owner().SetActive(true);
    finalGearItem->AnimateOpacity(1, 0.3f);
    return ScaleTo(finalGearItem->Owner(), 0.5f, 0.3f).From(glm::vec3(1.2f)).Ease(Ease::InBack);
}

void FuseResultScreen::ShowInfo() {
    auto& result = finalGearItem->Model();
    gearName->SetTerm(result->gear->nameKey);
    gearRare->SetValue(NameOf(result->properties.quality));
    gearRare->colour = Runtime::ConstantGameSettings().palette.GetTextColorByRarity(result->properties.quality);
    for (auto& block : {fuseStatPanel, infoBlock, iconsBlock}) block->SetActive(true);
    // The tile that served as the pattern for the copies now shows an old piece next to the
    // result.
    prefGearItem->Build(items.front()->Model(), GearItemSize::S, false, false, true);
    nextGearItem->Build(result, GearItemSize::S, false, false, true);
}

void FuseResultScreen::ShowStats() {
    auto& result = *finalGearItem->Model();
    auto& effects = result.gear->modificators;
    for (std::size_t k = 0; k < effects.size(); ++k) {
        // Effects that amount to practically nothing for the result get no line.
        if (std::abs(effects[k].Value(result.properties.quality, result.properties.level)) < 0.0001f) continue;
        auto& line = *prefFuseStatItem->Copy(fuseStatPanel.Get()).Find<FuseStatItem>();
        line.Build(effects[k], *items.front()->Model(), result);
        line.MakeInvisible();
        // `k` counts skipped effects too: if the second of three is left out, the lines get 0 and
        // 1.
        line.Animate(0.5f * float(k));
    }
}
