#pragma once

class Types;

/// Maps of battles and what runs on them.
void RegisterBattleLevel(Types&);
