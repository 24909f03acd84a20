#include "online/profile/PublicNameController.h"

#include "core/Runtime.h"
#include "online/account/FirebaseAccount.h"
#include "online/profile/ProfileData.h"

void PublicNameController::OnEnable() {
    input->interactable = FirebaseAccount::HasServer();
    if (input->interactable) Runtime::ProfileData().GetProfile();
}

void PublicNameController::OnStart() {
    auto& data = Runtime::ProfileData();
    disposables += data.Profile.Subscribe([this](auto& profile) { UpdateName(profile); }, true);
    disposables += data.Loading.Subscribe([this](bool isLoading) {
        if (!isLoading && isUnsent) OnChange();
    });
}

void PublicNameController::UpdateName(const Profile& nextProfile) {
    if (nextProfile != Profile() && !input->IsWriting() && !isUnsent) input->SetValue(nextProfile.publicName);
}

void PublicNameController::OnChange() {
    auto& data = Runtime::ProfileData();
    isUnsent = data.Loading.Value();
    if (!isUnsent) data.ChangeName(input->Value());
}
