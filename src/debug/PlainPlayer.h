#pragma once

/// Teaches scripts to fight: `fight 30` puts a plain player at the stick for so many seconds. He steps aside from shots
/// and teeth, stands still to shoot, and goes to the exit once everybody is dead. He stops when the battle is over.
/// He fetches drops, presses a skill that is ready and takes any of a wheel's offers; `fight 30 until wheel` leaves
/// that to the script. He spins the free wheel of luck and declines its ad; `fight 30 until spin` leaves that, too, and
/// `until popup` both. `fight 30 without dodging` stands in every shot's way, `fight 30 with ads` spins
/// the second wheel of luck too. `give Pierce` hands the hero an ability
/// as if he had picked it up.
void TeachScriptsToFight();
