/*
 * Declares a card that is filled by name and reports clicks through a signal. The card shrinks to
 * 0.94 of its size while it is pressed and grows back on release. Its border is set from outside,
 * whereas the label for the selected hero follows the player's settings at each Build().
 */
#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "ui/widgets/counters/ProgressBar.h"
#include "ui/widgets/shapes/RadialRect.h"

/// A hero's card in the grid of the HeroTabController.
class HeroPreviewCard : public Component, public IPointerDown, public IPointerUp {
public:
    Signal<const std::string&> OnHeroSelect;

    // Can be called again to reuse the card for another hero. An empty name changes nothing.
    void Build(const std::string& heroName);
    const std::string& Id() const { return id; }
    void HandleClick();
    /// Marks the card whose hero is shown above the grid.
    void SetActive(bool active) { selectedBorder->SetActive(active); }

    void OnPointerDown(PointerEvent&) override { Give(0.94f); }
    void OnPointerUp(PointerEvent&) override { Give(1); }
    void OnEnable() override;
    void OnDisable() override { whileEnabled.Dispose(); }

private:
    void Paint();
    void ShowLevel();
    void ShowParts();
    void ShowSelected();
    void Give(float scale);

    Ref<Image> background, foreground, previewImage;
    Ref<Object> selectedBorder, shield, bottomBar, progressContainer, lockedTint, notificationIcon;
    Ref<Rectangle> selectedLabel;
    Ref<Text> levelText;
    Ref<ProgressBar> magicPartsProgressBar;
    Ref<RadialRect> magicPartsProgressBarFill;
    Ref<EffectGroup> blackWhiteFilter;  // turns the picture, a child of its object, grey

    std::string id;
    // `isOpen` is a copy of the hero's state, renewed by ShowParts(). `initialized` turns true at
    // the end of the first Build() and stays so.
    bool isOpen = false, initialized = false;
    Tween sliding, giving;
    // Filled in OnEnable() and emptied in OnDisable(), so a card that is enabled again does not
    // listen twice.
    Disposables whileEnabled;

public:
    FIELDS(HeroPreviewCard, background, foreground, selectedBorder, selectedLabel, levelText, shield, previewImage,
           bottomBar, progressContainer, magicPartsProgressBar, magicPartsProgressBarFill, lockedTint, blackWhiteFilter,
           notificationIcon)
    CALLS(HandleClick)
};
