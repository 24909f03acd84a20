#pragma once

class Types;

/// Fighters and what belongs to them.
void RegisterBattleActors(Types&);
/// Called by it.
void RegisterEnemies(Types&);
