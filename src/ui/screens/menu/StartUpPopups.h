#pragma once

/// Queues the popups for the start of the game: the idle reward, the battle that the player left unfinished and, after
/// a pause, the shop's special offers.
void QueueStartUpPopups();
