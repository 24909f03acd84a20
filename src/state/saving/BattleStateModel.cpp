/*
 * Works directly on the battle record inside the player's state, so a change here reaches the disk
 * only when that state is saved. BeginLevel() drops a save that doesn't fit, and Save() replaces
 * the record as the hero advances. The notes of paid drops live in the same record, but
 * ResetSave() leaves them there: without a valid save, the next BeginLevel() clears them.
 */
#include "state/saving/BattleStateModel.h"

#include "core/Runtime.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"

static BattleStateData& SavedBattle() {
    return Runtime::PlayerState().gameData.battleStateData;
}

bool BattleStateModel::HasSave() const {
    return SavedBattle().hasSave && SavedBattle().sectionIndex >= 0 && SavedBattle().hpCount > 0;
}
bool BattleStateModel::CanLoadSave() const {
    return HasSave() && ABProviderModule::GetBattleStateSaveEnabled();
}

bool BattleStateModel::CanSaveAtTheSection(int sectionIndex) const {
    return sectionIndex != 0 && (!HasSave() || sectionIndex - 1 >= SavedBattle().sectionIndex) &&
           Runtime::PlayerState().onboardingData.isOnboardingPassed && ABProviderModule::GetBattleStateSaveEnabled();
}

void BattleStateModel::Save(const BattleStateData& battle) {
    // This is a copy, because the assignment below overwrites the list too. A save at section 3
    // drops the notes of sections up to 3, and keeps those of section 4 and later.
    auto paid = PaidDrops();
    std::erase_if(paid, [&](auto& drop) { return drop.section <= battle.sectionIndex; });
    SavedBattle() = battle;
    SavedBattle().paidDrops = std::move(paid);
    SavedBattle().hasSave = true;
}

void BattleStateModel::ResetSave() {
    SavedBattle().hasSave = false;
}

void BattleStateModel::UpdateRevivesLeftData(const RevivesLeftData& left) {
    SavedBattle().revivesLeftData = left;
}

void BattleStateModel::NotePaid(PaidDropData drop) {
    SavedBattle().paidDrops.push_back(std::move(drop));
}

const std::vector<PaidDropData>& BattleStateModel::PaidDrops() const {
    return SavedBattle().paidDrops;
}

void BattleStateModel::BeginLevel(int levelIndex, bool isHard) {
    // A record without a mode fits both modes, since `value_or` then returns the mode asked for.
    if (SavedBattle().levelIndex != levelIndex || SavedBattle().hardMode.value_or(isHard) != isHard) ResetSave();
    if (!HasSave()) SavedBattle().paidDrops.clear();
}
