/*
 * Keeps the objects of several abilities as children of one holder. Join picks the layout for the
 * new number of groups, Resize brings the groups to the required size, and Arrange sends the
 * objects to their places. After that, Turn only moves and rotates the holder, which carries its
 * children along, and looks for hits around each of them. One Touched serves all groups, so an
 * object hit for one ability is on cooldown for the others as well.
 */
#include "abilities/modules/zones/AuraRing.h"

#include <algorithm>
#include "abilities/AbilityNextGen.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "settings/catalogue/ConstantGameSettings.h"

AuraRing::AuraRing(const AbilityExecution& host)
    : host(host), holder(&host.Env->CreateGameObject("aura_" + host.Owner->Self().name)) {
    holder->SetPosition(Flat(host.Owner->Position()) + glm::vec3(0, 0.5f, 0));
}

AuraRing::~AuraRing() {
    // The tweens go first, so that none still moves an object that has returned to the pool.
    for (auto& glide : glides) glide.Kill();
    for (auto& group : groups) {
        // An exception must not leave a destructor. Catching it for each group also lets the
        // remaining groups return their objects.
        try {
            Resize(group, 0, nullptr);
        } catch (...) {
            Log::Caught("ending the ring of " + group.ability->id);
        }
    }
    if (holder) holder->Destroy();
}

bool AuraRing::Join(std::shared_ptr<const AbilityNextGen> ability) {
    if (std::ranges::any_of(groups, [&](auto& group) { return group.ability->id == ability->id; })) return false;
    auto& variants = Runtime::ConstantGameSettings().auraCombinationSettings.varaintsByCount;
    // The new group isn't in the list yet, so the size is its index. With two variants, the first
    // ability selects 0, the second 1, and the third stays at 1.
    if (!variants.empty()) variant = variants[std::min(groups.size(), variants.size() - 1)];
    listed += host.Owner->ListAsEnchantment(*ability);
    groups.push_back({ability, {}});
    for (auto& glide : std::exchange(glides, {})) glide.Kill();
    for (auto& group : groups)
        Resize(group, std::size_t(std::max(variant.countByType, 0)), ability->auraCombination.model);
    Arrange();
    return true;
}

// Surplus objects go back to the pool from the end of the list. With a null model the group can
// only shrink, which is how the destructor empties it.
void AuraRing::Resize(Group& group, std::size_t count, const std::shared_ptr<Template>& model) {
    auto& elements = group.elements;
    for (; elements.size() > count; elements.pop_back())
        if (elements.back()) host.Env->ReleaseToPool(*elements.back());
    while (model && elements.size() < count) {
        auto& element = host.Env->TakeFromPool(model, holder->Position());
        element.SetParent(holder.Get());
        elements.push_back(&element);
    }
}

// Takes one object of each group per round, so groups A and B with two objects each give A, B, A,
// B at 0, 90, 180 and 270 degrees. References that have become empty are left out, and the rest
// share the full circle.
void AuraRing::Arrange() {
    std::vector<Object*> inTurn;
    for (int round = 0; round < variant.countByType; ++round)
        for (auto& group : groups)
            if (round < std::ssize(group.elements) && group.elements[std::size_t(round)])
                inTurn.push_back(group.elements[std::size_t(round)].Get());
    for (std::size_t i = 0; i < inTurn.size(); ++i) {
        float angle = float(i) * glm::two_pi<float>() / float(inTurn.size());
        glm::vec3 place{std::cos(angle) * variant.radius, 0.5f, std::sin(angle) * variant.radius};
        // Each object faces the direction in which the ring rotates.
        inTurn[i]->SetLocalRotation(LookAlong({place.z, 0, -place.x}));
        glides.push_back(MoveLocalTo(*inTurn[i], place, 0.2f));
    }
}

void AuraRing::Turn() {
    constexpr std::size_t most = 5;  // limit for the collisions of one object per frame
    if (!holder) return;
    const unsigned layers = host.Owner->CollisionMaskTarget();
    holder->SetPosition(Flat(host.Owner->Position()) + glm::vec3(0, 0.5f, 0));
    // The angle comes from the game time and isn't added up, so it doesn't depend on the frame
    // rate: at 90 degrees per second, 5 seconds give 450, which becomes 90.
    holder->SetRotation(FromAngles({0, float(std::fmod(Engine::Time().Game() * variant.rotationSpeed, 360)), 0}));
    for (auto& group : groups)
        for (auto& element : group.elements) {
            if (!element) continue;
            glm::vec3 place = element->Position();
            auto met = Engine::Physics().OverlapSphere(place, 1, layers);
            met.resize(std::min(met.size(), most));
            for (auto* collider : met) touched.Touch(group.ability->auraCombination, host, collider->Body(), place.y);
        }
}
