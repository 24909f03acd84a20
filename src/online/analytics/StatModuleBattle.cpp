/*
 * Turns what happens in a battle into analytics events. Each method lists its arguments under the
 * shared parameter names and passes them to ReportAll in a single call. Three helpers keep derived
 * values alike across events: the text of a result, the label of a section's variant and the gems
 * paid for revives. The attempt's number and key recur in most of the events, which lets those of
 * one attempt be joined later.
 */
#include <fmt/format.h>

#include "core/Constants.h"
#include "core/Runtime.h"
#include "core/events/SectionResult.h"
#include "engine/base/Number.h"
#include "online/analytics/SectionStatData.h"
#include "online/analytics/StatModule.h"
#include "settings/schema/GameSettings.h"

using E = Constants::Statistic::EventNames;
using P = Constants::Statistic::ParamNames;

// Used for levels, sections and mini games alike, so that a result reads the same in each of these
// events.
static std::string ResultText(SectionResult result) {
    // The order has to match the order of the enumerators, because the enum's number is the index:
    // 0 gives "win" and 2 gives "quit". The values must stay within 0 to 3, so a new enumerator
    // needs a text here as well.
    static constexpr const char* texts[] = {"win", "loose", "quit", "skip"};
    return texts[int(result)];
}

// Joins name and variant into one value, so that variants of a section can be told apart by a
// single parameter: "cave" with variant 3 becomes "cave:3". Section start, section end, death and
// stuck events share this form, and changing it in one place only would stop them from matching.
static std::string SectionVersion(const std::string& name, int variant) {
    return fmt::format("{}:{}", name, variant);
}

// Counts every revive at the price in the settings at the time of the report. With a price of 50,
// two revives give 100, and none give 0. Pass the revives paid by gems, not the total, since those
// paid by ads cost no gems.
static int GemsForRevives(int count) {
    return count * Runtime::GameSettings().data.revivePrice;
}

// The attempt key given here should be passed again to ReportLevelEnd and to the section events of
// the same attempt, as nothing in this class stores it.
void StatModule::ReportLevelStart(int levelNum, int attemptNumber, Text attemptKey, int sectionsCount, bool hardMode) {
    ReportAll(E::level_start, {{P::level_num, levelNum},
                               {P::attempt_number, attemptNumber},
                               {P::sections_count, sectionsCount},
                               {P::attempt_key, attemptKey},
                               {P::hard_mode, hardMode}});
}

// The two counts of revives go out as text, while the gems spent on them go out as a number. A
// service that receives typed values sees that difference, so changing the form of one would
// change the type of an existing parameter. The duration is sent as a whole number of seconds, so
// its fraction is lost.
void StatModule::ReportLevelEnd(int levelNum, int attemptNumber, Text attemptKey, bool x2Reward, SectionResult result,
                                int adRevivesCount, int gemRevivesCount, int sectionReached, int sectionsCount,
                                float attemptDurationSec, bool hardMode) {
    ReportAll(E::level_end, {{P::level_num, levelNum},
                             {P::attempt_number, attemptNumber},
                             {P::sections_count, sectionsCount},
                             {P::section_reached, sectionReached},
                             {P::revive_gem, std::to_string(gemRevivesCount)},
                             {P::revive_ad, std::to_string(adRevivesCount)},
                             {P::revives_spent, GemsForRevives(gemRevivesCount)},
                             {P::x2_reward, x2Reward},
                             {P::result, ResultText(result)},
                             {P::attempt_key, attemptKey},
                             {P::hard_mode, hardMode},
                             {P::level_duration, ToInt(attemptDurationSec)}});
}

// The remaining health goes out as `section_health`, the name that ReportSectionEnd uses for the
// health left at the end. The event's name tells which of the two moments is meant.
void StatModule::ReportSectionStart(int levelNum, int sectionNum, int sectionCount, int mobsCount, int attemptNumber,
                                    Text attemptKey, Text sectionName, int sectionVersion, float healthsRemaining,
                                    bool hardMode) {
    ReportAll(E::section_start, {{P::level_num, levelNum},
                                 {P::section_num, sectionNum},
                                 {P::sections_count, sectionCount},
                                 {P::mobs_count, mobsCount},
                                 {P::attempt_number, attemptNumber},
                                 {P::attempt_key, attemptKey},
                                 {P::section_version, SectionVersion(sectionName, sectionVersion)},
                                 {P::hard_mode, hardMode},
                                 {P::section_health, healthsRemaining}});
}

