#include "ui/screens/BattleStateResumePopup.h"

#include "ui/screens/Popup.h"

void BattleStateResumePopup::Answer(bool resume) {
    Owner().Find<Popup>()->Close([callback = callback, resume] { callback(resume); });
}
