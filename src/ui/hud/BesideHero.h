#pragma once

#include <optional>

#include "engine/draw/Rect.h"

class ArenaView;

/// Where the living hero and his health bar are on the screen, in pixels.
std::optional<Rect> RoomOfHero(const ArenaView&);

/// The opacity for another fighter's health bar or damage number, whose rectangle on the screen is `shown`. It is low
/// if that would cover the hero, so that the player can see the hero in a crowd.
float BesideHero(const ArenaView&, const Rect& shown);
