#pragma once

#include "engine/world/Object.h"

// These components only say what an object of a battle scene is, to whoever reads the scene. The game ignores them.

/// Scenery that never moves.
class MapItemStatic : public Component {
public:
    FIELDS(MapItemStatic)
};

class Floor : public Component {
public:
    FIELDS(Floor)
};

class Wall : public Component {
public:
    FIELDS(Wall)
};

class SectionWallCollider : public Component {
public:
    FIELDS(SectionWallCollider)
};

class SectionChangeZone : public Component {
public:
    FIELDS(SectionChangeZone)
};

class LockCameraX : public Component {
public:
    float m_XPosition = 0;
    FIELDS(LockCameraX, m_XPosition)
};

/// The lessons of the first battle.
class BattleTutorialController : public Component {
public:
    FIELDS(BattleTutorialController)
};

/// A section whose boss consists of several parts.
class SuperBossSection : public Component {
public:
    void Check() {}
    FIELDS(SuperBossSection)
};
