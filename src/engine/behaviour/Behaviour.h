#pragma once

#include "engine/behaviour/TreeNode.h"
#include "engine/world/Assets.h"

/// What a fighter does, as a tree of rules and tasks:
///
///     selector:                                          # the first that doesn't fail
///       - while: {BTNearTargetDecision: {target: $Target, distance: 3}}
///         sequence:                                      # one after the other
///           - BTAttackAction: {fireOnce: true}
///           - BTRotationAction
///       - BTFollowTargetAction: {target: $Target}
///
/// Other rules: `random` (one of them), `shuffle` (all in random order), `parallel` (with `until: any` or `first`),
/// `repeat` (with `times` or `until: success` or `failure`), `invert`, `succeed`. A node with `while` runs only
/// as long as that condition holds. In a selector, such a node interrupts the nodes below it as soon as its condition
/// holds. `variables: {round: 1}` beside the first node sets the initial value of $round. A tree that is `like` another
/// one can only set other `variables`.
class Behaviour : public Asset {
public:
    void ReadFile(const Value& content, void* self, const Type&, Reading&) override;

    TreeNode root;
    TreeVariables variables;

    FIELDS(Behaviour)

private:
    Value written;  // the file, for trees that are `like` this one
};