// The results of the fight come from `section`, while its place in the level and the attempt come
// as arguments, so the caller has to make sure that both describe the same section. The gems spent
// are worked out here from the gem revives; the total of revives is taken from `section` as it is
// and isn't checked against the gem and ad counts.
void StatModule::ReportSectionEnd(const SectionStatData& section, int sectionVersion, int levelNum, int sectionNum,
                                  int sectionsCount, SectionResult result, int attemptNumber, Text attemptKey,
                                  bool hardMode) {
    ReportAll(E::section_end, {{P::level_num, levelNum},
                               {P::section_num, sectionNum},
                               {P::sections_count, sectionsCount},
                               {P::mobs_count, section.monstersInLevelCount},
                               {P::section_duration, section.duration},
                               {P::section_health, section.healthsRemaining},
                               {P::section_kills, section.monstersKilledCount},
                               {P::section_revives, section.revivesCount},
                               {P::revive_gem, section.gemRevivesCount},
                               {P::revive_ad, section.adRevivesCount},
                               {P::revives_spent, GemsForRevives(section.gemRevivesCount)},
                               {P::result, ResultText(result)},
                               {P::attempt_number, attemptNumber},
                               {P::attempt_key, attemptKey},
                               {P::section_version, SectionVersion(section.name, sectionVersion)},
                               {P::hard_mode, hardMode},
                               {P::section_health_lost, section.sectionHealthLost},
                               {P::section_health_earned, section.sectionHealthEarned}});
}

// `deadCount` is sent as given, so the caller does the counting. The section's label is built as
// in ReportSectionStart, which lets deaths be set against the starts of the same variant.
void StatModule::ReportHeroDie(int levelNum, int sectionNum, bool isHardMode, Text sectionName, int sectionVersion,
                               int attemptNumber, Text attemptKey, int deadCount) {
    ReportAll(E::hero_die, {{P::level_num, levelNum},
                            {P::section_num, sectionNum},
                            {P::hard_mode, isHardMode},
                            {P::section_version, SectionVersion(sectionName, sectionVersion)},
                            {P::attempt_number, attemptNumber},
                            {P::attempt_key, attemptKey},
                            {P::death_count, deadCount}});
}

// Carries no attempt number or key, unlike ReportHeroDie, so the event can be placed by level,
// section, variant and mode but not joined to one attempt.
void StatModule::ReportHeroStuck(int levelNum, int sectionNum, bool isHardMode, Text sectionName, int sectionVersion) {
    ReportAll(E::hero_stuck, {{P::level_num, levelNum},
                              {P::section_num, sectionNum},
                              {P::hard_mode, isHardMode},
                              {P::section_version, SectionVersion(sectionName, sectionVersion)}});
}

// All three offered abilities are sent, even if a text is empty. Nothing checks that the chosen
// one is among them.
void StatModule::ReportAbilityChoice(Text ability1, Text ability2, Text ability3, Text abilityChoosen,
                                     int attemptNumber, Text attemptKey, int sectionNum, int levelNum, bool isHardMode,
                                     bool isMiniGame) {
    ReportAll(E::ability_choice, {{P::section_num, sectionNum},
                                  {P::level_num, levelNum},
                                  {P::ability_1, ability1},
                                  {P::ability_2, ability2},
                                  {P::ability_3, ability3},
                                  {P::ability_chosen, abilityChoosen},
                                  {P::attempt_number, attemptNumber},
                                  {P::attempt_key, attemptKey},
                                  {P::hard_mode, isHardMode},
                                  {P::mini_game, isMiniGame}});
}

// One event covers every kind of prize. Coins, gems, keys, ability and material are all sent
// whatever the type of the spin, with zeros and empty texts included, so the set of parameters
// stays the same.
void StatModule::ReportLuckySpin(int levelNum, int sectionNum, LuckySpinType type, int coinsCount, int gemsCount,
                                 int keysCount, Text abilityName, Text materialType, int materialNum, int attemptNumber,
                                 Text attemptKey, bool isHardMode) {
    ReportAll(E::lucky_spin, {{P::level_num, levelNum},
                              {P::section_num, sectionNum},
                              {P::type, NameOf(type)},
                              {P::coins, coinsCount},
                              {P::gems, gemsCount},
                              {P::keys, keysCount},
                              {P::ability, abilityName},
                              {P::material_type, materialType},
                              {P::material_num, materialNum},
                              {P::attempt_number, attemptNumber},
                              {P::attempt_key, attemptKey},
                              {P::hard_mode, isHardMode}});
}

// Carries two attempt numbers: `attempt_number` belongs to the level, and `mg_attempt_number` to
// the mini game, which is sent as text.
void StatModule::MiniGameResult(int levelNum, int attemptNumber, Text attemptKey, Text gameId, int gameAttemptNumber,
                                SectionResult gameResult, bool hardMode) {
    ReportAll(E::mini_game_action, {{P::level_num, levelNum},
                                    {P::attempt_number, attemptNumber},
                                    {P::attempt_key, attemptKey},
                                    {P::hard_mode, hardMode},
                                    {P::game_id, gameId},
                                    {P::result, ResultText(gameResult)},
                                    {P::mg_attempt_number, std::to_string(gameAttemptNumber)}});
}
