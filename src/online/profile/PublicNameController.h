#pragma once

#include "engine/ui/controls/InputField.h"

struct Profile;

/// The text field for the player's public name. If there is no server, the name can't be changed.
class PublicNameController : public Component {
public:
    void OnEnable() override;
    void OnStart() override;
    /// Must be called when the player has finished editing. If it were called after each letter, the server's answer
    /// would overwrite what the player is typing.
    void OnChange();

private:
    void UpdateName(const Profile&);

    Ref<InputField> input;
    bool isUnsent = false;  // the name waits until ProfileData has finished another request

public:
    FIELDS(PublicNameController, input)
    CALLS(OnChange)
};
