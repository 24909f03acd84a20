/*
 * Swaps a template for its friendly variant when the attacker is on the side of Player1, and
 * otherwise passes `wanted` through by reference, without a copy.
 */
#include "abilities/effects/LookOfFriends.h"

#include "battle/actors/combat/BattleSide.h"

const std::shared_ptr<Template>& LookFor(const BattleSide& side, const std::shared_ptr<Template>& wanted) {
    auto* other = wanted && side == BattleSide::Player1() ? wanted->Root().Find<LookOfFriends>() : nullptr;
    return other ? other->model : wanted;
}

const std::shared_ptr<Template>& LookFor(const AbilityExecution& run, const std::shared_ptr<Template>& wanted) {
    return run.Owner ? LookFor(run.Owner->BattleSide(), wanted) : wanted;
}

Object& ShowMark(const BattleSide& side, const std::shared_ptr<Template>& mark, glm::vec3 place) {
    Object& shown = LookFor(side, mark)->Root().CopyAt(place);
    // The scale comes from `mark`, so a replacement of another size still covers the same ground.
    shown.SetLocalScale(mark->Root().Local().scale);
    return shown;
}
