#pragma once

#include <memory>

class Ability;
class Icon;
class Image;

/// Its `icon`, or else the one that it has on the floor; nullptr when it has neither.
std::shared_ptr<Icon> IconOf(const Ability&);
/// Each family has a ground of its own colour: fire, ice, poison, shots, the hero's body, what is around him.
void PaintGround(Image& card, const Ability&);
