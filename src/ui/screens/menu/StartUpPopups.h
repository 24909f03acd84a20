#pragma once

/// Queues what the player is shown when he comes back to the game: what piled up while he was away, the battle that he
/// left, and after a pause the shop's offers.
void QueueStartUpPopups();
