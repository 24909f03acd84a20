/*
 * Turns a short list of abilities into a strip without ends. Fill copies the items and SetPosition
 * then places each by its distance from the current position, wrapped around the strip's length.
 */
#include "ui/screens/wheel/AbilityReel.h"

#include <cmath>

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "settings/catalogue/Ability.h"
#include "ui/hud/abilities/AbilityLook.h"

void AbilityReel::Clear() {
    // Loops over a copy, since destroying an item may change the list of children.
    for (auto* item : std::vector(strip->Children())) item->Destroy();
    SetBlur(0);
}

void AbilityReel::Fill(const std::vector<std::shared_ptr<Ability>>& pool, const Template& slotItemFab) {
    constexpr std::size_t fillsTheWindow = 4;
    // Repeats the whole pool until there are at least four items: a pool of three gives six.
    while (!pool.empty() && strip->Children().size() < fillsTheWindow)
        for (auto& ability : pool) {
            auto& item = slotItemFab.Copy(strip.Get());
            if (ability->icon.empty()) continue;
            item.name = ability->id;
            PaintGround(*item.Find<Image>(), *ability);
            item.FindChild("Icon")->Find<Image>()->icon = IconOf(*ability);
        }
    SetPosition(0);
}

float AbilityReel::GetSlotItemOffset(const std::string& abilityId) const {
    auto* item = strip->FindChild(abilityId);
    // An ability that isn't on the strip gives 0, the first item.
    return item ? float(item->SiblingIndex()) : 0;
}

void AbilityReel::SetPosition(float position) {
    constexpr float pitch = 216;  // the distance from one item to the next, in canvas units
    const float length = float(strip->Children().size());
    for (auto* item : strip->Children()) {
        // Takes the shorter way round. With four items at position 3, item 0 gets remainder(-3, 4)
        // = 1 and sits one pitch above the middle.
        float above = std::remainder(float(item->SiblingIndex()) - position, length);
        Rectangle::On(*item).SetPosition({0, above * pitch});
    }
}

void AbilityReel::SetBlur(float amount) {
    constexpr float strongest = 46;  // in canvas units
    strip->Find<EffectGroup>()->blur = {0, amount * strongest};
}
