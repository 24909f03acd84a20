#include "state/saving/BattleStateModel.h"

#include "core/Runtime.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"

static BattleStateData& Saved() {
    return Runtime::PlayerState().gameData.battleStateData;
}

bool BattleStateModel::HasSave() const {
    return Saved().hasSave && Saved().sectionIndex >= 0 && Saved().hpCount > 0;
}
bool BattleStateModel::CanLoadSave() const {
    return HasSave() && ABProviderModule::GetBattleStateSaveEnabled();
}

bool BattleStateModel::CanSaveAtTheSection(int sectionIndex) const {
    return sectionIndex != 0 && (!HasSave() || sectionIndex - 1 >= Saved().sectionIndex) &&
           Runtime::PlayerState().onboardingData.isOnboardingPassed && ABProviderModule::GetBattleStateSaveEnabled();
}

void BattleStateModel::Save(const BattleStateData& battle) {
    int searched = HasSave() ? Saved().searchedSection : 0;
    Saved() = battle;
    Saved().searchedSection = searched;
    Saved().hasSave = true;
}

void BattleStateModel::ResetSave() {
    Saved().hasSave = false;
}

void BattleStateModel::UpdateRevivesLeftData(const RevivesLeftData& left) {
    Saved().revivesLeftData = left;
}

void BattleStateModel::UpdateDropsLeft(std::vector<DropLeftData> left) {
    Saved().dropsLeft = std::move(left);
}

std::vector<DropLeftData> BattleStateModel::DropsLeftIn(int sectionIndex) const {
    return CanLoadSave() && Saved().sectionIndex == sectionIndex ? Saved().dropsLeft : std::vector<DropLeftData>();
}

void BattleStateModel::AddAbility(const std::string& id) {
    Saved().abilities.push_back(id);
}

void BattleStateModel::NoteSearched(int sectionIndex) {
    Saved().searchedSection = sectionIndex;
}
bool BattleStateModel::WasSearched(int sectionIndex) const {
    return CanLoadSave() && sectionIndex != 0 && Saved().searchedSection == sectionIndex;
}

void BattleStateModel::BeginLevel(int levelIndex, bool isHard) {
    if (Saved().levelIndex != levelIndex || Saved().hardMode.value_or(isHard) != isHard) ResetSave();
}
