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

/// The product of the two numbers that menus show for a hero. They aren't rounded here, since an upgrade of gear may
/// change the attack by less than 1.
static double Strength(const PlayerSettingsSync& hero, const EquipData::Gears& worn) {
    return double(hero.Health() + float(hero.GetAddStatsValue(worn).hp)) *
           hero.GetDetailStats(false, worn).attackRating;
}

/// Another hero of the player's who would be clearly stronger than `hero` if he got all levels that the coins pay for.
/// Returned at the level that he would reach.
static std::optional<PlayerSettingsSync> OtherHeroToLevelUp(const PlayerSettingsSync& hero, double coins) {
    constexpr double clearly = 1.2;
    auto worn = Runtime::EquipData().EquippedGear();
    double most = Strength(hero, worn) * clearly;
    std::optional<PlayerSettingsSync> best;
    for (auto& name : Runtime::GameSettings().allowedCharacters()) {
        if (name == hero.Name() || !Runtime::PlayerSettings().IsCharacterOpened(name)) continue;
        auto other = PlayerSettings::GetCharacterRuntimeSettings(name);
        const int now = other.Level();
        for (double left = coins; other.Level() < other.MaxLevel() && left >= other.ExpToNextLevel();) {
            left -= other.ExpToNextLevel();
            other.SetLevel(other.Level() + 1);
        }
        if (double strength = Strength(other, worn); other.Level() > now && strength > most)
            best.emplace(other), most = strength;
    }
    return best;
}

/// The gear after all upgrades that so many coins and the player's receipts pay for.
static std::shared_ptr<EquipGear> Upgraded(const EquipGear& gear, double coins) {
    auto upgraded = std::make_shared<EquipGear>(gear);
    float receipts = Runtime::ResourceSettings().Receipts(gear.gear->type).Value();
    while (upgraded->CanUpgradeFor(coins) && receipts >= float(upgraded->SpecialAmountToNextLevel())) {
        coins -= upgraded->SoftAmountToNextLevel();
        receipts -= float(upgraded->SpecialAmountToNextLevel());
        ++upgraded->properties.level;
    }
    return upgraded;
}

/// The piece of worn gear that makes the hero strongest if all coins are spent on it; nullptr if they upgrade none. Its
/// next level alone wouldn't tell: that of a weak piece often helps as much, but soon there are no receipts for more.
static std::shared_ptr<EquipGear> GearToUpgrade(const PlayerSettingsSync& hero, double coins) {
    std::shared_ptr<EquipGear> best;
    double most = 0;
    auto worn = Runtime::EquipData().EquippedGear();
    for (auto& gear : worn) {
        if (!gear->CanUpgradeFor(coins)) continue;
        auto now = std::exchange(gear, Upgraded(*gear, coins));
        double strength = Strength(hero, worn);
        gear = now;
        if (strength > most) best = now, most = strength;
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
        if (NewFriend::IsWanted(locked) && NewFriend::CanJoin(locked, TokensWon(data, locked)) && coins >= price)
            return NextGrowth{NewFriend::Announcement(locked), MenuTab::Heroes, locked};
    }

    double tokens = double(owned.MagicParts(hero.Name()).Value()) + TokensWon(data, hero.Name());
    bool hasRank = hero.Rating() < hero.MaxRating(), hasLevel = hero.Level() < hero.MaxLevel();
    double tokensLacking = hasRank ? hero.MagicPartsToNextRating() - tokens : 0;
    if (hasRank && tokensLacking <= 0 && coins >= hero.ExpToNextRating())
        return NextGrowth{say("levelend.growth.rank", name), MenuTab::Heroes, hero.Name()};
    if (hasLevel && coins >= hero.ExpToNextLevel())
        return NextGrowth{say("levelend.growth.level", name, hero.Level() + 1), MenuTab::Heroes};
    if (auto other = OtherHeroToLevelUp(hero, coins)) {
        auto text = say("levelend.growth.level", HeroLocalizeFormatter::GetHeroName(other->Name()), other->Level());
        return NextGrowth{text, MenuTab::Heroes, other->Name()};
    }
    if (auto gear = GearToUpgrade(hero, coins)) {
        auto text = say("levelend.growth.gear", Engine::Terms().FindOrSame(gear->gear->nameKey));
        return NextGrowth{text, MenuTab::Gear, {}, gear->properties.gearSlotName};
    }
    if (hasLevel) return NextGrowth{say("levelend.growth.coins", name, hero.ExpToNextLevel() - coins), MenuTab::Heroes};
    if (tokensLacking > 0) return NextGrowth{say("levelend.growth.tokens", name, tokensLacking), MenuTab::Heroes};
    if (hasRank) return NextGrowth{say("levelend.growth.coins", name, hero.ExpToNextRating() - coins), MenuTab::Heroes};
    return {};
}
