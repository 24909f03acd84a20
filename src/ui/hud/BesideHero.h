#pragma once

struct Rect;
class ArenaView;

/// The opacity of another fighter's health bar or number that covers the rectangle `shown`, in pixels. It is low where
/// the hero would be covered, so that the player can see the hero in a crowd.
float BesideHero(const ArenaView&, const Rect& shown);
