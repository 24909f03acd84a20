#include "ui/screens/levelend/NextGrowth.h"

#include "battle/level/result/LevelCompleteData.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "meta/rewards/RewardItems.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/heroes/ShownStats.h"
#include "ui/screens/heroes/NewFriend.h"
#include "ui/screens/heroes/StrongerHero.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/menu/MainSceneController.h"

static int TokensWon(const LevelCompleteData& data, const std::string& hero) {
    int count = 0;
    for (auto& drop : data.pickedDrop.parts)
        if (auto* parts = dynamic_cast<PartRewardData*>(drop.rewardData.get()); parts && parts->HeroName == hero)
            count += parts->Value;
    return count;
}

/// The piece of worn gear whose next level makes the hero strongest; nullptr if so many coins upgrade none.
static std::shared_ptr<EquipGear> GearToUpgrade(const PlayerSettingsSync& hero, double coins) {
    std::shared_ptr<EquipGear> best;
    double most = 0;
    auto worn = Runtime::EquipData().EquippedGear();
    for (auto& gear : worn) {
        if (!gear->CanUpgradeFor(coins)) continue;
        auto now = std::exchange(gear, std::make_shared<EquipGear>(*gear));
        ++gear->properties.level;
        auto shown = ShownStats::Of(hero, worn);
        gear = now;
        if (double strength = double(shown.health) * shown.attack; strength > most) best = now, most = strength;
    }
    return best;
}

std::optional<NextGrowth> FindNextGrowth(const LevelCompleteData& data) {
    auto say = [](std::string_view term, const std::string& name, double number = 0) {
        return FillIn(Engine::Terms().Find(term), {name, std::to_string(ToInt(number))});
    };
    auto& owned = Runtime::ResourceSettings();
    auto hero = PlayerSettings::GetCharacterRuntimeSettings(Runtime::PlayerSettings().Character());
    auto name = HeroLocalizeFormatter::GetHeroName(hero.Name());
    if (auto stronger = StrongerHeroThan(hero.Name()); !stronger.empty())
        return NextGrowth{WordsAboutStronger(stronger), MenuTab::Heroes, stronger};
    // As double, since the sum with what a save contains may be greater than any int.
    double coins = double(owned.coins->Value()) + data.coins;
    for (auto& locked : Runtime::GameSettings().allowedCharacters()) {
        int price = Runtime::PlayerSettings().GetCharacterProgression(locked).ExpToNextRating();
        if (NewFriend::CanJoin(locked, TokensWon(data, locked)) && coins >= price)
            return NextGrowth{NewFriend::Announcement(locked), MenuTab::Heroes, locked};
    }

    double tokens = double(owned.MagicParts(hero.Name()).Value()) + TokensWon(data, hero.Name());
    bool hasRank = hero.Rating() < hero.MaxRating(), hasLevel = hero.Level() < hero.MaxLevel();
    double tokensLacking = hasRank ? hero.MagicPartsToNextRating() - tokens : 0;
    if (hasRank && tokensLacking <= 0 && coins >= hero.ExpToNextRating())
        return NextGrowth{say("levelend.growth.rank", name), MenuTab::Heroes, hero.Name()};
    if (hasLevel && coins >= hero.ExpToNextLevel())
        return NextGrowth{say("levelend.growth.level", name, hero.Level() + 1), MenuTab::Heroes};
    if (auto gear = GearToUpgrade(hero, coins)) {
        auto text = say("levelend.growth.gear", Engine::Terms().FindOrSame(gear->gear->nameKey));
        return NextGrowth{text, MenuTab::Gear, {}, gear->properties.gearSlotName};
    }
    if (hasLevel) return NextGrowth{say("levelend.growth.coins", name, hero.ExpToNextLevel() - coins), MenuTab::Heroes};
    if (tokensLacking > 0) return NextGrowth{say("levelend.growth.tokens", name, tokensLacking), MenuTab::Heroes};
    if (hasRank) return NextGrowth{say("levelend.growth.coins", name, hero.ExpToNextRating() - coins), MenuTab::Heroes};
    return {};
}
