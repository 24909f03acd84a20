#pragma once

/// Adds the commands of the game to scripts: those below, and `timeserver off` and `timeserver on`.
void AddGameCommands();

/// `meet Yeti` goes from the menu to a battle against that enemy alone. The hero doesn't shoot before the first
/// `fight`.
///
/// `fight 30` lets a simulated player fight for so many seconds, or until the battle is over. It dodges shots and
/// enemies, stands still to shoot, fetches drops, uses skills that are ready, takes a random offer of the ability
/// wheel, and goes to the exit of a cleared section. It spins the lucky spin when that is free, and declines the spin
/// for an ad.
///
/// `fight 30 until wheel` stops at the ability wheel, `until spin` at the lucky spin, and `until popup` at both. `fight
/// 30 without dodging` doesn't dodge; `fight 30 with ads` also takes the spin for an ad.
///
/// `give Pierce` gives the hero an ability, as if it had been picked up. `give Wheel` lets him choose one.
void AddFightCommands();

/// `follow` obeys the tutorials: it taps what they point at and closes the popups in between, until no tutorial runs or
/// a battle begins. `follow 2` stops at the third thing to tap, while its message is shown.
void AddFollowCommand();

/// `monkey 60` tests the game at random for so many seconds: it taps, drags, presses keys, fights, leaves the game and
/// returns, changes the clock and restarts the game. It prefers what was tapped least. Now and then, and at the end, it
/// must find the way back to the menu. The option `--seed` makes a run repeatable. The script fails at the first error
/// that Watch.h describes, and its message lists the last actions.
void AddMonkeyCommand();
