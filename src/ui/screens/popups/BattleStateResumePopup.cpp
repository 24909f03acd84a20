#include "ui/screens/popups/BattleStateResumePopup.h"

#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"

void BattleStateResumePopup::Answer(bool resume) {
    Owner().Find<Popup>()->Close([callback = callback, resume] { callback(resume); });
}

void GameSceneManager::OpenLoadSavePopup(std::function<void(bool)> callback) {
    OpenPopup<BattleStateResumePopup>("ContinueGame",
                                      [&](BattleStateResumePopup& popup) { popup.SetCallback(std::move(callback)); });
}
