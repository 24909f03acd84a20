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

void TapByKey(Object& button) {
    auto& last = EngineLocal<LastTapByKey>().frame;
    if (last != Engine::Time().Frame() && Engine::Ui().pointer.Tap(button)) last = Engine::Time().Frame();
}

void Shortcut::OnFrame() {
    for (auto& key : keys) {
        if (!Engine::Input().WasChosen(key)) continue;
        auto* popup = Owner().FindInParents<Popup>();
        if (popup ? popup->WasChosen(key) : !Popup::Top()) return TapByKey(Owner());
    }
}
