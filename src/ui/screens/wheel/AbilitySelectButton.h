#pragma once

#include <functional>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class Ability;

/// A card with one of the abilities that the AbilityWheel offers. A tap takes it.
class AbilitySelectButton : public Component {
public:
    std::function<void(std::shared_ptr<Ability>)> OnPress;

    void SetAbility(std::shared_ptr<Ability>);
    void Reset();
    /// Moves the card from its reel to its place.
    void AnimateToTarget();
    void AnimateAway(const std::shared_ptr<Ability>& chosen);
    void HandleClick();

private:
    Ref<FadeGroup> border;
    Ref<Image> icon, ground;
    Ref<Text> title, description;
    glm::vec2 target{0};
    std::optional<glm::vec2> baseAnchorPos;
    std::shared_ptr<Ability> ability;

public:
    FIELDS(AbilitySelectButton, border, icon, ground, title, description, target)
    CALLS(HandleClick)
};
