#include "ui/screens/settings/RegisterSettingsScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/settings/RateUsPopup.h"
#include "ui/screens/settings/SetLanguagePopup.h"
#include "ui/screens/settings/SettingsButton.h"
#include "ui/screens/settings/SettingsPopup.h"

void RegisterSettingsScreens(Types& types) {
    types.Add<RateUsPopup>();
    types.Add<SetLanguagePopup>();
    types.Add<SettingsButton>();
    types.Add<SettingsPopup>();
}
