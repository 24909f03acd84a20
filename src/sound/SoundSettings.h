#pragma once

/// Music and effects are as loud as the player has them.
struct SoundSettings {
    static void Apply();
};
