/*
 * Plays received resources as icons that drift out of a place, fly to a counter and raise its
 * number as they land. AnimateReceiveResources sets back the counters through an Arrival and then
 * awaits AnimateReceive for one resource after another. There the icons share one Flight, and each
 * goes through its own chain from MakeFlyingIcon to FlyToCounter to Land. The counters' sources
 * are only read, so they must already contain the gain. Arrival and FlyingIcons clean up in their
 * destructors, which also covers a routine that is ended early.
 */
#include "ui/screens/menu/LootReceiveAnimated.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/variables/FloatVariable.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Scenes.h"
#include "sound/SoundsManager.h"
#include "ui/screens/menu/MainCanvas.h"
#include "ui/screens/worlds/oldmap/HeroMapItem.h"
#include "ui/widgets/WidgetMoves.h"

namespace {

constexpr int mostIcons = 20;
constexpr float driftSeconds = 0.6f, flightSeconds = 0.3f, pairSeconds = 0.05f;
// Before the flight, each icon drifts to a place up to `driftSteps` steps away, across and up or down. `driftStep` is
// the length of a step, in units of the canvas.
constexpr float driftSteps = 10, driftStep = 22;

/// One resource that is flying to its counter, shared by its icons.
struct Flight {
    ResourceType type;
    Ref<IAnimatedCounter> slot;
    int baseValue, count, packSize;
    // Land also takes 0 here as the sign of the first landing, which starts the counting sound;
    // AnimateReceive stops it.
    int received = 0;

    void Land() {
        auto* sounds = SoundsManager::Find();
        if (received == 0 && sounds) sounds->UI.PlayResourceIncrementStart(type);
        received += std::min(count - received, packSize);
        // The number is worked out from the base and the sum so far, not from what the counter
        // shows at the moment.
        if (slot) slot->AnimateUpdate(float(baseValue + received));
    }
};

/// The icons that are flying. They are destroyed together with the routine that made them.
struct FlyingIcons {
    std::vector<Ref<Object>> icons;

    bool IsFlying() const {
        // A Ref to a destroyed icon becomes empty, so the flight is over once all of them are
        // empty.
        return std::ranges::any_of(icons, [](auto& icon) { return bool(icon); });
    }
    ~FlyingIcons() {
        for (auto& icon : icons)
            if (icon) icon->Destroy();
    }
};

// Doubles the pack until at most 20 icons are needed. A count of 20 keeps packs of 1; 21 gives
// packs of 2 and 10 icons; 100 gives packs of 8 and 12 icons, which carry 96, so the last 4 have
// no icon.
int PackSizeFor(int count) {
    int packSize = 1;
    while (count / packSize > mostIcons) packSize *= 2;
    return packSize;
}

Object* CanvasForFlights() {
    if (auto* menu = Engine::Scenes().FindFirst<MainCanvas>()) return &menu->Owner();
    auto* first = Engine::Scenes().FindFirst<Canvas>();
    return first ? &first->Owner() : nullptr;
}

void FlyToCounter(Object& icon, const std::shared_ptr<Flight>& flight) {
    // The counter may have gone during the drift. The icon must still be destroyed, or
    // AnimateReceive would wait for it for ever.
    if (!flight->slot) return icon.Destroy();
    MoveTo(icon, flight->slot->GetIconPosition(), flightSeconds).Ease(Ease::InQuad).OnComplete([&icon, flight] {
        // Landing comes before destroying: the icon's end is what AnimateReceive waits for before
        // it releases the counter.
        flight->Land();
        icon.Destroy();
    });
}

Object& MakeFlyingIcon(const std::shared_ptr<Flight>& flight, glm::vec3 from, Object* parent) {
    auto& image = flight->slot->InstantiateIcon();
    image.hits = false;  // lets taps through to what is below the icon
    auto& icon = image.Owner();
    icon.SetParent(parent, Object::Keep::Local);
    icon.SetLocalRotation({1, 0, 0, 0});
    // The start is set once the icon has its parent, and the drift below is added to the local
    // position that results. It reaches at most 10 * 22 = 220 units along each axis.
    icon.SetPosition(from);
    auto steps = [] { return Engine::Random().Range(-driftSteps, driftSteps); };
    MoveLocalTo(icon, icon.Local().position + glm::vec3(steps(), steps(), 0) * driftStep, driftSeconds)
        .Ease(Ease::OutCubic);
    ScaleTo(icon, 1, driftSeconds).From(glm::vec3(0.5f)).Ease(Ease::OutBack);
    // The three tweens last equally long, so the end of this one also marks the end of the drift
    // and can start the flight.
    OpacityTo(image, 1, driftSeconds).From(0.3f).OnComplete([&icon, flight] { FlyToCounter(icon, flight); });
    return icon;
}

}  // namespace

/// Freezes the counters and blocks touches for as long as it exists.
class LootReceiveAnimated::Arrival {
public:
    explicit Arrival(LootReceiveAnimated& loot) : loot(&loot) { Cover(+1); }
    // A copy would lower the count of arrivals a second time when destroyed.
    Arrival(const Arrival&) = delete;
    ~Arrival() {
        for (auto& counter : frozen)
            if (counter) counter->EndAnimationUpdate();
        Cover(-1);
    }

