#pragma once

#include <glm/vec2.hpp>

#include <map>
#include <vector>

#include "engine/data/Type.h"

#define NAMED_TEXT(name) static constexpr const char* name = #name;
/// String constants whose value is their own name.
#define NAMED_TEXTS(...) DESCRIBED_EACH(NAMED_TEXT, __VA_ARGS__)

/// Names and numbers that several modules use.
struct Constants {
    struct Paths {
        static constexpr const char* BalancePath = "BalanceData";
        static constexpr const char* PlayerStateKey = "PlayerState";
    };
    struct Animations {
        static constexpr float DefaultFadeAlpha = 0.8f;
        static constexpr float DefaultFadeDuration = 0.2f;  ///< duration of a fade in seconds
    };
    struct SceneNames {
        static constexpr const char* LuckySpinPopup = "LuckySpinPopup";
        static constexpr const char* RateUS = "RateUS";
        static constexpr const char* SetLanguage = "SetLanguage";
        static constexpr const char* Main = "Main";
        static constexpr const char* StageRewards = "StageRewards";
        static constexpr const char* BattleMap = "BattleMapRuntime";
        static constexpr const char* LevelSuccess = "LevelSuccess";
        static constexpr const char* LevelFailed = "LevelFailed";
        static constexpr const char* Revive = "Revive";
        static constexpr const char* ContinueGame = "ContinueGame";
        static constexpr const char* LevelUnlockAbilities = "LevelUnlockAbilities";
        static constexpr const char* HeroRunEvent = "HeroRunEvent";
        static constexpr const char* Idle = "Idle";
        static constexpr const char* MinigamesResult = "MinigamesResult";
    };

    /// Names of the events, parameters and values that analytics reports use.
    struct Statistic {
        static constexpr const char* DungeonEventName = "lfte";
        static constexpr const char* DungeonEventType = "dungeon";
        struct EventNames {
            NAMED_TEXTS(idle_reward, hero_stuck, hero_die, section_start, section_end, level_start, level_end,
                        loading_time, event_level_start, event_level_end, currency_earned, currency_spent,
                        chest_claimed, settings_change, store_open, store_popup_open, hero_upgrade, purchase_start,
                        purchase_ad, purchase_complete, ad_view, purchase_fail, tutorial_action, rate_us, user_touch,
                        daily_claimed, stage_reward, achievement_reward, ability_choice, lucky_spin, item_get,
                        item_upgrade, item_merge, item_end, item_equipped, item_unequipped, material_earned,
                        material_spend, mini_game_action)
        };
        struct ParamNames {
            NAMED_TEXTS(ability_1, ability_2, ability_3, ability_chosen, group, achievement, setting, state, menu,
                        action, payer, ab_test, events_active, gems_price, keys_price, event_chest_timer, level, energy,
                        day, coins, gems, item_id, keys, ability, hero_tokens, chest, item, material_type, material_num,
                        material_number, material, heroes, heroes_tokens, heroes_stars, hero_levels, session_uid, hero,
                        event_type, content, duration, time_from_start, score_target, score_current, status, event_name,
                        section_num)
            NAMED_TEXTS(level_num, fps, fps_mean, attempt_key, death_count, section_version, attempt_number,
                        attempt_duration, attempt_health, attempt_kills, mobs_count, section_duration, section_health,
                        section_health_lost, section_health_earned, section_kills, section_revives, sections_revives,
                        revive_gem, revive_ad, result, origin, source, reason, id, hero_level, hero_stars, target,
                        sections_count, section_reached, revives_spent, revives_type, x2_reward, revive, product_type,
                        local_currency, local_price, usd_default_price, trigger, fail_reason, tutor_id, step_id,
                        currency, price, product_id, quantity, count, rated, type, max_level, rarity, effects_num,
                        token, items_total, items_equipped_num, attack, health, from_mislead, hard_mode, level_duration,
                        stage, game_id, mg_attempt_number, mini_game)
        };
        struct GameEventNames {
            static constexpr const char* dungeon = "dungeon0";
        };
        struct LoadingStages {
            NAMED_TEXTS(loading_scene, resources, auth, read_ab, read_user_state, read_settings, loading_main_scene,
                        loading_battle_scene)
        };
    };

    struct MetaBoostsNames {
        static constexpr const char* x2_loot = "DoubleWinLoot";
        static constexpr const char* unlim_energy = "UnlimitedEnergy";
        static constexpr const char* unlim_keys = "UnlimitedKeys";
    };
    struct TriggerNames {
        static constexpr const char* shopGift = "shopGift";
    };
    struct Timeouts {
        /// Without a network, the start of the game waits this many seconds for the sign-in. Then the game starts, and
        /// the sign-in goes on in the background.
        static constexpr float stateSyncTimeout = 4;
    };

    /// Physics layers of a battle's walls and water. The functions whose names end in LM return layer masks.
    static std::vector<int> IN_LAYER_WALL_BORDERS();
    static unsigned IN_LAYER_WALL_BORDERS_LM();
    static unsigned IN_LAYER_WALL_LM();
    static std::vector<int> IN_LAYER_WATTER_BORDERS();
    static unsigned IN_LAYER_WALLS_LM();
    static std::vector<int> IN_LAYER_OBSTACLES();

    /// The cell (column, row) of a water tile in the sheet of water pictures, by which of its neighbours are water too:
    /// the sum of 1 for above left, 2 above, 4 above right, 8 right, 16 below right, 32 below, 64 below left, 128 left.
    /// A corner only counts when both neighbours beside it are water.
    static const std::map<int, glm::ivec2> waterSpriteMapping;
};
