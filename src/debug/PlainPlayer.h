#pragma once

/// Teaches scripts to fight: `fight 30` puts a plain player at the stick for so many seconds. He steps aside from shots
/// and teeth, stands still to shoot, and goes to the exit once everybody is dead. He stops when the battle is over.
void TeachScriptsToFight();
