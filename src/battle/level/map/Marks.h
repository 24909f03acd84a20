#pragma once

#include "engine/world/Object.h"

// Components that only name what an object of a battle scene is, for whoever edits the scene. They have no effect.

class MapItemStatic : public Component {  ///< scenery that never moves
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

class BattleTutorialController : public Component {  ///< the lessons of the first battle
public:
    FIELDS(BattleTutorialController)
};

class SuperBossSection : public Component {  ///< a section whose boss consists of several parts
public:
    void Check() {}
    FIELDS(SuperBossSection)
};
