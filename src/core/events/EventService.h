#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/events/Channel.h"
#include "engine/data/Type.h"

class Ability;
class ActiveAbilitiesSlot;
class Combat;
class CommonRewardModel;
class Enemy;
class Gear;
class InteractiveObstacle;
class LoadingProgressBar;
class Player;
struct AbilityEventData;
struct AbilityPickedUpEventData;
struct AttackStartEventData;
struct BulletEventData;
struct CustomHitTextEventData;
struct DieEventData;
struct EnemySpawnData;
struct HealEventData;
struct HitEventData;
struct HPDeltaEventData;
struct LevelCompleteData;
struct MissEventData;
struct PlayerDirectionEventData;
struct NextGenEnchantmentEventData;
struct SectionData;

enum class GearType;
enum class SectionResult;

enum class CamShakeType { Default, Big };
NAMES(CamShakeType, Default, Big)

/// A walking fighter's foot has touched the ground.
struct StepSoundEventData {
    const std::string& owner;  ///< the walker's name in the sound records
    Object& source;
};

/// The player has chosen one of the ability wheel's offers.
struct ChoiceAbilitySelectedData {
    std::vector<std::shared_ptr<Ability>> Variants;
    std::shared_ptr<Ability> Selected;
};

/// All events that modules of the game send each other. Each kind of event has a channel of its own:
///
///     Runtime::EventService().Battle.LevelSuccess.Subscribe(…)
class EventService {
public:
    struct Battle {
        Channel<const HitEventData&> PlayerHit, EnemyHit;
        Channel<const MissEventData&> MissPlayer, MissEnemy;
        Channel<const HPDeltaEventData&> PlayerHPDelta, EnemyHPDelta;
        Channel<const HealEventData&> HealPlayer, HealEnemy;
        Channel<const CustomHitTextEventData&> CustomHitText;
        Channel<::Player&> PlayerDie;
        Channel<::Enemy&> EnemyDie;
        Channel<const DieEventData&> GenericDiePlayer, GenericDieEnemy;
        Channel<Combat&> ResurrectPlayer;
        Channel<Combat*> PlayerTargetChanged;  ///< nullptr: no target
        Channel<::Enemy&> EnemyEnabled, EnemyDisabled;
        Channel<::Enemy&> EnemyRunStart, EnemyRunEnd, EnemyJumpStart, EnemyJumpEnd;
        Channel<::Enemy&> EnemyTeleportStart, EnemyTeleportEnd;
        Channel<const AttackStartEventData&> EnemyAttackStart;
        Channel<::Enemy&> Spawn;                      ///< an enemy that wasn't on the map joins the fight
        Channel<const EnemySpawnData&> EnemyVisible;  ///< an enemy of the map comes into play
        Channel<> LevelLoaded;                        ///< the map is built
        Channel<const LevelCompleteData&> LevelSuccess;
        Channel<const LevelCompleteData&> LevelFailed;                     ///< the battle was lost or left
        Channel<const SectionData&> BeforeSectionChanged, SectionChanged;  ///< the hero has entered the section
        Channel<const SectionData&> SectionClean;                          ///< the section's exit will open
        Channel<SectionResult, const SectionData&> SectionEnded;  ///< the hero has left it, or the level is over
        Channel<Object&> SectionGatesToggle;                      ///< an exit opens or closes
        Channel<> ReviveAd;
        Channel<> ReviveGem;                 ///< a revive for gems, or a free one
        Channel<::Enemy&> BossSectionStart;  ///< the section's first boss
        Channel<> BossSectionSuccess;        ///< no boss is left
        Channel<const StepSoundEventData&> Step;
        Channel<const AbilityEventData&> AbilityExecuted, AbilityFinished;
        /// An ability's first enchantment has been applied to a fighter; its last one has ended.
        Channel<const NextGenEnchantmentEventData&> AbilityEnchantmentApplyPlayer, AbilityEnchantmentApplyEnemy;
        Channel<const NextGenEnchantmentEventData&> AbilityEnchantmentCancelPlayer, AbilityEnchantmentCancelEnemy;
        Channel<const std::string&> ShieldCollision;  ///< the ability whose shield was hit
        Channel<const BulletEventData&> BulletEmission, BulletRoundEmission, BulletCollision;
        Channel<Object&> CoinsDrop;  ///< coins burst out of this object
        Channel<> CoinsCollect;      ///< the coins start to fly to the hero
        Channel<const AbilityPickedUpEventData&> AbilityPickedUp;
        Channel<const Gear&> GearPickedUp;
        Channel<GearType> ReceiptPickedUp;
        Channel<const ChoiceAbilitySelectedData&> ChoiceAbilitySelected;
        Channel<const std::vector<ActiveAbilitiesSlot>&> ActiveAbilityChanged;
        Channel<const CommonRewardModel&, bool> LuckySpin;  ///< the prize; whether an ad paid for the spin
        Channel<InteractiveObstacle&> InteractiveObstaclePlay, InteractiveObstacleStop;
        Channel<InteractiveObstacle&> InteractiveObstacleCharge, InteractiveObstacleDischarge;
        Channel<CamShakeType> CameraShake;
        Channel<> BeforeExitToMain;
    } Battle;

    struct Meta {
        Channel<> MainMenuLoaded;
        Channel<> AfterResourcesReward;                  ///< the popup that shows a reward has closed
        Channel<const std::string&, int> HeroLeveledUp;  ///< hero, new level
        Channel<const std::string&, int> HeroRankedUp;   ///< hero, new rank
        Channel<const std::string&, const std::string&> HeroSetAsSelected;  ///< the previous hero, or none; the new one
        Channel<const std::string&> SetHeroPreview;                         ///< the hero shown, or none
    } Meta;

    struct Game {
        Channel<const PlayerDirectionEventData&> PlayerInputDirectionChanged;
        Channel<float> LoadingProgress;              ///< 0 to 1; below 0 hides the bar
        Channel<const std::string&> LoadingFailed;   ///< the message for the player
        Channel<bool, LoadingProgressBar*> Loading;  ///< whether something is loading; the bar to show it, or nullptr
    } Game;

    Channel<> DebugClose;  ///< a command of the debug panel has run
};
