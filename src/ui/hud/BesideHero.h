#pragma once

struct Rect;
class ArenaView;

/// The opacity for another fighter's bar or number that covers `shown`, in pixels: it is faint where it would cover the
/// hero, so that he can always be seen in a crowd.
float BesideHero(const ArenaView&, const Rect& shown);
