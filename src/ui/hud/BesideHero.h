#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/draw/Rect.h"

class ArenaView;

/// The width and height on the screen of the hero together with his health bar and its number, in units of the arena.
constexpr glm::vec2 heroWithBar{1.7f, 3.9f};

/// Where the living hero and his health bar are on the screen, in pixels.
std::optional<Rect> RoomOfHero(const ArenaView&);

/// The opacity for another fighter's health bar or damage number, whose rectangle on the screen is `shown`. It is low
/// if that would cover the hero, so that the player can see the hero in a crowd.
float BesideHero(const ArenaView&, const Rect& shown);
