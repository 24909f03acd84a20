/*
 * Hides a fighter by fading out his models and switching off his other drawers, and colours him by
 * a list of tints of which the newest is shown. Both remember the earlier state and restore it
 * from there.
 */
#include "abilities/owners/FighterLook.h"

#include "engine/draw/models/ModelView.h"
#include "engine/world/Object.h"

void FighterLook::SetHidden(bool now) {
    // A hide that is still fading would otherwise go on to disable the models that a show has just
    // enabled.
    for (auto& fade : std::exchange(fades, {})) fade.Kill();
    for (auto* view : on.Owner().FindAllInChildren<ModelView>(Object::Look::All)) {
        if (!now) view->SetEnabled(true);
        Tween fade = TweenTo(on, view->opacity, now ? 0 : 1, 0.3f).BoundTo(*view);
        if (now) fade.OnComplete([view] { view->SetEnabled(false); });
        fades.push_back(fade);
    }
    HideParts(now);
}

void FighterLook::HideParts(bool hide) {
    for (auto& part : std::exchange(hiddenParts, {}))
        if (part) part->SetEnabled(true);
    if (!hide) return;
    for (auto* part : on.Owner().FindAllInChildren<ArenaDrawer>(Object::Look::All)) {
        // Models are left to the fade. Parts that are already off aren't recorded, so showing the
        // fighter doesn't switch them on.
        if (dynamic_cast<ModelView*>(part) || !part->IsEnabled()) continue;
        part->SetEnabled(false);
        hiddenParts.push_back(part);
    }
}

struct FighterLook::Tinting : IDisposable {
    Tinting(FighterLook& look, Colour colour) : look(look), on(&look.on), colour(colour) {}
    void Dispose() override {
        // Must come before any use of `look`, which is a plain reference and dangles once the
        // component is gone.
        if (!on) return;
        std::erase_if(look.tints, [this](auto& one) { return one.get() == this; });
        look.ShowTint();
    }

    FighterLook& look;  // as long as the component `on` exists, `look` exists too
    Ref<Component> on;
    Colour colour;
};

Handle FighterLook::Tint(Colour colour) {
    // Own colours are saved only while no tint is active; later, the models already carry a tint,
    // which would be mistaken for their own colour.
    if (tints.empty())
        for (auto* view : on.Owner().FindAllInChildren<ModelView>(Object::Look::All))
            if (view->Owner().tag != "FX") untinted.emplace_back(view, view->tint);
    auto tint = tints.emplace_back(std::make_shared<Tinting>(*this, colour));
    ShowTint();
    return tint;
}

// With red and then blue applied, blue shows. Disposing of red changes nothing visible, while
// disposing of blue brings red back.
void FighterLook::ShowTint() {
    for (auto& [view, own] : untinted)
        if (view) view->tint = tints.empty() ? own : tints.back()->colour;
    if (tints.empty()) untinted.clear();
}
