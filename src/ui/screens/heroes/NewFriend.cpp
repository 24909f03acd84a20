/*
 * Finds locked heroes for whom the player has gathered enough tokens, and picks the one to
 * announce. CanJoin() looks only at the lock and the tokens, and Next() narrows that down with
 * IsWanted() and the upgrade check.
 */
#include "ui/screens/heroes/NewFriend.h"

#include "core/Runtime.h"
#include "core/variables/FloatVariable.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"

// With 18 tokens owned, 4 to come and 20 needed, 22 >= 20 lets a locked hero join; an unlocked one
// never can.
bool NewFriend::CanJoin(const std::string& hero, int tokensToCome) {
    auto& progression = Runtime::PlayerSettings().GetCharacterProgression(hero);
    double tokens = double(progression.MagicParts().Value()) + tokensToCome;
    return !progression.isOpen() && tokens >= progression.PartsToNextRating();
}

bool NewFriend::IsWanted(const std::string& hero) {
    return PlayerSettings::GetQuality(hero) >= PlayerSettings::GetQuality(Runtime::PlayerSettings().Character());
}

std::string NewFriend::Next() {
    std::string next;
    for (auto& hero : Runtime::GameSettings().allowedCharacters()) {
        if (!CanJoin(hero) || !IsWanted(hero)) continue;
        // An affordable hero wins at once, even over an earlier one kept in `next`, which is only
        // the fallback.
        if (Runtime::PlayerSettings().CanUpgrade(hero)) return hero;
        if (next.empty()) next = hero;
    }
    return next;
}

std::string NewFriend::Announcement(const std::string& hero) {
    return FillIn(Engine::Terms().Find("heroes.can_join"), {HeroLocalizeFormatter::GetHeroName(hero)});
}
