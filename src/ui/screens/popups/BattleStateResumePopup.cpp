#include "ui/screens/popups/BattleStateResumePopup.h"

#include "ui/screens/popups/Popup.h"

void BattleStateResumePopup::Answer(bool resume) {
    Owner().Find<Popup>()->Close([callback = callback, resume] { callback(resume); });
}
