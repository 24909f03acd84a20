/*
 * Shows a quality as a plate colour and a translated name, both redrawn together when the quality
 * changes.
 */
#pragma once

#include "engine/base/Letters.h"
#include "state/heroes/CharacterQualityColor.h"
#include "ui/widgets/labels/SkewedLabel.h"
#include "ui/widgets/texts/LabelText.h"

/// The name of a hero's quality, on a plate of its colour.
class RarityLabel : public Component {
public:
    CharacterQuality Quality() const { return quality; }
    void SetQuality(CharacterQuality next) {
        if (std::exchange(quality, next) != next) Redraw();
    }

    // SetQuality skips an unchanged value, so without this first drawing a label left at its
    // default would never be filled in.
    void OnStart() override { Redraw(); }

private:
    void Redraw() {
        label->SetColor(CharacterQualityColor::GetColor(quality));
        // The term's key is built from the enum's name: Normal gives "hero.rarity.normal".
        labelText->SetTerm("hero.rarity." + LowerCase(NameOf(quality)));
    }

    Ref<LabelText> labelText;
    Ref<SkewedLabel> label;
    CharacterQuality quality = CharacterQuality::Normal;

public:
    FIELDS(RarityLabel, labelText, label, quality)
};
