/*
 * Turns key presses into taps on buttons. Popups and Shortcuts both go through TapByKey, which
 * remembers the frame of the last successful tap for all of them. A Shortcut inside a popup leaves
 * the decision to that popup; elsewhere it measures its own quiet time.
 */
#include "ui/screens/popups/Shortcut.h"

#include "engine/EngineLocal.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "ui/screens/popups/Popup.h"

namespace {
struct LastTapByKey {
    std::int64_t frame = -1;
};
}  // namespace

bool TapByKey(Object& button) {
    auto& last = EngineLocal<LastTapByKey>().frame;
    if (last == Engine::Time().Frame() || !Engine::Ui().pointer.Tap(button)) return false;
    last = Engine::Time().Frame();
    return true;
}

void Shortcut::OnFrame() {
    auto* popup = Owner().FindInParents<Popup>();
    bool isCovered = !popup && Popup::Top();
    quiet = isCovered ? 0 : quiet + Engine::Time().RealDelta();
    for (auto& key : keys) {
        if (!Engine::Input().WasChosen(key)) continue;
        bool isMeant = popup ? popup->WasChosen(key) : !isCovered && quiet >= rest;
        // A press that comes too early starts the wait again: with a rest of 0.5, a press after
        // 0.3 seconds means another 0.5 to wait.
        if (!isMeant || !TapByKey(Owner())) quiet = 0;
    }
}
