#pragma once

#include "engine/ui/controls/InputField.h"

struct Profile;

/// The text field for the player's public name. It is locked when there is no server.
class PublicNameController : public Component {
public:
    void OnEnable() override;
    void OnStart() override;
    /// Bind it to the end of editing: after each letter, the server's answer would overwrite the text being typed.
    void OnChange();

private:
    void UpdateName(const Profile&);

    Ref<InputField> input;

public:
    FIELDS(PublicNameController, input)
    CALLS(OnChange)
};
