#include "online/profile/PublicNameController.h"

#include "core/Runtime.h"
#include "online/account/FirebaseAccount.h"
#include "online/profile/ProfileData.h"

void PublicNameController::OnEnable() {
    input->interactable = FirebaseAccount::HasServer();
    if (input->interactable) Runtime::ProfileData().GetProfile();
}

void PublicNameController::OnStart() {
    disposables += Runtime::ProfileData().Profile.Subscribe([this](auto& profile) { UpdateName(profile); }, true);
}

void PublicNameController::UpdateName(const Profile& nextProfile) {
    if (nextProfile != Profile() && !input->IsWriting()) input->SetValue(nextProfile.publicName);
}

void PublicNameController::OnChange() {
    Runtime::ProfileData().ChangeName(input->Value());
}
