#pragma once

#include <memory>
#include <string>
#include <vector>

#include "settings/schema/Character.h"

class CharacterProgression;
class PlayerSettingsSync;
class PreviewAttributes;

/// The player's heroes, and which one is selected.
class PlayerSettings {
public:
    PlayerSettings();
    ~PlayerSettings();

    const std::string& Character() const;  ///< the selected hero
    void SetCharacter(const std::string& name);
    std::string PreviewedCharacter() const;  ///< the hero shown in the menu; empty: none
    void SetPreviewedCharacter(const std::string& name);

    CharacterProgression& GetCharacterProgression(const std::string& name) const;
    bool CanUpgrade(const std::string& name) const;  ///< whether the next rank can be bought
    int GetCharacterLevel(const std::string& name) const;
    // These functions change level or rank for free. The first two return the new value.
    int CharacterLevelUp(const std::string& name);
    int CharacterRatingUP(const std::string& name);
    void SetCharacterLevel(const std::string& name, int level);

    /// The hero's row of the balance; an empty one when the balance lacks the hero.
    static const ::Character& GetCharacterSettings(const std::string& name);
    /// The hero's stats at the saved level and rank.
    static PlayerSettingsSync GetCharacterRuntimeSettings(const std::string& name);
    /// How menus show the hero, or nullptr.
    static const PreviewAttributes* GetCharacterAttributes(const std::string& name);
    static CharacterQuality GetQuality(const std::string& name);

    // Whether the player has looked at the hero; whether the player has unlocked the hero.
    static bool IsCharacterUsed(const std::string& name);
    bool IsCharacterOpened(const std::string& name) const;

    /// Updates the heroes after the saved state was replaced.
    void Reload();

private:
    std::vector<std::unique_ptr<CharacterProgression>> progression;
};