    void Freeze(const Ref<IAnimatedCounter>& counter, int amount) {
        // The source already holds the gain: with 150 in it and 50 received, the counter is set
        // back to 100.
        counter->BeginAnimationUpdate(counter->GetSource()->Value() - float(amount));
        frozen.push_back(counter);
    }
    // Call this only after AnimateReceive has released that counter itself. Counters are frozen in
    // the order in which they are shown, so the first is the finished one.
    void UnfreezeFirstCounter() { frozen.erase(frozen.begin()); }

private:
    void Cover(int change) {
        if (!loot) return;
        loot->arrivals += change;
        // Arrivals may overlap, so the cover goes only when the last has ended: with two running,
        // the first to end leaves the count at 1 and the cover on.
        if (loot->globalCoverUp) loot->globalCoverUp->SetActive(loot->arrivals > 0);
    }

    Ref<LootReceiveAnimated> loot;
    std::vector<Ref<IAnimatedCounter>> frozen;
};

Routine LootReceiveAnimated::AnimateReceiveResources(Resources resources, Ref<Rectangle> spawn, Ref<Object> container) {
    Ref<LootReceiveAnimated> menu = this;  // a Ref, since the routine belongs to the caller and may outlive the menu
    Arrival arrival(*this);
    // Resources without a counter or source go before anything is frozen. Freeze reads the source
    // unchecked, and the list of frozen counters has to match the resources one to one.
    std::erase_if(resources, [this](auto& gain) {
        auto slot = GetSlotByType(gain.first);
        return !slot || !slot->GetSource();
    });
    for (auto [type, amount] : resources) arrival.Freeze(GetSlotByType(type), amount);
    for (auto gain : resources) {
        // The menu may have been destroyed during the last wait, so it is tested before a member
        // is called. Leaving early lets the Arrival release the remaining counters.
        auto slot = menu ? GetSlotByType(gain.first) : nullptr;
        if (!slot) co_return;
        // The player may have spent some of it already.
        int baseValue = std::max(ToInt(slot->GetSource()->Value()) - gain.second, 0);
        // If only 30 is left of a gain of 50, the base is 0 and not -20.
        co_await AnimateReceive(gain.first, baseValue, gain.second, slot, spawn, container);
        arrival.UnfreezeFirstCounter();
    }
}

Routine LootReceiveAnimated::AnimateReceive(ResourceType type, int baseValue, int count, Ref<IAnimatedCounter> slot,
                                            Ref<Rectangle> spawn, Ref<Object> container) {
    auto flight = std::make_shared<Flight>(Flight{type, slot, baseValue, count, PackSizeFor(count)});
    slot->BeginAnimationUpdate(float(baseValue));
    // Without a place to start from, the icons pop out of the counter itself.
    glm::vec3 from = spawn ? spawn->Owner().Position() : slot->GetIconPosition();
    FlyingIcons flying;
    // The slot is tested on each pass, because the counter can vanish during the wait below.
    for (int i = 0; slot && i < count / flight->packSize; ++i) {
        flying.icons.emplace_back(&MakeFlyingIcon(flight, from, container ? container.Get() : CanvasForFlights()));
        // The first icon comes alone and the others in pairs: 12 icons take six waits, 0.3 seconds
        // in all.
        if (i % 2 == 0) co_await RealSeconds(pairSeconds);
    }
    co_await RealSeconds(driftSeconds);
    while (flying.IsFlying()) co_await NextFrame();
    if (slot) slot->EndAnimationUpdate();
    if (auto* sounds = SoundsManager::Find()) sounds->UI.PlayResourceIncrementStop(type);
}

Ref<IAnimatedCounter> LootReceiveAnimated::GetSlotByType(ResourceType type) const {
    switch (type) {
        case ResourceType::Key:
            return keysReceiver;
        case ResourceType::Coin:
            return coinsReceiver;
        case ResourceType::Gem:
            return gemsReceiver;
        case ResourceType::Energy:
            return energyReceiver;
        case ResourceType::MagicParts:
            return magicPartsReceiver;
    }
    // A counter that isn't assigned comes back as an empty Ref, which callers can skip; only a
    // value outside the enum's known cases throws.
    throw Error(fmt::format("No counter takes the resource {}", int(type)));
}

// Only releases the counters; a routine that is still running goes on with its icons.
void LootReceiveAnimated::StopAnimation() {
    for (auto& counter : {keysReceiver, energyReceiver, coinsReceiver, gemsReceiver, magicPartsReceiver, enemyReceiver})
        if (counter) counter->EndAnimationUpdate();
}

void LootReceiveAnimated::StopAllResourceLoops() {
    auto* sounds = SoundsManager::Find();
    if (!sounds) return;
    for (auto type : {ResourceType::Coin, ResourceType::Gem, ResourceType::Key})
        sounds->UI.PlayResourceIncrementStop(type);
}

void LootReceiveAnimated::Test() {
    auto from = debugTarget;
    if (!from) from = Rectangle::Of(&Engine::Scenes().FindFirst<HeroMapItem>(true)->Owner());
    // Nothing is granted, so the counters are set back by 100 and 50 although their sources
    // haven't grown.
    Run(AnimateReceiveResources({{ResourceType::Coin, 100}, {ResourceType::Key, 50}}, from, debugContainer));
}
