#pragma once

struct Rect;
class ArenaView;

/// How opaque a bar or a number of somebody else may be there, in pixels: before the hero it is faint, so that he is
/// never lost in a crowd.
float BesideHero(const ArenaView&, const Rect& shown);
