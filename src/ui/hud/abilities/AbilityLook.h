#pragma once

#include <memory>

class Ability;
class Icon;
class Image;

/// The ability's `icon`, or else its `iconDrop`; nullptr if it has neither.
std::shared_ptr<Icon> IconOf(const Ability&);
/// Colours the card by the ability's family: fire, ice, poison, shots, the hero's body, or what surrounds the hero.
void PaintGround(Image& card, const Ability&);
