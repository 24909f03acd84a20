#pragma once

/// Adds the script commands `meet`, `fight` and `give`.
///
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
