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
struct ResurrectEventData;
struct SectionData;

enum class GearType;
enum class SectionResult;

enum class CamShakeType { Default, Big };
NAMES(CamShakeType, Default, Big)

/// A walking fighter's foot has touched the ground.
struct StepSoundEventData {
    const std::string& owner;  ///< the enemy's name in the sound records; empty for the hero
    Object& source;
};

/// The player has chosen one of the abilities that the wheel offered.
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
        Channel<const ResurrectEventData&> ResurrectPlayer;
        Channel<Combat*> PlayerTargetChanged;  ///< nullptr if the hero has no target now
        Channel<::Enemy&> EnemyEnabled, EnemyDisabled;
        Channel<::Enemy&> EnemyRunStart, EnemyRunEnd, EnemyJumpStart, EnemyJumpEnd;
        Channel<::Enemy&> EnemyTeleportStart, EnemyTeleportEnd;
        Channel<const AttackStartEventData&> EnemyAttackStart;
        Channel<::Enemy&> Spawn;                      ///< a new enemy, which the map didn't contain, joins the fight
        Channel<const EnemySpawnData&> EnemyVisible;  ///< an enemy that the map contains joins the fight
        Channel<> LevelLoaded;                        ///< the map of the battle is complete
        Channel<const LevelCompleteData&> LevelSuccess;
        Channel<const LevelCompleteData&> LevelFailed;  ///< the player has lost or left the battle
        /// Both are published when the hero has entered this section, `BeforeSectionChanged` first.
        Channel<const SectionData&> BeforeSectionChanged, SectionChanged;
        Channel<const SectionData&> SectionClean;                 ///< all enemies are dead; the exit will open
        Channel<SectionResult, const SectionData&> SectionEnded;  ///< the hero left the section, or the level ended
        Channel<Object&> SectionGatesToggle;                      ///< these stakes of an exit go down or up
        Channel<> ReviveAd;
        Channel<> ReviveGem;                 ///< the hero is revived for gems or for free
        Channel<::Enemy&> BossSectionStart;  ///< a section with bosses begins; this is the first boss
        Channel<> BossSectionSuccess;        ///< all bosses of the section are dead
        Channel<const StepSoundEventData&> Step;
        Channel<const AbilityEventData&> AbilityExecuted, AbilityFinished;
        /// Published when an ability's first enchantment is applied to a fighter, and when its last enchantment ends.
        Channel<const NextGenEnchantmentEventData&> AbilityEnchantmentApplyPlayer, AbilityEnchantmentApplyEnemy;
        Channel<const NextGenEnchantmentEventData&> AbilityEnchantmentCancelPlayer, AbilityEnchantmentCancelEnemy;
        Channel<const std::string&> ShieldCollision;  ///< the name of the ability whose shield was hit
        Channel<const BulletEventData&> BulletEmission, BulletRoundEmission, BulletCollision;
        Channel<Object&> CoinsDrop;  ///< coins fly out of this object
        Channel<> CoinsCollect;      ///< the dropped coins start to fly to the hero
        Channel<const AbilityPickedUpEventData&> AbilityPickedUp;
        Channel<const Gear&> GearPickedUp;
        Channel<GearType> ReceiptPickedUp;
        Channel<const ChoiceAbilitySelectedData&> ChoiceAbilitySelected;
        Channel<const std::vector<ActiveAbilitiesSlot>&> ActiveAbilityChanged;
        Channel<const CommonRewardModel&, bool> LuckySpin;  ///< the prize; whether the spin was paid with an ad
        Channel<InteractiveObstacle&> InteractiveObstaclePlay, InteractiveObstacleStop;
        Channel<InteractiveObstacle&> InteractiveObstacleCharge, InteractiveObstacleDischarge;
        Channel<CamShakeType> CameraShake;
        Channel<> BeforeExitToMain;
    } Battle;

    struct Meta {
        Channel<> MainMenuLoaded;
        Channel<> AfterResourcesReward;                  ///< the popup that shows a reward has closed
        Channel<const std::string&, int> HeroLeveledUp;  ///< name of the hero, new level
        Channel<const std::string&, int> HeroRankedUp;   ///< name of the hero, new rank
        Channel<const std::string&, const std::string&> HeroSetAsSelected;  ///< the previous hero, or ""; the new one
        Channel<const std::string&> SetHeroPreview;                         ///< the name of the shown hero, or ""
    } Meta;

    struct Game {
        Channel<const PlayerDirectionEventData&> PlayerInputDirectionChanged;
        Channel<float> LoadingProgress;              ///< 0 to 1; a negative value hides the progress bar
        Channel<const std::string&> LoadingFailed;   ///< the message for the player, or its term
        Channel<bool, LoadingProgressBar*> Loading;  ///< whether something is loading; the bar for it, or nullptr
    } Game;

    Channel<> DebugClose;  ///< a command of the debug panel has run, so the panel closes
};
