#pragma once

#include <memory>
#include <string>
#include <vector>

#include "settings/schema/Character.h"

class CharacterProgression;
class PlayerSettingsSync;
class PreviewAttributes;

/// The player's heroes, and which of them plays. Making it announces every hero once.
class PlayerSettings {
public:
    PlayerSettings();
    ~PlayerSettings();

    const std::string& Character() const;  ///< the selected one
    void SetCharacter(const std::string& name);
    std::string PreviewedCharacter() const;  ///< empty: none
    void SetPreviewedCharacter(const std::string& name);

    CharacterProgression& GetCharacterProgression(const std::string& name) const;
    bool CanUpgrade(const std::string& name) const;  ///< to the next rank
    int GetCharacterLevel(const std::string& name) const;
    // For nothing; each of the first two returns what the hero has then
    int CharacterLevelUp(const std::string& name);
    int CharacterRatingUP(const std::string& name);
    void SetCharacterLevel(const std::string& name, int level);

    /// The hero's row of the balance; an empty one for a hero that it doesn't have.
    static const ::Character& GetCharacterSettings(const std::string& name);
    /// His figures at the level and rank that are saved.
    static PlayerSettingsSync GetCharacterRuntimeSettings(const std::string& name);
    /// How he is shown, or nullptr.
    static const PreviewAttributes* GetCharacterAttributes(const std::string& name);
    static CharacterQuality GetQuality(const std::string& name);

    // Heroes the player may not have looked at yet
    static bool IsCharacterUsed(const std::string& name);
    bool IsCharacterOpened(const std::string& name) const;

    /// The saved state has changed below them.
    void Reload();

private:
    std::vector<std::unique_ptr<CharacterProgression>> progression;
};
