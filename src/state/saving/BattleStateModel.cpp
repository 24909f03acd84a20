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
    int searched = HasSave() ? SavedBattle().searchedSection : BattleStateData::noSection;
    SavedBattle() = battle;
    SavedBattle().searchedSection = searched;
    SavedBattle().hasSave = true;
}

void BattleStateModel::ResetSave() {
    SavedBattle().hasSave = false;
}

void BattleStateModel::UpdateRevivesLeftData(const RevivesLeftData& left) {
    SavedBattle().revivesLeftData = left;
}

void BattleStateModel::UpdateDropsLeft(std::vector<DropLeftData> left) {
    SavedBattle().dropsLeft = std::move(left);
}

std::vector<DropLeftData> BattleStateModel::DropsLeftIn(int sectionIndex) const {
    return CanLoadSave() && SavedBattle().sectionIndex == sectionIndex ? SavedBattle().dropsLeft
                                                                       : std::vector<DropLeftData>();
}

void BattleStateModel::AddAbility(const std::string& id, const std::set<std::string>& onMapData) {
    SavedBattle().abilities.push_back(id);
    SavedBattle().onMapData.assign(onMapData.begin(), onMapData.end());
}

void BattleStateModel::NoteSearched(int sectionIndex) {
    SavedBattle().searchedSection = sectionIndex;
}
bool BattleStateModel::WasSearched(int sectionIndex) const {
    return HasSave() && SavedBattle().searchedSection == sectionIndex;
}

void BattleStateModel::BeginLevel(int levelIndex, bool isHard) {
    if (SavedBattle().levelIndex != levelIndex || SavedBattle().hardMode.value_or(isHard) != isHard) ResetSave();
}
