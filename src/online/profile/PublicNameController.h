#pragma once

#include "engine/ui/controls/InputField.h"

struct Profile;

/// The field in which the player sees and changes the name that others know him by. Without a server it is locked.
class PublicNameController : public Component {
public:
    void OnEnable() override;
    void OnStart() override;
    /// For the end of editing: bound to each edit, every answer would overwrite what is being typed.
    void OnChange();

private:
    void UpdateName(const Profile&);

    Ref<InputField> input;

public:
    FIELDS(PublicNameController, input)
    CALLS(OnChange)
};
