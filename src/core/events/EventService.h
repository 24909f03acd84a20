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

/// A foot has touched the ground.
struct StepSoundEventData {
    const std::string& owner;  ///< who walks, as his sounds are called
    Object& source;
};

/// The player has taken one of the wheel's offers.
struct ChoiceAbilitySelectedData {
    std::vector<std::shared_ptr<Ability>> Variants;
    std::shared_ptr<Ability> Selected;
};

/// All that the rooms of the game tell each other. Each kind of event has a channel of its own:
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
        Channel<Combat*> PlayerTargetChanged;  ///< nullptr: he has none
        Channel<::Enemy&> EnemyEnabled, EnemyDisabled;
        Channel<::Enemy&> EnemyRunStart, EnemyRunEnd, EnemyJumpStart, EnemyJumpEnd;
        Channel<::Enemy&> EnemyTeleportStart, EnemyTeleportEnd;
        Channel<const AttackStartEventData&> EnemyAttackStart;
        Channel<::Enemy&> Spawn;                      ///< one that wasn't on the map joins the fight
        Channel<const EnemySpawnData&> EnemyVisible;  ///< one of the map comes into play
        Channel<> LevelLoaded;                        ///< the map stands
        Channel<const LevelCompleteData&> LevelSuccess;
        Channel<const LevelCompleteData&> LevelFailed;                     ///< lost or left
        Channel<const SectionData&> BeforeSectionChanged, SectionChanged;  ///< the hero has entered it
        Channel<const SectionData&> SectionClean;                          ///< its exit will open
        Channel<SectionResult, const SectionData&> SectionEnded;           ///< he has left it, or the level is over
        Channel<Object&> SectionGatesToggle;                               ///< an exit opens, or falls shut
        Channel<> ReviveAd;
        Channel<> ReviveGem;                 ///< also the free one
        Channel<::Enemy&> BossSectionStart;  ///< the first boss of it
        Channel<> BossSectionSuccess;        ///< none is left
        Channel<const StepSoundEventData&> Step;
        Channel<const AbilityEventData&> AbilityExecuted, AbilityFinished;
        /// The first enchantment of an ability came upon a fighter; the last one of it has gone.
        Channel<const NextGenEnchantmentEventData&> AbilityEnchantmentApplyPlayer, AbilityEnchantmentApplyEnemy;
        Channel<const NextGenEnchantmentEventData&> AbilityEnchantmentCancelPlayer, AbilityEnchantmentCancelEnemy;
        Channel<const std::string&> ShieldCollision;  ///< the ability whose shield was hit
        Channel<const BulletEventData&> BulletEmission, BulletRoundEmission, BulletCollision;
        Channel<Object&> CoinsDrop;  ///< a burst of coins begins there
        Channel<> CoinsCollect;      ///< they set out for the hero
        Channel<const AbilityPickedUpEventData&> AbilityPickedUp;
        Channel<const Gear&> GearPickedUp;
        Channel<GearType> ReceiptPickedUp;
        Channel<const ChoiceAbilitySelectedData&> ChoiceAbilitySelected;
        Channel<const std::vector<ActiveAbilitiesSlot>&> ActiveAbilityChanged;
        Channel<const CommonRewardModel&, bool> LuckySpin;  ///< the prize; whether an ad paid for the try
        Channel<InteractiveObstacle&> InteractiveObstaclePlay, InteractiveObstacleStop;
        Channel<InteractiveObstacle&> InteractiveObstacleCharge, InteractiveObstacleDischarge;
        Channel<CamShakeType> CameraShake;
        Channel<> BeforeExitToMain;
    } Battle;

    struct Meta {
        Channel<> MainMenuLoaded;
        Channel<> AfterResourcesReward;                  ///< the popup that showed a reward has closed
        Channel<const std::string&, int> HeroLeveledUp;  ///< hero, new level
        Channel<const std::string&, int> HeroRankedUp;   ///< hero, new rank
        Channel<const std::string&, const std::string&> HeroSetAsSelected;  ///< the one before, or none; the new one
        Channel<const std::string&> SetHeroPreview;                         ///< the hero shown, or none
    } Meta;

    struct Game {
        Channel<const PlayerDirectionEventData&> PlayerInputDirectionChanged;
        Channel<float> LoadingProgress;              ///< 0 to 1; below 0 hides the bar
        Channel<const std::string&> LoadingFailed;   ///< what the player reads before he is back in the menu
        Channel<bool, LoadingProgressBar*> Loading;  ///< whether it goes on; the bar to show it, or the overlay's own
    } Game;

    Channel<> DebugClose;  ///< a command of the debug panel has run
};
