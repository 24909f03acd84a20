#include "battle/level/walls/Drawbridge.h"

#include "engine/base/Error.h"
#include "engine/flow/Moves.h"

static constexpr glm::vec3 edgeOn{1, 0, 1};

void Drawbridge::OnCreate() {
    if (!gate || !raised || !lowered) throw Error("a drawbridge needs its gate and both its looks");
    lowered->SetLocalScale(edgeOn);
    disposables += gate->toggled.Subscribe([this](bool open) {
        open ? Swing(*raised, *lowered, Ease::OutBounce) : Swing(*lowered, *raised, Ease::OutQuad);
    });
}

/// The bridge is drawn as two views, raised and lowered. When it has moved halfway it looks like a thin
/// line, and `to` replaces `from`.
void Drawbridge::Swing(Object& from, Object& to, Ease landing) {
    swinging.Kill();
    swinging = Sequence(*this);
    swinging.Append(ScaleTo(from, edgeOn, 0.2f).Ease(Ease::InQuad)).Append(ScaleTo(to, 1, 0.35f).Ease(landing));
}
